#pragma once

#include "app/RestingRecorder.h"

namespace AppLogic {

struct GrowthFundSystemUnlockEvent { };

/// The growth fund. At rest: locked.
class GrowthFundManager final : public RestingRecorder {
public:
    void Init() { }
    void EnterSimLevel(int /*mapId*/) { }
    void ExitSimLevel() { }
    void MarkGrowthFundSystemEnter() { }
    void UnlockIAPGrade(int /*gradeId*/) { }

    bool IsSystemUnlock() const { return false; }
    int SystemUnlockGlobalLevel() const;

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
