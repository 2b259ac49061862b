#pragma once

#include "app/RestingRecorder.h"

namespace AppLogic {

struct NoviceThreeDaySignInSystemUnlockEvent { };
struct NoviceThreeDaySignInClaimRewardEvent { };

/// The three-day sign-in of new players. At rest: locked.
class NoviceThreeDaySignInManager final : public RestingRecorder {
public:
    void Init() { }
    void ResetOnDayPass() { }
    void UnlockPurchaseReward() { }
    void ClosePageCheckRedPoint() { }

    bool IsUnlock() const { return false; }
    bool IsPurchased() const { return false; }
    bool AllRewardIsClaimed() const { return false; }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
