#pragma once

#include "app/RestingRecorder.h"

namespace AppLogic {

struct SevenDaySignInSystemUnlockEvent { };

/// The seven-day sign-in. At rest: locked.
class SevenDaySignInManager final : public RestingRecorder {
public:
    void Init() { }
    void ResetOnDayPass() { }
    void UnlockPurchaseReward() { }
    void TryTriggerSevenDaySignIn() { }
    void TryPopFirstUnlockSevenDaySignInPage() { }
    void SetSevenDaySignInTriggeredEvtComplete() { }

    bool IsUnlock() const { return false; }
    bool CanClaimReward() const { return false; }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
