/*
 * Fills a list page with one cell per airport, asking the managers afresh for each value shown.
 * Opening the page and each global rating change both run Refresh(), which hands every model to
 * GameLevelCell::Show(). A cell keeps its model, so its button handlers and its redraw after a
 * claim work on the airport it shows at that moment.
 */
#include "progression/maps/GameLevelSwitchPage.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "fleet/AircraftManager.h"
#include "framework/assets/GameAssetHelper.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Text.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Slider.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/Sprite.h"
#include "platform/ui/text/Label.h"
#include "progression/quests/ChapterTaskManager.h"
#include "sim/SimManager.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/Shortage.h"

namespace AppLogic {

void GameLevelNeed::Show(int have, int need)
{
    // Having just enough counts as met: 5 of 5 turns _met on, while 3 of 5 reads "3" and "/5" and
    // marks the first label as short.
    _have->SetText(std::to_string(have));
    MarkShortage(*_have, have < need);
    _need->SetText(Fill("/{0}", need));
    _met->SetActive(have >= need);
}

void GameLevelCell::Created()
{
    Component::Created();
    OnClickWithSound(*_btnGo, [this] { App::Instance().GameLevelManager().GoTo(_model.Id()); });
    OnClickWithSound(*_btnClaim, [this] {
        App::Instance().GameLevelManager().ClaimReward(*_model.Info, _prize.Get());
        // Asks the managers again, so the cell shows the outcome of the claim without waiting for
        // a page refresh.
        Show(_model);
    });
}

void GameLevelCell::Show(GameLevelModel model)
{
    _model = model;
    _airport->SetActive(model.Info != nullptr);
    _placeholder->SetActive(model.Info == nullptr);
    // The entry without a row ends here, because everything below reads the row.
    if (!model.Info)
        return;

    const App& app = App::Instance();
    const GameLevelMapData& map = *model.Info;
    const bool isUnlocked = app.GameLevelManager().IsUnlocked(map.Id);
    const bool isHere = map.Id == app.SimManager().TargetLevelId();
    const bool pays = app.GameLevelManager().CanClaimReward(map);
    _image->SetSprite(GameAssetHelper::FindAsset<Sprite>(map.ImagePath));
    _name->SetText(UiUtility::GetText(map.NameIDT));
    _description->SetText(UiUtility::GetText(map.DescIDT));
    _here->SetActive(isHere);

    _lock->SetActive(!isUnlocked);
    _needs->SetActive(!isUnlocked);
    _stars->Show(app.AccountManager().GlobalRating(), map.UnlockRequireGrade);
    _aircraft->Show(app.AircraftManager().UnlockedAircraftCount(), map.UnlockRequireAircraftCount);
    _chapters->SetActive(isUnlocked);
    ShowChapters(map);

    // At most one of the two buttons shows, and a reward to claim goes first. The airport the
    // player is at has neither unless it pays. A locked one keeps its go button visible, but it
    // can't be pressed.
    _btnClaim->Object().SetActive(pays);
    _btnGo->Object().SetActive(!pays && !isHere);
    _btnGo->SetInteractable(isUnlocked);
}

void GameLevelCell::ShowChapters(const GameLevelMapData& map)
{
    const int finished = App::Instance().ChapterTaskManager().FinishedChapterCount(map.Id);
    _chapterCount->SetText(Fill("{0}/{1}", finished, map.RewardRequireTaskChapterCount));
    // Divided as floats, since 2 / 5 in integers would give 0 instead of 0.4.
    _chapterBar->SetValue(static_cast<float>(finished) / static_cast<float>(map.RewardRequireTaskChapterCount));

    const bool isClaimed = App::Instance().GameLevelManager().IsRewardClaimed(map.Id);
    _prizeIcon->SetSprite(map.LevelReward.GetCurrencySprite());
    _prizeValue->SetText(map.LevelReward.FormatValue());
    _prize->SetActive(!isClaimed);
    _claimed->SetActive(isClaimed);
}

void GameLevelSwitchPage::Enabled()
{
    StatePage::Enabled();
    Listen<GlobalRatingChangeEvent>([this] { Refresh(); }); // a building may be finished meanwhile
}

void GameLevelSwitchPage::OnOpenBefore()
{
    StatePage::OnOpenBefore();
    Refresh();
}

void GameLevelSwitchPage::Refresh()
{
    GameLevelManager& maps = App::Instance().GameLevelManager();
    _airports->Show<GameLevelCell>(maps.Models(), [](GameLevelCell& cell, GameLevelModel model) { cell.Show(model); });
    // Runs on each refresh, not just on opening, so changes that arrive while the page is open are
    // marked as well.
    maps.MarkViewed();
}

} // namespace AppLogic
