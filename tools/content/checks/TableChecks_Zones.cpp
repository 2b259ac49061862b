/*
 * Checks the upgrade levels of zones and facilities, alone, together and as a game that can be
 * played to its end. LaddersOf brings both kinds into one form, and CheckZoneTables keeps only
 * ladders with levels and a valid start, because what follows indexes them without asking.
 * Figures, prices and satisfaction are checked by level, stars by zone and power by map. Last,
 * Climb takes over the ladders and buys levels until nothing more can be bought; what stays below
 * its top is reported.
 */
#include "content/checks/TableChecks.h"

#include "config/rows/Facilities.h"
#include "config/rows/Maps.h"
#include "config/rows/Zones.h"

#include <algorithm>
#include <limits>

namespace Content {
namespace {

using namespace cfg;
using Platform::Fill;

/// The levels of one zone or facility, seen alike.
struct Ladder {
    const char* Table;
    int Id;
    // Must point at the row in the table and not at a copy: CheckZone finds the ladders of a zone
    // by comparing this address.
    const DevZoneInfo* Zone; // itself, or the one that holds it
    int StartLevel;
    // Level n stands at index n - 1. Reached is therefore also the index of the next level to buy.
    std::vector<FacilityLevelInfo> Levels;
    int Reached = 0; // by the imagined player of `Climb`

    bool IsZone() const { return std::string_view(Table) == "TbDevZoneUpgrade"; }

    void Refuse(const TableCheck& check, int level, std::string_view field, std::string_view why) const
    {
        check.Refuse(Table, Id, Fill("level {0}, {1}", level, field), why);
    }
};

/// Rows without their partner are left out: the check of the references tells of them.
std::vector<Ladder> LaddersOf(const Tables& tables)
{
    std::vector<Ladder> ladders;
    for (const DevZoneInfo& zone : tables.TbDevZone.DataList()) {
        if (!zone.Id_Ref)
            continue;
        // Level 0 means unbuilt; a zone that is there from the beginning starts at level 1.
        Ladder& ladder = ladders.emplace_back("TbDevZoneUpgrade", zone.Id, &zone, zone.InitBuilt ? 1 : 0);
        for (const DevZoneLevelInfo& level : zone.Id_Ref->LevelData) {
            // The values are assigned by position, so their order must stay that of the members of
            // FacilityLevelInfo.
            ladder.Levels.push_back({level.Level, level.UpgradeCost, level.ContributeScoreToDevZone,
                level.UnlockConditions, level.ConsumeList, level.BuffList});
        }
    }
    for (const FacilityInfo& row : tables.TbFacility.DataList()) {
        if (row.Id_Ref && row.DevZone_Ref)
            ladders.push_back({"TbFacilityUpgrade", row.Id, row.DevZone_Ref, row.DefaultLevel, row.Id_Ref->LevelData});
    }
    return ladders;
}

// Reads the first figure of the kind, and gives 0 if the level has none.
template <class Figure, class Base> int ValueOf(const std::vector<OneOf<Base>>& figures)
{
    const Figure* figure = FirstOf<Figure>(figures);
    return figure ? figure->Value : 0;
}

/// A figure that a level leaves out would keep its old value, and only the first of a kind counts.
template <class Base>
bool HasSameKindsOnce(const std::vector<OneOf<Base>>& figures, const std::vector<OneOf<Base>>& first)
{
    // If the first level has the kinds A and B, then B, A passes, while A alone, A, C and A, A
    // fail. The first level is also compared with itself, which finds a kind that stands there
    // twice.
    return figures.size() == first.size() && std::ranges::all_of(first, [&](const OneOf<Base>& kind) {
        return std::ranges::count(figures, kind->GetTypeId(), &Base::GetTypeId) == 1;
    });
}

void CheckFigures(const TableCheck& check, const Ladder& ladder, int number)
{
    const FacilityLevelInfo& level = ladder.Levels[number - 1];
    const FacilityLevelInfo& first = ladder.Levels.front();
    if (level.Level != number)
        ladder.Refuse(check, number, "Level", "levels run from 1 without a gap");
    if (!HasSameKindsOnce(level.BuffList, first.BuffList))
        ladder.Refuse(check, number, "BuffList", "a figure stands once in every level, or in none");
    if (!HasSameKindsOnce(level.ConsumeList, first.ConsumeList))
        ladder.Refuse(check, number, "ConsumeList", "a figure stands once in every level, or in none");

    const auto* serviceTime = FirstOf<BuffInfo_InteractionTime>(level.BuffList);
    // The negated form refuses 0 and negative values, and would also refuse a floating-point value
    // that is not a number.
    if (serviceTime && !(serviceTime->Value > 0))
        ladder.Refuse(check, number, "BuffList", "the service time must be above 0");

    // In a zone of type Power this holds for the zone and all its facilities, elsewhere only for
    // levels that have a power figure themselves.
    const bool makesPower = ladder.Zone->Type == DevZoneType::Power || FirstOf<BuffInfo_Power>(level.BuffList);
    if (makesPower && ValueOf<ConsumeInfo_Power>(level.ConsumeList) != 0)
        ladder.Refuse(check, number, "ConsumeList", "what makes power must use none, or the player gets stuck");
}

void CheckPrice(const TableCheck& check, const Ladder& ladder, int number)
{
    const std::vector<GameCurrencyNum>& cost = ladder.Levels[number - 1].UpgradeCost;
    const auto refuse = [&](std::string_view why) { ladder.Refuse(check, number, "UpgradeCost", why); };
    // With a start level of 1, level 1 may be free but level 2 may not. A price on a level that is
    // built in is allowed, and is checked like the others.
    if (cost.empty() && number <= ladder.StartLevel)
        return;
    // Leaves the function, because the code below reads the first price and takes it for the only
    // one.
    if (cost.size() != 1)
        return refuse("needs one price: only levels that are built in are free");

    using enum GameCurrencyType;
    const auto [currency, amount] = cost.front();
    if (currency != Cash && currency != Diamond && currency != Gold)
        refuse("is paid in Cash, Diamond or Gold");
    if (amount < 1 || amount > std::numeric_limits<int>::max())
        refuse("must be above 0 and fit 32 bits");

    // Level 1 is the price of building, which may be above that of the first upgrade.
    if (number > 2) {
        const std::vector<GameCurrencyNum>& before = ladder.Levels[number - 2].UpgradeCost;
        // Level 3 is the first to be compared, with level 2. Prices compare only within one
        // currency: 500 Cash followed by 20 Diamond passes, 500 Cash followed by 500 Cash is
        // refused.
        if (!before.empty() && before.front().Type == currency && before.front().Num >= amount)
            refuse("prices rise from level to level");
    }
}

/// An imagined player with endless money, who buys every level whose conditions hold.
class Climb {
public:
    explicit Climb(std::vector<Ladder> ladders) : _ladders(std::move(ladders))
    {
        // All ladders need their start level before the first purchase, since the conditions of
        // one look at the levels of others.
        for (Ladder& ladder : _ladders)
            ladder.Reached = ladder.StartLevel;
        // This ends because each purchase raises one Reached by 1, and none goes beyond the number
        // of its levels.
        while (BuyOne()) { }
    }

