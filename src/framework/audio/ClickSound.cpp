/*
 * Makes a button play a sound and then run its handler on each click. The handler must not be
 * empty, since it is called without a check.
 */
#include "framework/audio/ClickSound.h"

#include "framework/audio/AudioManager.h"
#include "platform/ui/controls/Button.h"

namespace Vornet {

void OnClickWithSound(Platform::Button& button, std::function<void()> handler)
{
    OnClickWithSound(button, AudioClipName::ClickUI, std::move(handler));
}

void OnClickWithSound(Platform::Button& button, AudioClipName sound, std::function<void()> handler)
{
    button.OnClick([sound, handler = std::move(handler)] {
        AudioManager::PlaySound(sound);
        handler();
    });
}

} // namespace Vornet
