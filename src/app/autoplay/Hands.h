#pragma once

#include "app/Prelude.h"
#include "platform/core/Math.h"
#include "platform/tasks/Task.h"

#include <functional>
#include <string_view>

namespace Platform {
class Button;
class SceneObject;
} // namespace Platform

namespace AppLogic {

/// What a scripted player's fingers can do. A tap waits a few seconds for its control to come within reach, and gives
/// false when it doesn't. Paths are those of `Finger::FindAll`.
class Hands {
public:
    /// Tries once a frame, and rests a moment after the tap.
    static Task<bool> Tap(std::function<bool()> tryTap);
    /// Scrolls its list to it, if need be.
    static Task<bool> Press(Ref<Button> button);
    /// The first control of that path that can be reached.
    static Task<bool> Press(std::string_view path);
    /// Brings a bubble into sight, and presses its button of that name.
    static Task<bool> PressOnMap(Ref<SceneObject> bubble, std::string_view button);
    /// Brings the place into sight and taps it, until that has had its effect.
    static Task<bool> TapOnMap(Vec3 place, std::function<bool()> hasWorked);

    /// Presses the controls of that path while there is something to get, and sits through what each shows.
    /// What bears a lock, a check or the mark of a video is left alone.
    static Task<> PressWhile(std::string_view path, std::function<bool()> isDue);

    /// Collects, declines or closes whatever lies over the main page, and waits for guides to end.
    static Task<bool> GoHome();
    /// Nothing lies over the main page, or just a zone's page.
    static bool IsUndisturbed();
};

} // namespace AppLogic
