#include "platform/ui/controls/RecentTaps.h"

#include "platform/host/Clock.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/UiSystem.h"
#include "platform/ui/controls/Control.h"

#include <algorithm>
#include <limits>

namespace Platform {

namespace {

constexpr float SecondsOfPause = 0.6f;
constexpr float SecondsToRemember = 5; // looking costs time in every frame
constexpr float SecondsToKnowAPrice = 10; // after paying it

// How long a price has to be in view before a tap can be meant for it
constexpr float SecondsToNotice = 0.7f; // near the taps
constexpr float SecondsToRecognise = 0.3f; // near them, too, when the player knows it and has moved the finger to it
constexpr float SecondsToReact = 0.2f; // elsewhere, where only another thumb is quicker

const SceneObject* ObjectAt(Vec2 pixel)
{
    return UiSystem::Get().ObjectAt(pixel);
}

} // namespace

void RecentTaps::Watch()
{
    const float seconds = std::min(FrameTime().Unscaled, 0.1f); // a tap may have come early in a long frame
    _secondsSincePaid += seconds;
    for (Tap& tap : _taps)
        tap.SecondsAgo += seconds;
    std::erase_if(_taps, [](const Tap& tap) { return tap.SecondsAgo > SecondsToRemember; });
    if (_taps.empty())
        return;

    _secondsInView += seconds;
    if (const SceneObject* there = ObjectAt(_taps.back().Place); _there != there) {
        if (_paid == there && _there.Object && _there.Object->IsActive())
            _paid = nullptr; // that tap has opened it, perhaps with another offer
        _there = Look(there);
        _secondsInView = 0;
    }
}

void RecentTaps::Add(Vec2 pixel, bool isHeard)
{
    _secondsInView = SecondsInView();
    if (!_taps.empty() && _taps.back().SecondsAgo > SecondsOfPause)
        _taps.clear();
    _there = Look(ObjectAt(pixel));
    if (_there.IsMap)
        _paid = nullptr; // a tap on the map may bring it up with another offer
    const SceneObject* behind = UiSystem::Get().ObjectAt(pixel, /*looksThroughSilentPages=*/true);
    const bool isOnSilentPage = _there != behind;
    const bool isOnKnownPrice = behind && IsKnown(*behind);
    _taps.push_back({pixel, isHeard || isOnSilentPage || isOnKnownPrice ? Look(behind) : Sight()});
}

void RecentTaps::Pay(const SceneObject& price)
{
    _paid = &price;
    _secondsSincePaid = 0;
}

bool RecentTaps::GoOnAt(Vec2 pixel) const
{
    return !_taps.empty() && _taps.back().SecondsAgo <= SecondsOfPause
        && MeanAnotherAt(pixel, Control::LeastTouchSize, SecondsInView());
}

bool RecentTaps::ComeTooSoonAt(Vec2 pixel, float secondsToNotice) const
{
    return SecondsInView() < secondsToNotice && MeanAnotherAt(pixel, 2 * Control::LeastTouchSize, 0);
}

bool RecentTaps::ComeTooSoonToPay(const SceneObject& price, Vec2 pixel) const
{
    if (IsKnown(price))
        return ComeTooSoonAt(pixel, GoOnAt(pixel) ? SecondsToNotice : SecondsToRecognise);
    return GoOnAt(pixel) || ComeTooSoonAt(pixel, SecondsToNotice) || SecondsInView() < SecondsToReact;
}

bool RecentTaps::IsKnown(const SceneObject& price) const
{
    return _paid == &price && _secondsSincePaid < SecondsToKnowAPrice;
}

bool RecentTaps::MeanAnotherAt(Vec2 pixel, float reach, float leastSecondsAgo) const
{
    const SceneObject* there = ObjectAt(pixel);
    return std::ranges::any_of(_taps, [&](const Tap& tap) {
        return tap.Meant != there && tap.SecondsAgo >= leastSecondsAgo
            && glm::distance(tap.Place, pixel) < reach * Canvas::ScreenScale();
    });
}

float RecentTaps::SecondsInView() const
{
    if (_taps.empty())
        return std::numeric_limits<float>::infinity();
    return _there == ObjectAt(_taps.back().Place) ? _secondsInView : 0;
}

} // namespace Platform
