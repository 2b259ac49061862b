/*
 * Refuses aircraft tables and account settings that the fleet pages or the game's rules couldn't
 * work with. CheckFleet first measures how many cost lines and specialty buttons three pages hold,
 * and hands these counts as a Room to the checks of ladders and specialties. The other checks
 * compare tables with one another, with the UI settings or with fixed expectations. A breach is
 * reported to the ContentBuild and checking goes on, so one run can name several.
 */
#include "content/checks/FleetChecks.h"

#include "app/account/AccountConfig.h"
#include "config/TableManager.h"
#include "content/ContentBuild.h"
#include "fleet/AircraftModel.h"
#include "fleet/AircraftUIConfig.h"
#include "fleet/ui/AircraftEditSpecialtyPage.h"
#include "fleet/ui/AircraftInfoPage.h"
#include "fleet/ui/AircraftStarUpPage.h"
#include "platform/core/Text.h"

#include <algorithm>
#include <set>

using namespace AppLogic;

namespace Content {
namespace {

void CheckAircraft(ContentBuild& build, const Tables& tables)
{
    // A set, so a quality shared by several aircraft is checked and reported once, and one that no
    // aircraft has needs no ladder, look or exchange.
    std::set<AircraftQualityType> qualities;
    for (const AircraftInfo& aircraft : tables.TbAircraft.DataList())
        qualities.insert(aircraft.QualityType);
    for (const AircraftQualityType quality : qualities) {
        const std::string lacks = "lacks " + ToString(quality);
        if (!tables.TbAircraftUpgrade.GetOrDefault(quality))
            build.Refuse("tables/TbAircraftUpgrade.json", lacks);
        if (!AircraftUIConfig::Instance().AircraftQualityDict.Find(quality))
            build.Refuse("configs/AircraftUIConfig.json: AircraftQualityDict", lacks);
        if (std::ranges::count(tables.TbAircraftExchange.DataList(), quality, &AircraftExchangeData::ExchangeType) == 0)
            build.Refuse("tables/TbAircraftExchange.json", lacks);
    }
    for (const int id : AccountConfig::Instance().DefaultUnlockAircraftIdList) {
        if (!tables.TbAircraft.GetOrDefault(id))
            build.Refuse(
                "configs/AccountConfig.json: DefaultUnlockAircraftIdList", Fill("there is no aircraft {0}", id));
    }
}

/// How many lines of costs, and how many specialties, the pages have room for. None: that page is refused already.
struct Room {
    // An empty value turns the matching limit off, whereas 0 would refuse each checked step that
    // has a cost.
    std::optional<size_t> LevelCosts, RankCosts, Specialties;
};

// Null if the address gives no tree or its root lacks the component; MeasurePages then leaves that
// count empty.
template <class Page> const Page* FindPage(ContentBuild& build, const std::string& address)
{
    const SceneObject* root = build.Tree(address);
    return root ? root->Get<Page>() : nullptr;
}

Room MeasurePages(ContentBuild& build)
{
    Room room;
    if (const auto* info = FindPage<AircraftInfoPage>(build, "pages/AircraftInfoPage"))
        room.LevelCosts = info->aircraftFacilityUpgradeBtn->Costs->CostGroups.size();
    if (const auto* starUp = FindPage<AircraftStarUpPage>(build, "pages/AircraftStarUpPage"))
        room.RankCosts = starUp->costInfoPanel->CostGroups.size();
    if (const auto* specialty = FindPage<AircraftEditSpecialtyPage>(build, "pages/AircraftEditSpecialtyPage"))
        room.Specialties = specialty->specialtyBtns.size();
    return room;
}

void CheckCosts(ContentBuild& build, const std::string& where, std::string_view stepName, const auto& steps,
    std::optional<size_t> mostLines)
{
    // The last step leads nowhere, so its cost isn't looked at: of 4 steps, 0 to 2 are checked.
    // Adding 1 to i, rather than taking 1 from the unsigned size, keeps an empty list from
    // wrapping round to a huge bound.
    for (size_t i = 0; i + 1 < steps.size(); ++i) {
        if (steps[i].UpgradeCost.empty())
            build.Refuse(where, Fill("{0} {1} has no cost", stepName, i));
        if (mostLines && steps[i].UpgradeCost.size() > *mostLines)
            build.Refuse(where, Fill("{0} {1} has more costs than its page shows", stepName, i));
    }
}

void CheckLadder(ContentBuild& build, const AircraftQualityData& ladder, const Room& room)
{
    const std::string where = "tables/TbAircraftUpgrade.json: row " + ToString(ladder.QualityType);
    CheckCosts(build, where, "rank", ladder.RankDatas, room.RankCosts);
    for (const AircraftEquipmentType type : ValuesOf<AircraftEquipmentType>())
        CheckCosts(build, where, ToString(type) + " level", LevelDatasOf(ladder, type), room.LevelCosts);

    PerEquipment<int> before;
    for (size_t rank = 0; rank < ladder.RankDatas.size(); ++rank) {
        const PerEquipment<int> caps = CapsOf(ladder.RankDatas[rank]);
        // Caps from a list of the wrong length aren't judged. Skipping the rank also leaves the
        // last complete one in "before", so if rank 1 is malformed, rank 2 is compared with rank
        // 0.
        if (ladder.RankDatas[rank].EquipmentsLevelCap.size() != caps.Values.size()) {
            build.Refuse(where, Fill("rank {0} needs three caps", rank));
            continue;
        }
        for (const AircraftEquipmentType type : ValuesOf<AircraftEquipmentType>()) {
            // A cap is the index of a level, counted from 0: with 5 levels a cap of 4 passes and 5
            // is refused. std::ssize keeps the comparison signed.
            if (caps[type] >= std::ssize(LevelDatasOf(ladder, type)))
                build.Refuse(where, Fill("rank {0} caps {1} beyond its levels", rank, ToString(type)));
            // Equal caps pass, so a rank may leave a type of equipment where it was.
            if (caps[type] < before[type])
                build.Refuse(where, Fill("rank {0} caps {1} below the rank before", rank, ToString(type)));
        }
        before = caps;
    }
}

void CheckSpecialties(ContentBuild& build, const Tables& tables, const Room& room)
{
    if (room.Specialties && tables.TbAircraftSpecialty.DataList().size() != *room.Specialties)
        build.Refuse("tables/TbAircraftSpecialty.json", Fill("its page has {0} buttons", *room.Specialties));
    // Ids must run 1, 2, 3 in row order. The counter moves on even after a breach, so the ids 1,
    // 5, 3 give one refusal, for row 2.
    int expected = 0;
    for (const AircraftSpecialtyData& specialty : tables.TbAircraftSpecialty.DataList()) {
        if (specialty.Id != ++expected)
            build.Refuse("tables/TbAircraftSpecialty.json", Fill("row {0} must have the id {0}", expected));
    }
    if (tables.TbAircraftSystemConfig->ChangeSpecialtyCost.Type != GameCurrencyType::Diamond)
        build.Refuse("tables/TbAircraftSystemConfig.json: ChangeSpecialtyCost", "must be diamonds");
}

void CheckExchange(ContentBuild& build, const std::vector<AircraftExchangeData>& offers)
{
    const std::string file = "tables/TbAircraftExchange.json";
    // The size is tested first, so that offers[1] isn't read from a shorter list.
    if (offers.size() < 2 || offers[1].ExchangeType != AircraftQualityType::Rare)
        build.Refuse(file, "the second row must be Rare");
    for (const AircraftExchangeData& offer : offers) {
        if (!IsAircraftFragment(offer.ExchangeRequireType.Type))
            build.Refuse(file, Fill("row {0} must ask for fragments", offer.Id));
    }
}

} // namespace

void CheckFleet(ContentBuild& build)
{
    const Tables& tables = TableManager::Tables();
    const Room room = MeasurePages(build);
    CheckAircraft(build, tables);
    for (const AircraftQualityData& ladder : tables.TbAircraftUpgrade.DataList())
        CheckLadder(build, ladder, room);
    CheckSpecialties(build, tables, room);
    CheckExchange(build, tables.TbAircraftExchange.DataList());
}

} // namespace Content
