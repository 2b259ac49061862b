#include "ui/bubbles/ShortcutBubbles.h"

#include "app/App.h"
#include "app/states/FeaturePageStates.h"
#include "app/states/MainPageState.h"
#include "app/utility/FormatUtility.h"
#include "framework/assets/GameAssetHelper.h"
#include "framework/audio/AudioManager.h"
#include "liveops/LostFoundConfig.h"
#include "liveops/LostFoundManager.h"
#include "orders/EmployeeManager.h"
#include "platform/host/Clock.h"
#include "platform/motion/Sequence.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

void TurntableWheelBubble::Created()
{
    WorldUIElement::Created();
    _btnWheel->OnClick([] {
        AudioManager::PlaySound(AudioClipName::ClickUI);
        MainPageState::Get().OnBtnTurntableClick();
    });
}

void TurntableWheelBubble::SetBtnShowOrHide(bool isShow)
{
    _btnWheel->Object().SetActive(isShow);
}

void EmployeeActorBubble::Created()
{
    WorldUIElement::Created();
    btnCheck->OnClick([] { App::Instance().EmployeeManager().OpenAndCheckFocusedEmployeeActor(); });
}

void EmployeeActorBubble::Enabled()
{
    WorldUIElement::Enabled();
    rectBubble->SetLocalScale(Vec3(0));
    rectBubble->SetLocalEuler(Vec3(0));
    const Motion nowAndThen{.Seconds = 0.8f, .Rounds = Motion::Endless, .Rest = 1.2f};
    _bubbleSeq = Sequence()
                     .Then(Scale(*rectBubble, 1.f, {.Seconds = 0.33f, .Easing = Ease::OutBack}))
                     .Then(ShakeRotation(*rectBubble, {.Strength = {0, 0, 8}}, nowAndThen));
}

void EmployeeActorBubble::Disabled()
{
    WorldUIElement::Disabled();
    _bubbleSeq.Stop();
}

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
