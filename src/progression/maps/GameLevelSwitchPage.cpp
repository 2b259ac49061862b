#include "progression/maps/GameLevelSwitchPage.h"

#include "app/App.h"
#include "app/states/AppStateMachine.h"
#include "config/TableManager.h"
#include "framework/audio/AudioManager.h"
#include "framework/localization/UiUtility.h"
#include "platform/host/Host.h"
#include "platform/scene/Pools.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/Sprite.h"
#include "platform/ui/text/Label.h"
#include "progression/quests/ChapterTaskManager.h"

namespace AppLogic {

void GameLevelCell::Created()
{
    Component::Created();
    _btnGo->OnClick([this] {
        AudioManager::PlaySound(AudioClipName::ClickUI);
        App::Instance().GameLevelManager().GoTo(_model.Id());
    });
    _btnClaim->OnClick([this] {
        AudioManager::PlaySound(AudioClipName::ClickUI);
        App::Instance().GameLevelManager().ClaimReward(*_model.Info);
        Show(_model);
    });
}

void GameLevelCell::Show(GameLevelModel model)
{
    _model = model;
    const GameLevelManager& maps = App::Instance().GameLevelManager();
    const GameLevelMapData* map = model.Info;
    _image->SetSprite(AssetLink<Sprite>(maps.IsUnlocked(model.Id()) ? map->ImagePath : "pictures/icons/lock").Get());
    _name->SetText(UiUtility::GetText(map ? map->NameIDT : "MapList_More"));
    _status->SetText(Status());
    _btnGo->Object().SetActive(maps.CanGoTo(model.Id()));
    _btnClaim->Object().SetActive(map && maps.CanClaimReward(*map));
}

std::string GameLevelCell::Status() const
{
    const App& app = App::Instance();
    const GameLevelMapData* map = _model.Info;
    if (!map)
        return UiUtility::GetText("MapList_Soon");
    if (!app.GameLevelManager().IsUnlocked(map->Id))
        return UiUtility::GetText(
            "MapList_Needs", std::to_string(map->UnlockRequireGrade), std::to_string(map->UnlockRequireAircraftCount));
    if (!TableManager::Tables().TbChaptersData.GetOrDefault(map->Id) || app.GameLevelManager().IsRewardClaimed(map->Id))
        return UiUtility::GetText(map->DescIDT);
    return UiUtility::GetText("MapList_Chapters",
        std::to_string(app.ChapterTaskManager().FinishedChapterCount(map->Id)),
        std::to_string(map->RewardRequireTaskChapterCount));
}

void GameLevelSwitchPage::Created()
{
    UIPage::Created();
    for (const Link<Button>& button : {BtnClose, BtnBgClose})
        button->OnClick([this] { OnMobileNativeBackEvent(); });
}

void GameLevelSwitchPage::OnOpenBefore()
{
    UIPage::OnOpenBefore();
    GameLevelManager& maps = App::Instance().GameLevelManager();
    for (size_t i = 0; i < maps.Models().size(); ++i) {
        if (i == _cells.size())
            _cells.emplace_back(Host::Current().Pools().Take(*_cellTemplate, Body.Get()).Get<GameLevelCell>());
        _cells[i]->Show(maps.Models()[i]);
    }
    maps.MarkViewed();
}

bool GameLevelSwitchPage::OnMobileNativeBackEvent()
{
    AppStateMachine::Instance().RevertToPreviousState();
    return false;
}

} // namespace AppLogic
