#include "progression/maps/GameLevelManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/states/SimLevelSwitchState.h"
#include "config/TableManager.h"
#include "fleet/AircraftEvents.h"
#include "fleet/AircraftManager.h"
#include "progression/quests/ChapterTaskManager.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"
#include "sim/SimConfig.h"
#include "sim/SimManager.h"
#include "ui/hints/GameUIHintManager.h"
#include "ui/rewards/RewardUtility.h"

#include <algorithm>

namespace AppLogic {
namespace {

constexpr int MapListHint = 1400;

bool MeetsUnlock(const GameLevelMapData& map)
{
    const App& app = App::Instance();
    return map.DefaultUnlock
        || (app.AccountManager().GlobalRating() >= map.UnlockRequireGrade
            && app.AircraftManager().UnlockedAircraftCount() >= map.UnlockRequireAircraftCount);
}

bool IsFinished(const GameLevelMapData& map)
{
    return App::Instance().ChapterTaskManager().FinishedChapterCount(map.Id) >= map.RewardRequireTaskChapterCount;
}

} // namespace

void GameLevelManager::Init()
{
    for (const GameLevelMapData& map : TableManager::Tables().TbGameLevelMap.DataList())
        _models.push_back({&map});
    _models.emplace_back();

    // A look at the list isn't saved: a map is new at each launch until the player has been there.
    _hasNewMap = std::ranges::any_of(_models, [this](const GameLevelModel& model) {
        return model.Info && IsUnlocked(model.Id()) && !SimManager::Instance().HasEnteredLevel(model.Id());
    });

    _subscriptions.Add<GlobalRatingChangeEvent, AircraftUnlockEvent>([this] { TryUnlockMaps(); });
    TryUnlockMaps();
}

void GameLevelManager::TryUnlockMaps()
{
    for (const GameLevelModel& model : _models) {
        if (!model.Info || IsUnlocked(model.Id()) || !MeetsUnlock(*model.Info))
            continue;
        RecordTransaction transaction(ETransactionName::GameLevelUnlockMap, /*isEssential=*/!model.Info->DefaultUnlock);
        _unlockMapIds.insert(model.Id());
        _hasNewMap |= model.Id() != SimConfig::Instance().firstLevelId;
    }
    UpdateHint();
}

bool GameLevelManager::CanGoTo(int mapId) const
{
    return IsUnlocked(mapId) && mapId != SimManager::Instance().TargetLevelId();
}

void GameLevelManager::GoTo(int mapId) const
{
    if (CanGoTo(mapId))
        AppStateMachine::Instance().GoTo(
            AppStateId::SimLevelSwitchState, /*pushToStack=*/false, SimLevelSwitchState::StateParam::New(mapId));
}

void GameLevelManager::MarkViewed()
{
    _hasNewMap = false;
    UpdateHint();
}

const GameLevelMapData* GameLevelManager::NextUnfinishedMap() const
{
    for (const GameLevelModel& model : _models) {
        if (model.Info && model.Id() != SimManager::Instance().TargetLevelId() && !IsFinished(*model.Info))
            return model.Info;
    }
    return nullptr;
}

bool GameLevelManager::CanClaimReward(const GameLevelMapData& map) const
{
    return !IsRewardClaimed(map.Id) && IsFinished(map);
}

bool GameLevelManager::ClaimReward(const GameLevelMapData& map, SceneObject* flyFrom)
{
    if (!CanClaimReward(map))
        return false;

    RecordTransaction transaction(ETransactionName::ClaimGameLevelReward, /*isEssential=*/true);
    _finishedMapTaskIds.insert(map.Id);
    RewardUtility::Pay({map.LevelReward}, "map", flyFrom);
    UpdateHint();
    return true;
}

void GameLevelManager::UpdateHint() const
{
    const auto pays = [this](const GameLevelModel& model) { return model.Info && CanClaimReward(*model.Info); };
    App::Instance().GameUIHintManager().SetPermanentStateHint(
        MapListHint, _hasNewMap || std::ranges::any_of(_models, pays));
}

void GameLevelManager::Load(const GameRecord& record)
{
    const GameLevelRecord& saved = record.GameLevelRecord;
    if (saved.Version == GameLevelRecordVersion::NoVersion)
        return;
    _finishedMapTaskIds = {saved.FinishedMapTaskIds.begin(), saved.FinishedMapTaskIds.end()};
    _unlockMapIds = {saved.UnlockMapIds.begin(), saved.UnlockMapIds.end()};
}

void GameLevelManager::Save(GameRecord& record)
{
    record.GameLevelRecord = {.Version = GameLevelRecordVersion::Init,
        .HasGameLevelSystemUnlock = !_models.empty(),
        .FinishedMapTaskIds = std::vector(_finishedMapTaskIds.begin(), _finishedMapTaskIds.end()),
        .UnlockMapIds = std::vector(_unlockMapIds.begin(), _unlockMapIds.end())};
}

} // namespace AppLogic
