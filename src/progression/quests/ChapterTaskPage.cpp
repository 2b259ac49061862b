/*
 * Fills the quest page from the chapter that `ChapterTaskManager` holds as current, and passes the
 * player's taps back to that manager. The page keeps no copy of the quest state: opening it and
 * each progress event run the same `Refresh`, which rewrites header, route, rewards and cells. A
 * cell remembers the task it last showed, and its buttons act on that one.
 */
#include "progression/quests/ChapterTaskPage.h"

#include "app/App.h"
#include "app/ads/AdEventBtnCtrlBasic.h"
#include "framework/assets/GameAssetHelper.h"
#include "framework/audio/AudioManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Slider.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/Sprite.h"
#include "platform/ui/text/Label.h"
#include "progression/quests/ChapterTaskManager.h"
#include "sim/SimConfig.h"
#include "ui/pieces/CellList.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {
namespace {

ChapterTaskManager& Quests()
{
    return App::Instance().ChapterTaskManager();
}

} // namespace

void ChapterTaskCell::Created()
{
    Component::Created();
    // The handlers are bound once but read `_task` at the tap, so a cell that is shown again with
    // another task needs no new binding. `Show` must have run before a tap: `_task` is null until
    // then.
    OnClickWithSound(*_btnCollect, [this] { Quests().ClaimTask(_task->Id(), &_rewardIcon->Object()); });
    OnClickWithSound(*_btnGo, [this] { _task->Redirect(); });
}

void ChapterTaskCell::Show(const ChapterTaskModelBase& task)
{
    _task = &task;
    _icon->SetSprite(GameAssetHelper::FindAsset<Sprite>(task.IconPath()));
    _description->SetText(task.GetTaskDescription_short());
    _bar->SetValue(ChapterTaskExtension::GetProgress(task));
    _progress->SetText(ChapterTaskExtension::GetProcessDesc(task));
    _rewardIcon->SetSprite(task.Info().Reward.GetCurrencySprite());
    _rewardValue->SetText(task.Info().Reward.FormatValue());

    // Each switch and alpha below is set for both outcomes, because the cell may have shown a task
    // in another phase before.
    const bool isWaiting = task.Phase == ChapterTaskPhase::WaitingComplete;
    const bool isOver = task.Phase == ChapterTaskPhase::Complete;
    _btnGo->Object().SetActive(!task.IsReached());
    _btnCollect->Object().SetActive(isWaiting);
    _claimable->SetActive(isWaiting);
    _check->SetActive(isOver);
    for (const Link<Picture>& picture : {_icon, _rewardIcon})
        picture->SetAlpha(isOver ? 0.4f : 1);
    for (const Link<Label>& label : {_description, _rewardValue})
        label->SetAlpha(isOver ? 0.6f : 1);
}

void ChapterTaskPage::Created()
{
    StatePage::Created();
    _btnFinish->OnClick([this] { OnBtnFinishClick(); });
    _btnExtra->OnBtnClick = [this] {
        AudioManager::PlaySound(AudioClipName::ClickUI);
        Quests().TryClaimExtraReward(_extra->Object());
    };
}

void ChapterTaskPage::Enabled()
{
    StatePage::Enabled();
    Listen<ChapterTaskManager::ChapterTaskProgressUpdateEvent>([this] { Refresh(); });
}

void ChapterTaskPage::OnOpenBefore()
{
    StatePage::OnOpenBefore();
    Refresh();
}

void ChapterTaskPage::Refresh()
{
    const ChapterModel* chapter = Quests().CurrChapterModel();
    // Without a current chapter the page keeps what it showed last; `OnBtnFinishClick` closes it
    // in that case.
    if (!chapter)
        return;

    _chapterNumber->SetText(UiUtility::GetText("Quests_Chapter", chapter->Info->ChapterShowNum));
    _chapterName->SetText(UiUtility::GetText(chapter->Info->IdtName));
    // Only collected tasks move the route on; one that still waits in `WaitingComplete` doesn't
    // count.
    ShowRoute(chapter->CountTasks(ChapterTaskPhase::Complete), static_cast<int>(chapter->Tasks.size()));
    // The same condition enables the finish button below, so the reward looks claimable exactly
    // when the button can be pressed.
    _reward->Show(chapter->Info->Reward, chapter->AreAllTasksComplete() ? RewardState::Claimable : RewardState::Shown);
    _extra->Object().SetActive(Quests().IsExtraRewardOffered());
    _extra->Show(SimConfig::Instance().ExtraReward, UiUtility::GetText("Quests_Extra"), RewardState::Shown);
    _tasks->Show<ChapterTaskCell>(
        chapter->TasksByUrgency(), [](ChapterTaskCell& cell, const ChapterTaskModelBase* task) { cell.Show(*task); });
    _btnFinish->SetInteractable(chapter->AreAllTasksComplete());
}

/// A stop for each task; the route ends at the chapter's reward.
void ChapterTaskPage::ShowRoute(int reachedStops, int stops)
{
    // Four tasks split the route into five parts: stop 1 lies at 0.2, stop 4 at 0.8, and 1.0 is
    // left to the reward. The added part also keeps the divisor above zero for a chapter without
    // tasks.
    const auto shareOf = [=](int stop) { return static_cast<float>(stop) / static_cast<float>(stops + 1); };
    const auto place = [&](UiRect& rect, int stop) { rect.SetAnchors({shareOf(stop), 0.5f}, {shareOf(stop), 0.5f}); };
    const auto showStops = [&](CellList& list, int count) {
        list.SetCount(count);
        // Stop 0 is the start, where the plane stands before any task is complete, so the first
        // mark belongs to stop 1.
        for (int index = 0; index < count; ++index)
            place(list.At<UiRect>(index), index + 1);
    };
    showStops(*_stops, stops);
    // Reached marks lie on the first stops, whichever tasks were completed: only their number
    // matters.
    showStops(*_reachedStops, reachedStops);
    place(*_plane, reachedStops);
    // With 2 of 4 tasks complete, bar and plane both stand at 0.4. With all 4 the bar fills to 1,
    // while the plane stays at the last stop, 0.8.
    _route->SetValue(reachedStops == stops ? 1 : shareOf(reachedStops));
}

void ChapterTaskPage::OnBtnFinishClick()
{
    if (!Quests().ClaimChapter(&_reward->Object()))
        return;
    AudioManager::PlaySound(AudioClipName::CompleteBuilding);
    // The chapter is asked for again because the claim may have changed it; with none left there
    // is nothing to show.
    if (!Quests().CurrChapterModel())
        Leave();
}

} // namespace AppLogic
