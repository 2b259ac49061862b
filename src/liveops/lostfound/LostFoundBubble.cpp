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
        App::Instance().LostFoundManager().SetWaitingForPlayerAccept();
        LostFoundPageState::TryGoTo(/*pushToStack=*/true);
        AudioManager::PlaySound(AudioClipName::ClickUI);
    });
}

void LostFoundBubble::RefreshData()
{
    const LostFoundManager& lostFound = App::Instance().LostFoundManager();
    _transNotStartRoot->SetActive(lostFound.CurrentState() == LostFoundSystemState::WaitingForPlayerClick);
    _transFindingRoot->SetActive(lostFound.CurrentState() == LostFoundSystemState::TaskInProgress);
    if (const std::string_view icon = lostFound.LostItemIconPath(); !icon.empty())
        _imgItemIcon->SetSprite(GameAssetHelper::FindAsset<Sprite>(icon));
}

void LostFoundBubble::Update()
{
    WorldUIElement::Update();
    _refreshTimer += FrameTime().Unscaled;
    if (_refreshTimer < 1)
        return;
    _refreshTimer = 0;

    const LostFoundManager& lostFound = App::Instance().LostFoundManager();
    if (lostFound.CurrentState() != LostFoundSystemState::TaskInProgress)
        return;
    _filledImageProcess->SetFillAmount(lostFound.RemainingTaskTime() / LostFoundConfig::Instance().TaskDuration);
    _textTimeleft->SetText(FormatUtility::FormatTime(lostFound.RemainingTaskTime()));
}

} // namespace AppLogic