    const std::vector<Ladder>& Ladders() const { return _ladders; }

    // True for an unbuilt zone as long as one zone that it depends on is unbuilt. An id without a
    // ladder counts as level 0, so a zone that depends on it waits for ever.
    bool IsWaitingForOthers(const Ladder& ladder) const
    {
        const auto isUnbuilt = [&](int id) { return LevelOfZone(id) == 0; };
        return ladder.IsZone() && ladder.Reached == 0 && std::ranges::any_of(ladder.Zone->ActiveDependent, isUnbuilt);
    }

private:
    bool BuyOne()
    {
        for (Ladder& ladder : _ladders) {
            // Skipping ladders at their top keeps Levels[Reached] below within range. A facility
            // can't be bought before its zone is built.
            if (ladder.Reached == std::ssize(ladder.Levels) || (!ladder.IsZone() && LevelOfZone(ladder.Zone->Id) == 0))
                continue;
            const auto holds = [&](const OneOf<ConditionBase>& condition) { return Holds(*condition, ladder); };
            if (!IsWaitingForOthers(ladder)
                && std::ranges::all_of(ladder.Levels[ladder.Reached].UnlockConditions, holds)) {
                // Leaves the loop after one purchase so that the next call starts from the first
                // ladder again: the new level may fulfil conditions of ladders that were already
                // passed over.
                ++ladder.Reached;
                return true;
            }
        }
        return false;
    }

