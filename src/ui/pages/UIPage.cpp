/*
 * Gives pages their sounds and their input group, which is added on first use if the template has
 * none.
 */
#include "ui/pages/UIPage.h"

#include "framework/audio/AudioManager.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiGroup.h"
#include "ui/pages/UIManager.h"

namespace Vornet {

Platform::UiGroup& UIPage::CanvasGroup() const
{
    return Object().GetOrAdd<Platform::UiGroup>();
}

void UIPage::OnOpenBefore()
{
    for (const AudioClipName sound : VFXPlayedWhenOpen)
        AudioManager::PlaySound(sound);
}

void UIPage::OnCloseBefore()
{
    if (IsPlayCloseSound)
        AudioManager::PlaySound(AudioClipName::UIClose);
}

void UIPage::CloseSelf()
{
    // Goes by id, because closing by reference throws while the page is already closing.
    UIManager::Instance().TryClosePage(_id);
}

} // namespace Vornet
