/*
 * Shows a speaker's line or emoji for a while, after an optional delay, and keeps it clear of the
 * buttons nearby. `SetData` looks the line up for a container, `SetDataDirect` takes it as given;
 * both start `Display`, which times opening and closing in unscaled seconds. `UpdatePosition`
 * tries the body upright and leaning to either side, prefers the place that needs the least lift,
 * and glides there while the tail stays on the speaker.
 */
#include "crowd/bubbles/SimActorLinesBubble.h"

#include "config/rows/Crowd.h"
#include "crowd/CrowdManager.h"
#include "crowd/SimActorLines.h"
#include "framework/localization/UiUtility.h"
#include "platform/graphics/Camera.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/widgets/SimpleAnimation.h"

#include <algorithm>

namespace AppLogic {
namespace {

constexpr float PaperBesideTail = 56; // at least, in units of the canvas from the tail's tip
constexpr float SideButtons = 0.12f; // of the screen's width: the main page's, on either side
constexpr float UnitsASecond = 500; // as it makes way for a button that appears

/// The buttons that hurry a service, and the cargo of flights.
bool IsToBePressed(const SceneObject& bubble)
{
    const auto* element = bubble.Get<WorldUIElement>();
    return element
        && (element->ID() == WorldUIId::CrowdInteractionBubble || element->ID() == WorldUIId::OrderResourceBubble);
}

} // namespace

void SimActorLinesBubble::SetData(int actorLineContainerId, int actorLineGrpId, float displayDuration, float delay)
{
    if (const SimActorLinesInfo* line = SimActorLines::GetSimActorLines(actorLineGrpId))
        ShowLine(line->LinesIDT, line->EmojiType, /*isOnlyEmoji=*/line->LinesIDT.empty());
    // This runs even when the group has no line, so the container is still disposed of when the
    // time is up.
    StartFor(*this, Display(actorLineContainerId, displayDuration, delay));
}

void SimActorLinesBubble::SetDataDirect(
    std::string_view contentIdtStr, SimActorLinesEmojiType emojiType, float displayDuration, float delay)
{
    ShowLine(contentIdtStr, emojiType, /*isOnlyEmoji=*/false);
    StartFor(*this, Display(std::nullopt, displayDuration, delay));
}

void SimActorLinesBubble::ShowLine(std::string_view idt, SimActorLinesEmojiType emojiType, bool isOnlyEmoji)
{
    mainLayer->SetActive(!isOnlyEmoji);
    onlyEmojiLayer->SetActive(isOnlyEmoji);
    (isOnlyEmoji ? imgOnlyEmoji : imgEmoji)->SetSprite(SimActorLines::GetSimActorLinesEmojiSprite(emojiType));
    if (!isOnlyEmoji)
        textLines->SetText(UiUtility::GetText(idt));
}

Task<> SimActorLinesBubble::Display(std::optional<int> containerId, float displayDuration, float delay)
{
    // Without a former place the body is put straight into position instead of gliding from where
    // it last was.
    _place.reset();
    _isWaiting = delay > 0;
    // Its size counts from the first frame on.
    RebuildNow(*Body);
    UpdatePosition();
    if (_isWaiting)
        co_await UnscaledSeconds(delay);
    _isWaiting = false;
    Object().Get<SimpleAnimation>()->Play(OpenAnimName);

    co_await UnscaledSeconds(displayDuration);
    if (containerId)
        CrowdManager::Instance().Lines().DisposeSimActorLinesBubble(*containerId);
    else
        CloseSelf();
}

void SimActorLinesBubble::UpdatePosition()
{
    WorldUIElement::UpdatePosition();
    Object().SetLocalScale(Vec3(_isWaiting ? 0 : ScaleInCloseUps()));
    const Camera* camera = Camera::Main();
    if (!camera || _isWaiting || Host::Current().Options().Kind == HostKind::Headless)
        return;

    const auto screen = Vec2(camera->PixelWidth(), camera->PixelHeight());
    // At 1080 pixels and an orthographic size of 5 a world unit is 108 pixels; a scale of 0.01
    // makes that 1.08 for a canvas unit.
    const float pixelsPerUnit = screen.y / (2 * camera->Lens.OrthographicSize) * Object().Scale().x;
    const Vec2 size = Body->Size() * pixelsPerUnit;
    const Vec2 corner = Vec2(camera->WorldToScreen(Object().Position())) - Vec2(size.x / 2, 0);

    FindButtons();
    const float reach = std::max(0.0f, size.x / 2 - PaperBesideTail * pixelsPerUnit);
    // Gives the shift in pixels, kept between the side margins but never beyond `reach`. On a
    // screen 1000 wide, a body of 300 whose corner is at 640 has a `right` of 880 - 300 - 640 =
    // -60 and moves 60 to the left; with a reach of 50 it stops at 50.
    const auto asideFor = [&](float lean) {
        const float left = screen.x * SideButtons - corner.x, right = screen.x * (1 - SideButtons) - size.x - corner.x;
        const float inView = std::max(std::min(lean * reach, right), left);
        return std::clamp(inView, -reach, reach); // it leaves the screen together with the speaker
    };
    const auto liftFor = [&](float lean) {
        const Vec2 leaning = corner + Vec2(asideFor(lean), 0);
        return LiftAboveButtons({leaning, leaning + size});
    };
    // Any lean but the present one costs a body height more. At a height of 80, a present lift of
    // 60 is kept against a lift of 0 elsewhere, while one of 100 isn't.
    _lean = std::ranges::min({0.0f, -1.0f, 1.0f}, {}, [&](float lean) {
        return liftFor(lean) + (lean == _lean ? 0 : size.y); // it doesn't turn round for little
    });

    const Vec3 place = Vec3(asideFor(_lean), liftFor(_lean), 0) / pixelsPerUnit;
    _place = _place ? MoveTowards(*_place, place, UnitsASecond * FrameTime().Unscaled) : place;
    Body->SetPosition(Vec2(*_place));
    tail->SetX(-_place->x);
}

void SimActorLinesBubble::FindButtons()
{
    _buttons.clear();
    for (const SceneObject* bubble : Object().Parent()->Children())
        if (bubble->OwnActive() && IsToBePressed(*bubble))
            _buttons.push_back(bubble->Child("Body")->Get<UiRect>()->ScreenRect());
}

float SimActorLinesBubble::LiftAboveButtons(Rect speech) const
{
    const float start = speech.Min.y;
    const auto isRaisedAbove = [&](const Rect& button) {
        if (speech.Min.x >= button.Max.x || button.Min.x >= speech.Max.x || speech.Min.y >= button.Max.y
            || button.Min.y >= speech.Max.y)
            return false;
        speech = {{speech.Min.x, button.Max.y}, {speech.Max.x, button.Max.y + speech.Size().y}};
        return true;
    };
    // Being raised over one button can bring the speech onto another, so they are tried again
    // until none overlaps. Speech from 100 to 180 over buttons at 90 to 130 and 200 to 240 goes to
    // 130, then 240: a lift of 140. Touching edges don't count as overlap, which lets the loop
    // end.
    while (std::ranges::any_of(_buttons, isRaisedAbove)) { }
    return speech.Min.y - start;
}

void SimActorLinesBubble::OnCloseBefore()
{
    StopAll(*this); // its container may be speaking through another bubble by the time this one's wait is over
}

} // namespace AppLogic
