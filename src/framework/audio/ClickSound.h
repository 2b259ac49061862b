#pragma once

#include "framework/audio/AudioClipName.h"

#include <functional>

namespace Platform {
class Button;
}

namespace Vornet {

/// The click sounds before the handler runs, whatever the handler does.
void OnClickWithSound(Platform::Button& button, std::function<void()> handler);
void OnClickWithSound(Platform::Button& button, AudioClipName sound, std::function<void()> handler);

} // namespace Vornet
