/*
 * Draws the progress of a service and the delay that can interrupt it. The service feeds in both
 * progress values and reads back `NeedAccelerate` and `IsPostpone`; the buttons only change the
 * bubble's own state. A postponed bubble also stands in a list that the bubbles share, whose size
 * is sent to the main page. A tap, the end of the delay, closing and disabling all leave that list
 * through `LeavePostponeList`.
 */
#include "crowd/bubbles/CrowdInteractionBubble.h"

#include "app/analytics/AnalyticsManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/messages/MessageSystem.h"
#include "platform/core/RunState.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/UiTweens.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "ui/messages/MainPageTipsEvent.h"

namespace AppLogic {

static std::vector<Ref<CrowdInteractionBubble>>& Postponed()
{
    return RunState<std::vector<Ref<CrowdInteractionBubble>>>();
}

static void SendPostponedCount()
{
    MessageSystem::Send(MainPageTipsEvent{MainPageTipType::InteractionDelay, static_cast<int>(Postponed().size())});
}

const std::vector<Ref<CrowdInteractionBubble>>& CrowdInteractionBubble::PostponeList()
{
    return Postponed();
}

void CrowdInteractionBubble::CleanPostponeList()
{
    Postponed().clear();
}

void CrowdInteractionBubble::Created()
{
    WorldUIElement::Created();
    OnClickWithSound(*ButtonPostpone, AudioClipName::BubbleClick, [this] { OnBtnPostponeClick(); });
    OnClickWithSound(*AccelerateButton, AudioClipName::BubbleClick, [this] { OnAccelerateButtonClick(); });
}

void CrowdInteractionBubble::OnAccelerateButtonClick()
{
    NeedAccelerate = true;
}

void CrowdInteractionBubble::Disabled()
{
    WorldUIElement::Disabled();
    LeavePostponeList();
}

void CrowdInteractionBubble::UpdatePosition()
{
    WorldUIElement::UpdatePosition();
    Object().SetLocalScale(Vec3(ScaleInCloseUps()));
}

void CrowdInteractionBubble::OnOpenBefore()
{
    // A tap left over from an earlier use mustn't hurry the next service.
    NeedAccelerate = false;
    ProgressImage->SetFillAmount(0);
    ResetPostponeLook();
    TransPostponeRoot->SetActive(false);
}

void CrowdInteractionBubble::ResetPostponeLook()
{
    // An exit still running would go on shrinking or fading the root and hide it at its end, so it
    // is stopped before the look is restored.
    _postponeExit.Stop();
    TransPostponeRoot->SetLocalScale(Vec3(1));
    PostponeCanvasGroup->Alpha = 1;
    ObjSleep->SetActive(true);
    ObjWakeUp->SetActive(false);
    ImgPostponeProgress->SetFillAmount(0);
}

void CrowdInteractionBubble::SetProgress(float progress, bool isQuickPassActive)
{
    ProgressImage->SetFillAmount(progress);
    if (std::exchange(_isQuickPassActive, isQuickPassActive) != isQuickPassActive)
        ProgressImage->SetSprite((isQuickPassActive ? ProgressImageQuickPass : ProgressImageNormal).Get());
}

void CrowdInteractionBubble::EnterPostpone()
{
    // A second call would otherwise add the bubble to the list twice.
    if (std::exchange(_isPostpone, true))
        return;
    ResetPostponeLook();
    TransPostponeRoot->SetActive(true);
    Postponed().emplace_back(this);
    SendPostponedCount();
}

void CrowdInteractionBubble::SetPostponeProcess(float progress)
{
    ImgPostponeProgress->SetFillAmount(progress);
    if (progress >= 1 && _isPostpone)
        ExitPostpone();
}

void CrowdInteractionBubble::ExitPostpone()
{
    _postponeExit = Fade(*PostponeCanvasGroup, 1, 0, {.Seconds = 0.5f, .Easing = Ease::Linear});
    _postponeExit.OnEnd([this] { TransPostponeRoot->SetActive(false); });
    // The delay is over at once, while the fade still runs for half a second.
    LeavePostponeList();
    AnalyticsManager::OnMapEvent("failure", "auto");
}

void CrowdInteractionBubble::OnBtnPostponeClick()
{
    // The button can still be there while the exit plays; further taps mustn't count again.
    if (!_isPostpone)
        return;

    ObjSleep->SetActive(false);
    ObjWakeUp->SetActive(true);
    _postponeExit = Scale(*TransPostponeRoot, 0.f, {.Seconds = 0.75f, .Easing = Ease::InBack});
    _postponeExit.OnEnd([this] { TransPostponeRoot->SetActive(false); });
    LeavePostponeList();
    AnalyticsManager::OnMapEvent("failure", "normal");
}

void CrowdInteractionBubble::LeavePostponeList()
{
    if (!std::exchange(_isPostpone, false))
        return;
    // Empty entries go too. After `CleanPostponeList` there may be nothing left to remove, and
    // then no message is sent.
    if (std::erase_if(Postponed(), [this](const auto& bubble) { return !bubble || bubble == this; }) > 0)
        SendPostponedCount();
}

} // namespace AppLogic
