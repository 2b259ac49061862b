/*
 * Sends both close buttons and the back key down one path: play the leave sounds, then call
 * `Leave`, which derived pages override to change how they go.
 */
#include "ui/pages/NoticePage.h"

#include "app/states/AppStateMachine.h"
#include "framework/audio/AudioManager.h"
#include "platform/ui/controls/Button.h"

namespace AppLogic {

void NoticePage::Created()
{
    UIPage::Created();
    for (const Link<Button>& button : {BtnClose, BtnBgClose})
        button->OnClick([this] { OnMobileNativeBackEvent(); });
}

bool NoticePage::OnMobileNativeBackEvent()
{
    for (const AudioClipName sound : LeaveSounds)
        AudioManager::PlaySound(sound);
    Leave();
    return false;
}

void StatePage::Leave()
{
    // Doesn't close the page itself; that is left to the change of state.
    AppStateMachine::Instance().RevertToPreviousState();
}

} // namespace AppLogic
