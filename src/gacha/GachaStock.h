#pragma once

#include "app/Prelude.h"
#include "config/rows/Gacha.h"
#include "platform/core/OrderedMap.h"

#include <algorithm>
#include <span>

namespace AppLogic {

struct RewardItemData {
    int Id = 0; // of the aircraft
    int Weight = 1; // 0 while it is isolated
};

/// The aircraft of one pool, by quality, and the rolls that pick one of them.
class GachaStock {
public:
    /// Takes the rows of either version's table that name the pool.
    GachaStock(int poolId, const auto& rewardItems)
    {
        for (const auto& item : rewardItems) {
            if (item.Id_Ref && std::ranges::count(item.HasThisAircraftPool, poolId) > 0)
                Add(*item.Id_Ref);
        }
    }

    bool IsEmpty() const { return _rewardItemByQuality.empty(); }
    bool Has(AircraftQualityType quality) const { return _rewardItemByQuality.Contains(quality); }

    /// First a quality, among those with an aircraft left, or else the pool's first; then one of its aircraft.
    int RollFromPool(std::span<const GachaWeightInfo> weightInfos) const;
    int RollFromPoolQuality(AircraftQualityType quality) const;

    /// Keeps the aircraft out of the next rolls.
    void IsolateRewardItem(int aircraftId);

private:
    void Add(const AircraftInfo& aircraft);

    OrderedMap<AircraftQualityType, std::vector<RewardItemData>> _rewardItemByQuality;
};

int GetQualityWeight(std::span<const GachaWeightInfo> weights, AircraftQualityType quality);

} // namespace AppLogic