    /// Kinds that the zone pages can't explain to the player never hold.
    bool Holds(const ConditionBase& condition, const Ladder& owner) const
    {
        // The zone must be on the owner's map and have reached the level. A reference without a
        // row never holds.
        if (const auto* zone = condition.As<Condition_DevZoneLevel>())
            return zone->Id_Ref && zone->Id_Ref->Level == owner.Zone->Level && LevelOfZone(zone->Id) >= zone->Level;
        if (const auto* score = condition.As<Condition_SimLevelScore>())
            return Rating() >= score->TargetScore;
        // Compared with the same stars as the score above, but accepted for zones only; the
        // condition on the own zone below is for facilities only.
        if (const auto* rating = condition.As<Condition_GlobalLevel>())
            return owner.IsZone() && Rating() >= rating->Level;
        if (const auto* ownZone = condition.As<Condition_SelfDevZoneLevel>())
            return !owner.IsZone() && LevelOfZone(owner.Zone->Id) >= ownZone->Level;
        return false;
    }

    // Unbuilt zones and unknown ids both give 0. Facilities are skipped, as their ids may equal
    // those of zones.
    int LevelOfZone(int id) const
    {
        const auto zone = std::ranges::find_if(_ladders, [&](const Ladder& it) { return it.IsZone() && it.Id == id; });
        return zone == _ladders.end() ? 0 : zone->Reached;
    }

    // Adds up the scores of each zone with its facilities first, and only then counts stars,
    // because a zone's thresholds apply to that whole sum. A score of 30 against the thresholds
    // 10, 25 and 40 gives 2 stars.
    int Rating() const
    {
        std::map<int, std::int64_t> scores;
        for (const Ladder& ladder : _ladders) {
            // A level's score replaces that of the level before: with 5, 8 and 12 and Reached at
            // 2, the ladder adds 8. At 0 there is no level to read.
            if (ladder.Reached > 0)
                scores[ladder.Zone->Id] += ladder.Levels[ladder.Reached - 1].ContributeScoreToDevZone;
        }
        int stars = 0;
        for (const Ladder& ladder : _ladders) {
            if (ladder.IsZone() && ladder.Reached > 0) {
                for (const int threshold : ladder.Zone->RatingTargetScoreList)
                    stars += threshold <= scores[ladder.Id];
            }
        }
        return stars;
    }

