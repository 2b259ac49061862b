#include "liveops/lostfound/LostFoundBubble.h"

#include "app/App.h"
#include "app/states/FeaturePageStates.h"
#include "app/utility/FormatUtility.h"
#include "framework/assets/GameAssetHelper.h"
#include "framework/audio/AudioManager.h"
#include "liveops/lostfound/LostFoundConfig.h"
#include "liveops/lostfound/LostFoundManager.h"
#include "platform/host/Clock.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

void LostFoundBubble::Created()
{
    WorldUIElement::Created();
    _btnOpenLostFoundPage->OnClick([] {
        if (!App::Instance().LostFoundManager().SetWaitingForPlayerAccept())
            return;
        LostFoundPageState::TryGoTo(/*pushToStack=*/true);
        AudioManager::PlaySound(AudioClipName::ClickUI);
    });
}

void LostFoundBubble::RefreshData()
{
    const LostFoundManager& lostFound = App::Instance().LostFoundManager();
    _transNotStartRoot->SetActive(lostFound.CurrentState() == LostFoundSystemState::WaitingForPlayerClick);
    _transFindingRoot->SetActive(lostFound.CurrentState() == LostFoundSystemState::TaskInProgress);
    if (const LostFoundLostItemData* item = lostFound.CurrentLostItemData())
        _imgItemIcon->SetSprite(GameAssetHelper::FindAsset<Sprite>(item->IconPath));
    ShowTimeLeft();
}

void LostFoundBubble::Update()
{
    WorldUIElement::Update();
    _refreshTimer += FrameTime().Unscaled;
    if (_refreshTimer >= 1)
        ShowTimeLeft();
}

void LostFoundBubble::ShowTimeLeft()
{
    _refreshTimer = 0;
    const LostFoundManager& lostFound = App::Instance().LostFoundManager();
    if (lostFound.CurrentState() != LostFoundSystemState::TaskInProgress)
        return;
    const auto duration = static_cast<float>(LostFoundConfig::Instance().TaskDuration);
    _filledImageProcess->SetFillAmount(lostFound.RemainingTaskTime() / duration);
    _textTimeleft->SetText(FormatUtility::FormatTime(lostFound.RemainingTaskTime()));
}

} // namespace AppLogic
