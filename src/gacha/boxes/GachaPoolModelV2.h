#pragma once

#include "gacha/GachaPoolBase.h"
#include "records/layout/GachaRecords.h"

namespace AppLogic {

/// One box. All are open from the start.
class GachaPoolModelV2 final : public GachaPoolBase<GachaPoolInfoV2, GachaPoolRecordV2> {
public:
    GachaPoolModelV2(const GachaPoolInfoV2& info, Archives& archives);

    bool IsAdsUnlock() const;
    bool CanPayOnce() const; // in its own currency
    bool HasGuarantee() const { return Info.IsFirstTenGachaGuarantee && Saved().TenGachaCounter == 0; }
    bool IsNextAircraftSpecial() const { return Info.IsFirstGachaSlotGroupSpecial && GachaCounter() == 0; }

    /// The odds at the player's rating. Throws when there are none.
    const GachaSlotInfoV2& GetCurrentGachaSlotInfo() const;

private:
    friend class GachaManagerV2;
};

} // namespace AppLogic