    std::vector<Ladder> _ladders;
};

void CheckZone(const TableCheck& check, const DevZoneInfo& zone, const std::vector<Ladder>& ladders)
{
    if (!check.Tables.TbSimLevel.GetOrDefault(zone.Level))
        check.Refuse("TbDevZone", zone.Id, "Level", Fill("there is no map {0}", zone.Level));
    if (std::ranges::count(zone.DevzoneUiPropertyList, DevZoneUiPropertyType::InteractionDuration) > 0)
        check.Refuse("TbDevZone", zone.Id, "DevzoneUiPropertyList", "a zone has no InteractionDuration to show");

    // The sum that the zone has when it and its facilities are at their last level: 50 for the
    // zone and 20 and 30 for two facilities make 100. Ladders that CheckZoneTables has refused are
    // missing from it.
    std::int64_t greatestScore = 0;
    for (const Ladder& ladder : ladders) {
        if (ladder.Zone == &zone)
            greatestScore += ladder.Levels.back().ContributeScoreToDevZone;
    }
    // With a lower last threshold, every further upgrade would announce the last star again.
    const std::vector<int>& stars = zone.RatingTargetScoreList;
    // The test for empty must come first, as back() needs an element. For a greatest score of 100,
    // the thresholds 40, 70, 100 pass, while 40, 40, 100 and 40, 70, 90 are refused.
    if (stars.empty() || stars.back() != greatestScore
        || std::ranges::adjacent_find(stars, std::greater_equal()) != stars.end())
        check.Refuse("TbDevZone", zone.Id, "RatingTargetScoreList", Fill("must rise to exactly {0}", greatestScore));
}

/// The satisfaction tab has one cell for each type of `SatisfactoryConditions`.
void CheckSatisfaction(const TableCheck& check, const DevZoneInfo& zone, const DevZoneLevelInfo& level)
{
    const auto checkList = [&](std::string_view name, const std::vector<SatisfactionlevelInfo>& conditions) {
        for (const SatisfactionlevelInfo& condition : conditions) {
            const FacilityType type = condition.TargetFacilityType;
            const auto refuse = [&](std::string_view why) {
                check.Refuse("TbDevZoneUpgrade", zone.Id, Fill("level {0}, {1}", level.Level, name), why);
            };
            // Both lists are held against SatisfactoryConditions. A type in PassingConditions that
            // is missing there would have no cell, and a type that stands twice is refused as
            // well.
            if (std::ranges::count(level.SatisfactoryConditions, type, &SatisfactionlevelInfo::TargetFacilityType) != 1)
                refuse(Fill("{0} must stand once in SatisfactoryConditions", type));

            // Counts the zone's facilities of this type that have enough levels. If three of them
            // end at levels 4, 5 and 10 and the target level is 5, two are able, so a target count
            // of 3 is refused.
            const auto able = std::ranges::count_if(check.Tables.TbFacility.DataList(), [&](const FacilityInfo& row) {
                return row.DevZone == zone.Id && row.Type == type && row.Id_Ref
                    && std::ssize(row.Id_Ref->LevelData) >= condition.TargetLevel;
            });
            if (condition.TargetCount < 1 || condition.TargetCount > able)
                refuse(Fill("asks for {0} of {1} at level {2}, and the zone has {3}", condition.TargetCount, type,
                    condition.TargetLevel, able));
        }
    };
    checkList("SatisfactoryConditions", level.SatisfactoryConditions);
    checkList("PassingConditions", level.PassingConditions);
}

void CheckMap(const TableCheck& check, const SimLevelInfo& map, const std::vector<Ladder>& ladders)
{
    if (std::ranges::count(check.Tables.TbDevZone.DataList(), map.Id, &DevZoneInfo::Level) == 0)
        check.Refuse("TbSimLevel", map.Id, "Id", "every map needs a zone");

    // Compares the state in which everything on the map is at its last level; lower levels aren't
    // looked at. Using exactly as much as is made passes.
    std::int64_t made = 0, used = 0;
    for (const Ladder& ladder : ladders) {
        if (ladder.Zone->Level == map.Id) {
            made += ValueOf<BuffInfo_Power>(ladder.Levels.back().BuffList);
            used += ValueOf<ConsumeInfo_Power>(ladder.Levels.back().ConsumeList);
        }
    }
    if (used > made)
        check.Refuse("TbSimLevel", map.Id, "Id", Fill("its last levels use {0} power, and it makes {1}", used, made));
}

} // namespace

void CheckZoneTables(const TableCheck& check)
{
    std::vector<Ladder> ladders;
    // The returned list lives until the loop ends, so its ladders can be moved out instead of
    // copied.
    for (Ladder& ladder : LaddersOf(check.Tables)) {
        // A start level may equal the number of levels: with 3 levels, 0 to 3 are valid, and at 3
        // nothing is left to buy.
        if (ladder.Levels.empty() || ladder.StartLevel < 0 || ladder.StartLevel > std::ssize(ladder.Levels))
            check.Refuse(ladder.Table, ladder.Id, "LevelData", "needs levels, among them the one that it starts at");
        else
            ladders.push_back(std::move(ladder));
    }

    for (const Ladder& ladder : ladders) {
        for (int number = 1; number <= std::ssize(ladder.Levels); ++number) {
            CheckFigures(check, ladder, number);
            CheckPrice(check, ladder, number);
            // The ladder doesn't carry the satisfaction lists, so they are read from the zone's
            // own row. LaddersOf copied the levels in order, so the same index fits, and it left
            // out zones whose Id_Ref is null.
            if (ladder.IsZone())
                CheckSatisfaction(check, *ladder.Zone, ladder.Zone->Id_Ref->LevelData[number - 1]);
        }
    }
    for (const DevZoneInfo& zone : check.Tables.TbDevZone.DataList())
        CheckZone(check, zone, ladders);
    for (const SimLevelInfo& map : check.Tables.TbSimLevel.DataList())
        CheckMap(check, map, ladders);

    // The ladders are moved away here, so the checks that read them must come before this.
    const Climb climb(std::move(ladders));
    for (const Ladder& ladder : climb.Ladders()) {
        // Asked first, as a waiting zone is also below its top and would otherwise be blamed on
        // its UnlockConditions. For the rest, Reached + 1 is the first level that couldn't be
        // bought, and those above it aren't reported.
        if (climb.IsWaitingForOthers(ladder))
            check.Refuse("TbDevZone", ladder.Id, "ActiveDependent", "waits for a zone that can't be built before it");
        else if (ladder.Reached < std::ssize(ladder.Levels))
            ladder.Refuse(
                check, ladder.Reached + 1, "UnlockConditions", "can't be met, or the zone pages can't explain them");
    }
}

} // namespace Content
