/*
 * Rolls in two steps: a quality by the configured weights, then an aircraft of that quality by its
 * own weight. An isolated aircraft stays in the list with weight zero, so a quality can be present
 * and still have nothing left to draw.
 */
#include "gacha/GachaStock.h"

#include "config/rows/Aircraft.h"
#include "framework/utility/ListExtensions.h"
#include "platform/core/Text.h"

#include <algorithm>

namespace AppLogic {

template <class Entry> static const Entry& PickByWeight(const std::vector<Entry>& entries)
{
    // The weights keep the order of the entries, so the index rolled from them fits both lists.
    std::vector<int> weights;
    std::ranges::transform(entries, std::back_inserter(weights), &Entry::Weight);
    return entries.at(WeightedRandom(entries, weights));
}

void GachaStock::Add(const AircraftInfo& aircraft)
{
    _rewardItemByQuality[aircraft.QualityType].push_back({.Id = aircraft.Id});
}

int GachaStock::RollFromPool(std::span<const GachaWeightInfo> weightInfos) const
{
    std::vector<GachaWeightInfo> candidates;
    for (const GachaWeightInfo& info : weightInfos) {
        const auto* items = _rewardItemByQuality.Find(info.AircraftQuality);
        // The member pointer serves as the test: one aircraft with a weight other than zero is
        // enough.
        if (items && std::ranges::any_of(*items, &RewardItemData::Weight))
            candidates.push_back(info);
    }
    // With no candidate left, the first quality in the map is rolled, even if the given weights
    // don't list it.
    if (candidates.empty() && !IsEmpty())
        return RollFromPoolQuality(_rewardItemByQuality.begin()->first);
    return RollFromPoolQuality(PickByWeight(candidates).AircraftQuality);
}

int GachaStock::RollFromPoolQuality(AircraftQualityType quality) const
{
    const auto* items = _rewardItemByQuality.Find(quality);
    if (!items)
        throw std::logic_error(Fill("【抽奖】卡池中找不到品质为{0}的奖励项", quality));
    return PickByWeight(*items).Id;
}

void GachaStock::IsolateRewardItem(int aircraftId)
{
    for (auto& [quality, items] : _rewardItemByQuality) {
        for (RewardItemData& item : items) {
            if (item.Id == aircraftId)
                item.Weight = 0;
        }
    }
}

int GetQualityWeight(std::span<const GachaWeightInfo> weights, AircraftQualityType quality)
{
    const auto found = std::ranges::find(weights, quality, &GachaWeightInfo::AircraftQuality);
    return found == weights.end() ? 0 : found->Weight;
}

} // namespace AppLogic
