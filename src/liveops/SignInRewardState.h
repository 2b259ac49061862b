#pragma once

#include "ui/rewards/RewardCell.h"

namespace AppLogic {

/// Of a reward for coming back: a day of either sign-in, or a step of the online time.
enum class SignInRewardState { Lock, UnClaimed, Claimed };

inline SignInRewardState SignInRewardStateOf(bool isReached, bool isClaimed)
{
    return !isReached ? SignInRewardState::Lock : isClaimed ? SignInRewardState::Claimed : SignInRewardState::UnClaimed;
}

inline RewardState LookOf(SignInRewardState state)
{
    return state == SignInRewardState::Lock   ? RewardState::Locked
        : state == SignInRewardState::Claimed ? RewardState::Claimed
                                              : RewardState::Claimable;
}

} // namespace AppLogic
