#pragma once

#include "gacha/GachaPoolBase.h"
#include "gacha/GachaPrice.h"
#include "gacha/slotgroups/GachaProcessData.h"
#include "records/layout/GachaRecords.h"

namespace AppLogic {

/// One pool, with its slot group: a row of aircraft that is dealt by the first draw, and of which each draw takes one.
class GachaPoolModel final : public GachaPoolBase<GachaPoolInfo, GachaPoolRecord> {
public:
    /// Drops a saved group that doesn't fit the tables.
    GachaPoolModel(const GachaPoolInfo& info, Archives& archives);

    bool IsUnlocked() const { return _isUnlocked; }
    bool CanPayFirstDraw() const; // in its own currency

    bool HasGachaSlotGroupNow() const { return Group() != nullptr; }
    /// Seconds, which may have fallen below 0. None without a group.
    std::optional<double> CurrentGachaSlotGroupTimeLeft() const;
    std::vector<Gacha::GachaSlotCinematicData> Slots() const; // empty without a group
    int GetGachaSlotGroupDrawTimes() const;
    GachaPrice GetCurrentDrawPrice() const;

private:
    friend class GachaManager;

    static constexpr int DefaultGachaSlotGroupId = 0;

    const GachaSlotGroupRecord* Group() const;
    bool Fits(const GachaSlotGroupRecord& group) const;
    bool IsGroupScripted() const;

    void UpdateIsUnlocked();
    void StartGachaSlotGroup();
    void RollExtraRewards();
    int RollFromGachaSlotGroup() const;
    void Claim(int slotIndex);
    void DisposeGachaSlotGroup();

    bool _isUnlocked = false;
    std::vector<GameCurrencyNum> _finalExtraRewards; // by slot; not saved, so each start rolls them again
};

} // namespace AppLogic
