/*
 * Shows a count of waiting things and leads the player to the first of them. Counts arrive by
 * event or from the subclass's CheckTip, and both go through Check, which updates the number and
 * icon and plays a change of visibility. A tap asks GetFocusPosition for the place, moves the
 * camera and sets the arrow. Subclasses supply only the type, the arrow's offset and these two
 * answers.
 */
#include "app/pages/widgets/MainPageTips.h"

#include "app/App.h"
#include "crowd/bubbles/CrowdInteractionBubble.h"
#include "framework/assets/GameAssetHelper.h"
#include "framework/audio/ClickSound.h"
#include "orders/employees/EmployeeManager.h"
#include "platform/host/Host.h"
#include "platform/scene/Pools.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/Sprite.h"
#include "platform/ui/text/Label.h"
#include "sim/SimEvents.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "ui/widgets/SimpleAnimation.h"

#include <utility>

namespace AppLogic {

static constexpr float CameraFocusSize = 16.4f;

void MainPageTips::Started()
{
    _animation->SampleAnimationFirstFrame("Show");
    OnClickWithSound(*_mainBtn, [this] { OnMainBtnPressed(); });
    // Enabled can run before this, when the animation has not been put on its first frame. Recheck
    // does nothing until the flag is set, so the first check is made here.
    _isInited = true;
    Recheck();
}

void MainPageTips::Enabled()
{
    Component::Enabled();
    // Asks for the count directly, so a tip that is enabled again needn't wait for the next event
    // to be right.
    Recheck();
    Listen<MainPageTipsEvent>([this](const MainPageTipsEvent& tip) { Check(tip); });
    Listen<EntryLevelPostEvent>([this] { Recheck(); });
}

void MainPageTips::Recheck()
{
    if (_isInited)
        Check(CheckTip());
}

void MainPageTips::Check(const MainPageTipsEvent& tip)
{
    // All tips hear the same event, so each picks out its own type.
    if (tip.Type != TipType)
        return;

    const bool isShow = tip.TipsNumber >= 1;
    if (isShow) {
        _tipNumberText->SetText(std::to_string(tip.TipsNumber));
        // An empty address keeps the icon as it is, and an unchanged one spares the lookup.
        if (!tip.IconAddress.empty() && tip.IconAddress != _currentIconAddress) {
            _currentIconAddress = tip.IconAddress;
            _mainIcon->SetSprite(GameAssetHelper::FindAsset<Sprite>(_currentIconAddress));
        }
    } else {
        HideArrow();
    }
    // Plays only when visibility changes: going from 0 to 2 plays Show, from 2 to 3 just changes
    // the number, and from 3 to 0 plays Hide.
    if (std::exchange(_isShow, isShow) != isShow)
        _animation->Play(isShow ? "Show" : "Hide", {}, WrapMode::Once);
}

void MainPageTips::OnMainBtnPressed()
{
    const std::optional<Vec3> position = GetFocusPosition();
    if (!position)
        return Recheck();

    App::Instance().SimManager().MainCamera->FocusCameraOnPosition(*position, CameraFocusSize);
    ShowArrow(*position);
}

void MainPageTips::ShowArrow(Vec3 position)
{
    if (_arrow) {
        _arrow->SetActive(false); // so that its animation starts anew
        _arrow->SetActive(true);
    } else if (const auto* original = GameAssetHelper::FindAsset<Template>(_arrowPath)) {
        _arrow = Host::Current().Pools().Take(*original);
    }
    // Still empty if the template wasn't found; the camera has moved by then, just without an
    // arrow.
    if (_arrow)
        _arrow->SetPosition(position + ArrowShifting);
}

void MainPageTips::HideArrow()
{
    if (_arrow)
        Host::Current().Pools().GiveBack(*_arrow);
}

ManagerMainPageTip::ManagerMainPageTip()
{
    // Neither TipType nor ArrowShifting is listed in Fields, so each subclass sets its own values
    // in the constructor.
    TipType = MainPageTipType::Managers;
    ArrowShifting.y = 4.8f;
}

MainPageTipsEvent ManagerMainPageTip::CheckTip() const
{
    const EmployeeManager& employees = App::Instance().EmployeeManager();
    return {TipType, employees.WaitingCount(), employees.FirstWaitingIconAddress()};
}

std::optional<Vec3> ManagerMainPageTip::GetFocusPosition() const
{
    return App::Instance().EmployeeManager().FirstWaitingPosition();
}

PostponeMainPageTip::PostponeMainPageTip()
{
    TipType = MainPageTipType::InteractionDelay;
    ArrowShifting.y = 2;
}

MainPageTipsEvent PostponeMainPageTip::CheckTip() const
{
    // No icon address is given, so Check leaves the picture alone.
    return {.Type = TipType, .TipsNumber = static_cast<int>(CrowdInteractionBubble::PostponeList().size())};
}

std::optional<Vec3> PostponeMainPageTip::GetFocusPosition() const
{
    const auto& postponed = CrowdInteractionBubble::PostponeList();
    // An empty list and a first entry that is no longer there both give no position, which makes
    // the tap recheck.
    if (postponed.empty() || !postponed.front())
        return std::nullopt;
    return postponed.front()->Object().Position();
}

} // namespace AppLogic
