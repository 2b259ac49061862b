#include "progression/quests/ChapterTaskEntry.h"

#include "app/App.h"
#include "app/states/FeaturePageStates.h"
#include "framework/audio/AudioManager.h"
#include "framework/localization/LocalizationHelper.h"
#include "framework/localization/UiUtility.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Slider.h"
#include "platform/ui/text/Label.h"
#include "progression/quests/ChapterTaskManager.h"

namespace AppLogic {

void ChapterTaskEntry::Created()
{
    Component::Created();
    _btnQuests->OnClick([] {
        AudioManager::PlaySound(AudioClipName::ClickUI);
        FeaturePageState::TryGoTo(AppStateId::ChapterTaskSystemState, /*pushToStack=*/true);
    });
}

void ChapterTaskEntry::Enabled()
{
    _subscriptions.Add<ChapterTaskManager::ChapterTaskProgressUpdateEvent, CurrentLanguageChangedEvent>(
        [this] { Refresh(); });
    Refresh();
}

void ChapterTaskEntry::Refresh()
{
    const ChapterModel* chapter = App::Instance().ChapterTaskManager().CurrChapterModel();
    _btnQuests->Object().SetActive(chapter != nullptr);
    if (!chapter)
        return;

    const ChapterTaskModelBase& task = *chapter->TasksByUrgency().front();
    const bool isChapterOver = chapter->AreAllTasksComplete();
    _description->SetText(isChapterOver ? UiUtility::GetText("Quests_Finish") : task.GetTaskDescription_short());
    _bar->SetValue(ChapterTaskExtension::GetProgress(task));
    _progress->SetText(ChapterTaskExtension::GetProcessDesc(task));
    _progress->Object().SetActive(!isChapterOver);
    _dot->SetActive(task.IsReached());
}

} // namespace AppLogic
