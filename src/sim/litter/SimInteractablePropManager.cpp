/*
 * Runs the litter of a map from its first countdown to its reward. Tick lowers the countdowns at
 * intervals, turns those that are due into pieces, and then lets the guests and the arrow react to
 * the pieces that can be tapped. A cleaned piece moves from _trashModels to
 * _trashModelsWaitForRelease, where it still counts towards the limit until its sweep ends.
 * _levelContent is the switch for all this: while it is empty, Tick does nothing.
 */
#include "sim/litter/SimInteractablePropManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "crowd/Chance.h"
#include "framework/utility/ListExtensions.h"
#include "platform/core/Log.h"
#include "platform/core/Numbers.h"
#include "platform/host/Clock.h"
#include "platform/scene/Pools.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "platform/tasks/Running.h"
#include "progression/guides/TutorialManager.h"
#include "records/RecordTransaction.h"
#include "sim/SimManager.h"
#include "sim/litter/SimInteractablePropConfig.h"
#include "sim/litter/SimInteractablePropContent.h"
#include "sim/litter/TrashObject.h"

namespace AppLogic {
namespace {

// Seconds
constexpr float TrashCheckInterval = 0.3f;
constexpr float FirstArrow = 5, BetweenArrows = 7;

const SimInteractablePropConfig& Config()
{
    return SimInteractablePropConfig::Instance();
}

} // namespace

/// It listens only on a map: a rating that comes between two maps is seen on entering the second.
void SimInteractablePropManager::OnLevelEnter()
{
    _whileLockedOnMap = MessageSystem::Subscribe<GlobalRatingChangeEvent>([this] { StartOnceUnlocked(); });
    StartOnceUnlocked();
}

void SimInteractablePropManager::StartOnceUnlocked()
{
    // Once unlocked it stays so, even if the rating falls again.
    _isUnlocked |= App::Instance().AccountManager().GlobalRating() >= Config().TrashUnlockLevel;
    if (!_isUnlocked)
        return;
    // Ends the listening, or the next change of rating would start everything again and add a
    // second set of guests.
    _whileLockedOnMap.Reset();
    // Countdowns left from the previous map end here, since OnLevelLeave keeps them.
    _trashCDList.clear();
    _trashArrowTimeCount = 0;
    _levelContent = Host::Current().Scenes().First<SimInteractablePropContent>();
    if (!_levelContent)
        return;
    _levelContent->Init();
    for (int number = 0; number < Config().TrashNPCNumber; ++number)
        _npcs.emplace_back(number, *_levelContent);
}

void SimInteractablePropManager::OnLevelLeave()
{
    _whileLockedOnMap.Reset();
    _levelContent.Reset();
    // The lists are emptied before the pieces are released, so nothing that Release sets off finds
    // them there. The spots needn't be returned: Init frees all of them on the next map.
    for (auto* pieces : {&_trashModels, &_trashModelsWaitForRelease})
        for (const Ref<TrashObject>& piece : std::exchange(*pieces, {}))
            piece->Release();
    for (TrashNPC& npc : std::exchange(_npcs, {}))
        npc.Despawn();
}

void SimInteractablePropManager::Tick()
{
    if (!_levelContent)
        return;
    if ((_trashIntervalCount += FrameTime().Scaled) > TrashCheckInterval) {
        _trashIntervalCount = 0;
        CheckTrashFresh();
    }
    for (TrashNPC& npc : _npcs)
        npc.Update(_trashModels, *_levelContent);
    TickArrow();
}

void SimInteractablePropManager::TickArrow()
{
    // Time counts only while a piece can be tapped. The first arrow comes after 5 seconds; the
    // count then restarts at 5 - 7 = -2, so the next one takes 7. Cleaning a piece sets it to 0,
    // which makes it 5 again.
    if (!_trashModels.empty() && (_trashArrowTimeCount += FrameTime().Scaled) > FirstArrow) {
        _trashArrowTimeCount = FirstArrow - BetweenArrows;
        RandomElement(_trashModels)->ShowArrow();
    }
}

void SimInteractablePropManager::CheckTrashFresh()
{
    // A running guide freezes the countdowns. A new wave is queued only when no piece can be
    // tapped, while countdowns already queued run on beside the pieces.
    if (TutorialManager::IsGuideRunning() || (_trashModels.empty() && !QueueNextWave()))
        return;
    // Runs backwards, so that removing an entry doesn't disturb those still to be visited. Each
    // check takes off 0.3, so a countdown of 18 seconds needs about 60 checks.
    for (size_t i = _trashCDList.size(); i-- > 0;) {
        if ((_trashCDList[i] -= TrashCheckInterval) <= 0) {
            RemoveAtFast(_trashCDList, i);
            TrySpawnTrash();
        }
    }
}

bool SimInteractablePropManager::QueueNextWave()
{
    const int counter = SimManager::Instance().CurrentSimLevelUpgradeCounter();
    const std::vector<TrashRefreshData>& rows = Config().TrashTrashRefreshDatas;
    const auto row = std::ranges::find_if(rows,
        [&](const TrashRefreshData& it) { return counter >= it.LevelUpgradeMin && counter <= it.LevelUpgradeMax; });
    if (row == rows.end()) {
        Log::Error("捡垃圾无对应刷新数据，请检查");
        return false;
    }
    // Fills up to the limit: with a TrashNumMax of 5, one piece being swept and no countdowns, 4
    // are added. A later check adds the fifth if the sweep has ended and still no piece can be
    // tapped.
    while (std::ssize(_trashCDList) + std::ssize(_trashModelsWaitForRelease) < row->TrashNumMax)
        _trashCDList.push_back(RandomIn({row->TrashRefrushIntervalMin, row->TrashRefrushIntervalMax}));
    return true;
}

void SimInteractablePropManager::TrySpawnTrash()
{
    SceneObject* spot = _levelContent->GetRandomRemainTransform();
    // With no free spot the countdown is used up without a piece.
    if (!spot)
        return;
    SceneObject& object =
        Host::Current().Pools().Take(*Config().TrashBasePrefab, _levelContent->GarbagePrefabRootTransform.Get());
    auto& piece = *object.Get<TrashObject>();
    piece.Init(*RandomElement(Config().TrashPrefabs), *spot);
    _trashModels.emplace_back(piece);
}

void SimInteractablePropManager::TryCleanTrash(TrashObject& piece, const std::function<void(int64_t cash)>& onSuccess)
{
    // Leaving the list is what makes a piece pay only once: a second tap finds nothing to erase.
    if (std::erase(_trashModels, &piece) == 0)
        return;
    {
        RecordTransaction transaction(ETransactionName::TrashClean, /*isEssential=*/true);
        const int64_t reward = GetTrashReward();
        if (onSuccess)
            onSuccess(reward);
    }
    AnalyticsManager::OnMapEvent("garbage", "normal");
    _trashModelsWaitForRelease.emplace_back(piece);
    _trashArrowTimeCount = 0;
    StartFor(piece, SweepAway(piece));
}

int64_t SimInteractablePropManager::GetTrashReward()
{
    // With a base of 2, a float of 0.5 and a day's income of 10000, the percentage lies between
    // 1.5 and 2.5 and the reward between 150 and 250. A negative result pays 0.
    const float percent = Config().TrashRewardBase + RandomIn({-Config().TrashRewardFloat, Config().TrashRewardFloat});
    const auto dayIncome = static_cast<float>(SimManager::Instance().DayTotalIncome());
    const int64_t amount = std::max<int64_t>(0, Floor<int64_t>(percent * dayIncome / 100));
    // Sends no message, because PlayClean sends it when the coins leap.
    App::Instance().AccountManager().AddCurrency(GameCurrencyType::Cash, amount, /*isSendMessage=*/false);
    AnalyticsManager::OnCashGet("trash_rewards", amount);
    return amount;
}

Task<> SimInteractablePropManager::SweepAway(TrashObject& piece)
{
    co_await piece.PlayClean();
    _levelContent->ReturnTransform(piece.RefTransform());
    // Taken off the list before its release, so that OnLevelLeave can't release it a second time.
    // Release comes last because it ends this very task.
    std::erase(_trashModelsWaitForRelease, &piece);
    piece.Release();
}

} // namespace AppLogic
