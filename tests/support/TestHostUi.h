#pragma once

#include "platform/core/Math.h"

#include <string>
#include <string_view>

namespace Platform {
class SceneObject;
}

/// The player's finger and eyes on the current host's canvases. Nothing here runs a frame.
/// A path is one name, or several with "/" between them, each anywhere below the one before: "SettingPage/_btnClose".
namespace Ui {

/// The first active object at that path.
Platform::SceneObject* Find(std::string_view path);
/// Throws for a name that neither an object nor the content knows: asking for it could never answer true.
bool IsShown(std::string_view path);

/// Puts a finger on a control and lifts it, by the rules of any other finger.
/// False, and nothing is touched, when it is hidden, covered everywhere or takes no input.
bool Press(std::string_view path);
bool Press(Platform::SceneObject& control);

/// A finger goes down and up on whatever lies there, the map included.
void TapAt(Platform::Vec2 pixel);

/// The text of the first active label at or below the object. Throws when there is none.
std::string TextOf(std::string_view path);

} // namespace Ui
