/*
 * Keeps one button in step with the quest line. Refresh() runs on enabling and on each progress or
 * language event, and picks between the current chapter's most urgent task, the way to the next
 * unfinished map, or hiding the button.
 */
#include "progression/quests/ChapterTaskEntry.h"

#include "app/App.h"
#include "app/states/FeaturePageStates.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/LocalizationHelper.h"
#include "framework/localization/UiUtility.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Slider.h"
#include "platform/ui/text/Label.h"
#include "progression/maps/GameLevelManager.h"
#include "progression/quests/ChapterTaskManager.h"
#include "sim/SimConfig.h"

namespace AppLogic {

void ChapterTaskEntry::Created()
{
    Component::Created();
    OnClickWithSound(*_btnQuests, [] {
        // Decided at the click, so the target fits the state of that moment.
        const bool hasChapter = App::Instance().ChapterTaskManager().CurrChapterModel() != nullptr;
        FeaturePageState::TryGoTo(
            hasChapter ? AppStateId::ChapterTaskSystemState : AppStateId::GameLevelSwitchState, /*pushToStack=*/true);
    });
}

void ChapterTaskEntry::Enabled()
{
    Listen<ChapterTaskManager::ChapterTaskProgressUpdateEvent, CurrentLanguageChangedEvent>([this] { Refresh(); });
    Refresh();
}

void ChapterTaskEntry::Refresh()
{
    const ChapterModel* chapter = App::Instance().ChapterTaskManager().CurrChapterModel();
    // With the quest system off there is no next map to name, and without a chapter the button
    // disappears.
    const GameLevelMapData* nextMap = SimConfig::Instance().EnableChapterTaskSystem
        ? App::Instance().GameLevelManager().NextUnfinishedMap()
        : nullptr;
    _btnQuests->Object().SetActive(chapter || nextMap);
    if (chapter)
        ShowTaskOf(*chapter);
    else if (nextMap)
        ShowWayTo(*nextMap);
}

void ChapterTaskEntry::ShowWayTo(const GameLevelMapData& map)
{
    _description->SetText(UiUtility::GetText("Quests_NextAirport", UiUtility::GetText(map.NameIDT)));
    _bar->SetValue(1);
    // ShowTaskOf() switches this label on again, so each of the two must set everything the other
    // changes.
    _progress->Object().SetActive(false);
    _dot->SetActive(false);
}

void ChapterTaskEntry::ShowTaskOf(const ChapterModel& chapter)
{
    // Needs a chapter with at least one task. The front task is complete only when all are, so the
    // dot below lights for a task to collect or a finished chapter.
    const ChapterTaskModelBase& task = *chapter.TasksByUrgency().front();
    const bool isChapterOver = chapter.AreAllTasksComplete();
    _description->SetText(isChapterOver ? UiUtility::GetText("Quests_Finish") : task.GetTaskDescription_short());
    _bar->SetValue(ChapterTaskExtension::GetProgress(task));
    _progress->SetText(ChapterTaskExtension::GetProcessDesc(task));
    _progress->Object().SetActive(!isChapterOver);
    _dot->SetActive(task.IsReached());
}

} // namespace AppLogic
