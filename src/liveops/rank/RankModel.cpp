/*
 * Works out the score and the name that a leaderboard row shows at the moment of the call.
 */
#include "liveops/rank/RankModel.h"

#include "framework/localization/UiUtility.h"
#include "framework/time/AppTimeUtil.h"
#include "sim/SimManager.h"

namespace AppLogic {

int RankModel::GetScore() const
{
    // With a `ScoreChangeTime` of 1000, a robot shows `LastShowScore` at 999 and `ShowScore` from
    // 1000 on.
    return IsPlayer || AppTimeUtil::GetNow() >= static_cast<double>(ScoreChangeTime) ? ShowScore : LastShowScore;
}

std::string RankModel::GetPlayerName() const
{
    return IsPlayer ? SimManager::Instance().GetPlayerName() : UiUtility::GetText(PlayerName);
}

} // namespace AppLogic
