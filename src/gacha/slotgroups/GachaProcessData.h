#pragma once

#include "app/Prelude.h"
#include "config/rows/Currency.h"

#include <algorithm>
#include <vector>

namespace AppLogic::Gacha {

enum class GachaPaymentMethod { FreeOfChargeAdsPay, AdsPay, GameCurrency };

/// One slot of a group, as it is shown.
struct GachaSlotCinematicData {
    int RewardItemId = 0; // the aircraft
    bool IsNew = false;
    bool IsClaimed = false;
    GameCurrencyNum FinalExtraReward;
};

/// What a draw has given. It is granted and saved before anybody sees it.
struct GachaProcessData {
    bool IsCreateSlotGroup = false;
    std::vector<GachaSlotCinematicData> BeforeRollSlotDatas;
    int RolledSlotDataIndex = 0;

    const GachaSlotCinematicData& Obtained() const { return BeforeRollSlotDatas.at(RolledSlotDataIndex); }

    /// Within its group, from 1.
    int GetTheCurrentDrawNumber() const
    {
        return 1 + static_cast<int>(std::ranges::count_if(BeforeRollSlotDatas, &GachaSlotCinematicData::IsClaimed));
    }
    bool CheckIsLastValidSlot() const { return GetTheCurrentDrawNumber() == std::ssize(BeforeRollSlotDatas); }
};

} // namespace AppLogic::Gacha
