#include "liveops/rank/PlayerInfoPage.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/utility/FormatUtility.h"
#include "config/rows/Chapters.h"
#include "fleet/AircraftManager.h"
#include "framework/audio/ClickSound.h"
#include "platform/core/Text.h"
#include "progression/quests/ChapterTaskManager.h"
#include "sim/SimEvents.h"
#include "sim/SimManager.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

void PlayerInfoPage::Created()
{
    StatePage::Created();
    OnClickWithSound(
        *btnReName, AudioClipName::CloseUI, [] { UIManager::Instance().OpenPage(UIPageId::ChangeNamePop); });
}

void PlayerInfoPage::OnOpenBefore()
{
    StatePage::OnOpenBefore();
    RefreshPanel();
    _subscriptions.Add<PlayerNameChangeEvent>([this] { RefreshPanel(); });
}

void PlayerInfoPage::OnCloseBefore()
{
    StatePage::OnCloseBefore();
    _subscriptions.Clear();
}

void PlayerInfoPage::RefreshPanel()
{
    const App& app = App::Instance();
    SimManager& sim = app.SimManager();
    const AircraftManager& fleet = app.AircraftManager();
    const auto* chapter = app.ChapterTaskManager().CurrChapterModel();
    PlayerName->SetText(sim.GetPlayerName());
    Score->SetText(std::to_string(app.AccountManager().GlobalRating()));
    CurrentMapNum->SetText(std::to_string(sim.TargetLevelId()));
    LumorasNum->SetText(Fill("{0}/{1}", fleet.UnlockedAircraftCount(), fleet.TotalAircraftCount()));
    ChapterNum->SetText(chapter ? chapter->Info->ChapterShowNum : "-");
    StageIncomeNum->SetText(FormatUtility::FormatMoney(sim.DayAircraftIncome()));
}

} // namespace AppLogic
