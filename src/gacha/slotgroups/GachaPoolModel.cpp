/*
 * Deals a pool's slot group, prices its draws, picks the slots and drops the group once its last
 * slot is claimed. The group lives in the saved archive under one fixed id, while the extra
 * rewards are kept only in memory, one per slot and in the same order. These two must appear and
 * vanish together: StartGachaSlotGroup and the constructor fill the rewards, and
 * DisposeGachaSlotGroup clears both. Draws are counted by claimed slots, so there is no separate
 * counter that could drift from the group.
 */
#include "gacha/slotgroups/GachaPoolModel.h"

#include "app/utility/ConditionUtility.h"
#include "app/utility/GameCurrencyUtility.h"
#include "config/TableManager.h"
#include "config/rows/Aircraft.h"
#include "framework/utility/ListExtensions.h"
#include "gacha/GachaRewards.h"
#include "platform/core/CountUp.h"
#include "platform/core/Text.h"

namespace AppLogic {

GachaPoolModel::GachaPoolModel(const GachaPoolInfo& info, Archives& archives)
    : GachaPoolBase(info, TableManager::Tables().TbGachaRewardItem.DataList(), archives)
{
    UpdateIsUnlocked();
    if (HasArchive())
        MendCount(Archive().GachaSlotGroupCreateCounter);
    if (!Group())
        return;
    // Has to pass before the extra rewards are rolled, which look up each aircraft's quality in
    // the tables.
    if (!Fits(*Group())) {
        DisposeGachaSlotGroup();
        return;
    }
    MendStamp(Archive().ActiveGachaSlotGroupDict[DefaultGachaSlotGroupId].ActivationTimestamp);
    RollExtraRewards();
}

void GachaPoolModel::UpdateIsUnlocked()
{
    const auto holds = [](const OneOf<ConditionBase>& condition) { return ConditionUtility::Check(*condition); };
    // One fulfilled condition is enough, and a pool without conditions is open. Once open, it
    // stays so for this object's life, even if the condition no longer holds.
    _isUnlocked = _isUnlocked || Info.UnlockConditions.empty() || std::ranges::any_of(Info.UnlockConditions, holds);
}

bool GachaPoolModel::CanPayFirstDraw() const
{
    return GameCurrencyUtility::Check(Info.DedicatedCurrencyPrice.at(0));
}

const GachaSlotGroupRecord* GachaPoolModel::Group() const
{
    const auto& groups = Saved().ActiveGachaSlotGroupDict;
    const auto found = groups.find(DefaultGachaSlotGroupId);
    return found == groups.end() ? nullptr : &found->second;
}

// Equal sizes let a slot's index serve for both the record and the table. The last test refuses a
// fully claimed group and an empty one too, since all_of is true for an empty list.
bool GachaPoolModel::Fits(const GachaSlotGroupRecord& group) const
{
    const auto isKnown = [&tables = TableManager::Tables()](const GachaSlotRecord& slot) {
        const AircraftInfo* aircraft = tables.TbAircraft.GetOrDefault(slot.RewardItemId);
        return aircraft && tables.TbGachaExtraReward.GetOrDefault(aircraft->QualityType);
    };
    const auto& slots = group.GachaSlotList;
    return slots.size() == Info.GachaSlotList.size() && std::ranges::all_of(slots, isKnown)
        && !std::ranges::all_of(slots, &GachaSlotRecord::IsClaimed);
}

bool GachaPoolModel::IsGroupScripted() const
{
    // The counter goes up when a group is dealt, so it reads 1 for the whole life of the first
    // group, from dealing to last draw.
    return Info.IsFirstGachaSlotGroupSpecial && Saved().GachaSlotGroupCreateCounter == 1;
}

std::optional<double> GachaPoolModel::CurrentGachaSlotGroupTimeLeft() const
{
    if (!Group())
        return std::nullopt;
    // Activated at 1000 with a duration of 600, a group has 150 left at 1450 and -10 at 1610.
    return Group()->ActivationTimestamp + Info.SlotGroupDuration - AppTimeUtil::GetNow();
}

std::vector<Gacha::GachaSlotCinematicData> GachaPoolModel::Slots() const
{
    std::vector<Gacha::GachaSlotCinematicData> slots;
    // Runs over the rewards and not the group: without a group they are empty, so Group() is never
    // dereferenced as null.
    for (size_t i = 0; i < _finalExtraRewards.size(); ++i) {
        const GachaSlotRecord& slot = Group()->GachaSlotList[i];
        slots.push_back({slot.RewardItemId, IsNewAircraft(slot.RewardItemId), slot.IsClaimed, _finalExtraRewards[i]});
    }
    return slots;
}

int GachaPoolModel::GetGachaSlotGroupDrawTimes() const
{
    return Group() ? static_cast<int>(std::ranges::count_if(Group()->GachaSlotList, &GachaSlotRecord::IsClaimed)) : 0;
}

GachaPrice GachaPoolModel::GetCurrentDrawPrice() const
{
    const std::vector<GameCurrencyNum>& prices = Info.DedicatedCurrencyPrice;
    if (prices.empty())
        throw std::logic_error("【抽卡】没有配置抽奖价格");
    const int draws = GetGachaSlotGroupDrawTimes();
    // Draws past the end of the price list cost its last entry, and those past the discounts get
    // none. With three prices and two discounts, the third draw costs prices[2] undiscounted, and
    // a fifth costs the same.
    return GachaPrice::Of(IsInRange(prices, draws) ? prices[draws] : prices.back(), Info.DedicatedCurrencyExchangePrice,
        IsInRange(Info.PriceDiscount, draws) ? Info.PriceDiscount[draws] : GachaPrice::NoDiscount);
}

void GachaPoolModel::StartGachaSlotGroup()
{
    RecordTransaction transaction(ETransactionName::GachaCreateNewSlotGroup, /*isEssential=*/true);
    // Must precede the loop, where IsGroupScripted reads the counter.
    CountUp(Archive().GachaSlotGroupCreateCounter);

    GachaSlotGroupRecord group{.ActivationTimestamp = AppTimeUtil::GetNow()};
    // A copy, so isolating the dealt aircraft affects this group alone and leaves Stock as it is.
    GachaStock left = Stock;
    const std::vector<AircraftQualityType>& script = Info.SpecialGroupQualityList;
    for (size_t i = 0; i < Info.GachaSlotList.size(); ++i) {
        // A scripted slot rolls by quality from the full stock, and falls back to Rare past the
        // end of the script: with three entries and five slots, the last two are Rare.
        const int aircraftId = IsGroupScripted()
            ? Stock.RollFromPoolQuality(i < script.size() ? script[i] : AircraftQualityType::Rare)
            : left.RollFromPool(Info.GachaSlotList[i].DrawFromPoolWeight);
        left.IsolateRewardItem(aircraftId);
        group.GachaSlotList.push_back({.RewardItemId = aircraftId});
    }
    // Stored first, because RollExtraRewards reads the slots through Group().
    Archive().ActiveGachaSlotGroupDict[DefaultGachaSlotGroupId] = std::move(group);
    RollExtraRewards();
}

// Only appends, so _finalExtraRewards has to be empty on entry or the indices would no longer
// match the slots.
void GachaPoolModel::RollExtraRewards()
{
    const auto& extras = TableManager::Tables().TbGachaExtraReward;
    for (const GachaSlotRecord& slot : Group()->GachaSlotList)
        _finalExtraRewards.push_back(RollExtraReward(extras.Get(QualityOfAircraft(slot.RewardItemId))));
}

// A new aircraft adds its bonus, which may be negative, and the sum stops at 0: weight 10 with
// bonus -15 gives 0, not -5.
static int EvaluateGachaSlotWeight(const GachaSlotInfo& slot, int aircraftId)
{
    const AircraftQualityType quality = QualityOfAircraft(aircraftId);
    const int weight = GetQualityWeight(slot.SlotBePickWeight, quality);
    return IsNewAircraft(aircraftId) ? std::max(weight + GetQualityWeight(slot.NewAircraftBonusWeight, quality), 0)
                                     : weight;
}

int GachaPoolModel::RollFromGachaSlotGroup() const
{
    if (IsGroupScripted()) {
        const int draws = GetGachaSlotGroupDrawTimes();
        if (!IsInRange(Info.SpecialGroupOrderList, draws))
            throw std::logic_error(
                Fill("【抽卡】找不到配置表中第{0}次抽取应该抽到的槽位Index，请检查卡池表中的SpecialGroupOrderList",
                    draws + 1));
        // The script is read by draws so far: the first draw takes entry 0, the second entry 1.
        return Info.SpecialGroupOrderList[draws];
    }

    std::vector<int> open, weights;
    for (int index = 0; const GachaSlotRecord& slot : Group()->GachaSlotList) {
        if (!slot.IsClaimed) {
            open.push_back(index);
            weights.push_back(EvaluateGachaSlotWeight(Info.GachaSlotList[index], slot.RewardItemId));
        }
        ++index;
    }
    // The roll gives a position among the open slots, which is mapped back to a slot index. With
    // slots 0 and 2 of four claimed, open is {1, 3}, and position 1 means slot 3.
    return open.at(WeightedRandom(open, weights));
}

void GachaPoolModel::Claim(int slotIndex)
{
    auto& slots = Archive().ActiveGachaSlotGroupDict[DefaultGachaSlotGroupId].GachaSlotList;
    slots.at(slotIndex).IsClaimed = true;
    CountUp(Archive().GachaCounter);
    if (std::ranges::all_of(slots, &GachaSlotRecord::IsClaimed))
        DisposeGachaSlotGroup();
}

// May be called without a group, in which case the archive is left alone.
void GachaPoolModel::DisposeGachaSlotGroup()
{
    if (Group())
        Archive().ActiveGachaSlotGroupDict.erase(DefaultGachaSlotGroupId);
    _finalExtraRewards.clear();
}

} // namespace AppLogic
