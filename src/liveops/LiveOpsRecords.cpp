/*
 * Carries the saved progress of the live events from one game record to another. Each manager
 * assigns just its own section and leaves the rest of the target alone, so the copies don't depend
 * on each other's order. The source is const and stays unchanged. None of them looks at the
 * contents, so the progress passes through whether or not the event is running.
 */
#include "liveops/BattlePassManager.h"
#include "liveops/GameAdditionalFeatureManager.h"
#include "liveops/GrowthFundManager.h"
#include "liveops/LostFoundManager.h"
#include "liveops/NoviceThreeDaySignInManager.h"
#include "liveops/OnlineDurationManager.h"
#include "liveops/RankManager.h"
#include "liveops/SevenDaySignInManager.h"
#include "liveops/TurntableManager.h"
#include "records/GameRecord.h"

namespace AppLogic {

void BattlePassManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.BattlePassSystemRecord = from.BattlePassSystemRecord;
}

// This manager owns two sections, the current one and the obsolete one. Both must be copied, or
// the target would keep its own older data in the one left out.
void GameAdditionalFeatureManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.GameAdditionalFeatureSystemRecord = from.GameAdditionalFeatureSystemRecord;
    to.GameAdditionalFeatureSystemRecordObsolete = from.GameAdditionalFeatureSystemRecordObsolete;
}

void GrowthFundManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.GrowthFundSystemRecord = from.GrowthFundSystemRecord;
}

void SevenDaySignInManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.SevenDaySignInRecord = from.SevenDaySignInRecord;
}

void OnlineDurationManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.OnlineDurationRecord = from.OnlineDurationRecord;
}

void NoviceThreeDaySignInManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.NoviceThreeDaySignInRecord = from.NoviceThreeDaySignInRecord;
}

void RankManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.RankRecord = from.RankRecord;
}

void TurntableManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.TurntableRecord = from.TurntableRecord;
}

void LostFoundManager::CopyRecord(const GameRecord& from, GameRecord& to) const
{
    to.LostFoundRecord = from.LostFoundRecord;
}

} // namespace AppLogic
