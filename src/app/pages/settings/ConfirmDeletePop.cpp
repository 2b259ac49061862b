/*
 * Asks for typed confirmation, then wipes the data folder and quits. OnOpenBefore empties the
 * input and fills in the user's id, and each edit runs UpdateStates, which unlocks the OK button
 * only on an exact match. DeleteProfile blocks saving, wipes, and either quits or closes the page
 * with a failure message.
 */
#include "app/pages/settings/ConfirmDeletePop.h"

#include "app/SaveMessages.h"
#include "app/sdk/SdkAppManager.h"
#include "framework/audio/AudioManager.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Log.h"
#include "platform/host/Files.h"
#include "platform/host/Host.h"
#include "platform/ui/GreyEffect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/TextInput.h"
#include "platform/ui/text/Label.h"
#include "records/RecordManager.h"

namespace AppLogic {

namespace {

constexpr std::string_view ConfirmationText = "80716";

/// Tells whether all is gone, and logs what isn't.
bool WipeProfile(Files& files)
{
    Log::Warning("Deleting the profile in " + files.Folder());
    try {
        // The call returns the names of files it could not delete, so an empty list means success.
        // A FileError is caught below and counts as failure too, so the caller has a single bool
        // to handle.
        const std::vector<std::string> stayed = files.WipeDataFolder();
        for (const std::string& name : stayed)
            Log::Error("Couldn't delete " + name);
        return stayed.empty();
    } catch (const FileError& error) {
        Log::Error(std::string("Couldn't delete the profile: ") + error.what());
        return false;
    }
}

} // namespace

void ConfirmDeletePop::Created()
{
    UIPage::Created();
    _btnClose->OnClick([this] { Close(); });
    _btnBgClose->OnClick([this] { Close(); });
    OnClickWithSound(*_btnOk, [this] { DeleteProfile(); });
    _inputField->Changed.Add([this](const std::string&) { UpdateStates(); });
}

void ConfirmDeletePop::OnOpenBefore()
{
    UIPage::OnOpenBefore();
    const UserInfoJsonInfo* user = SdkAppManager::UserInfo();
    _inputField->SetText("");
    _descText->SetText(UiUtility::GetText("Delete_Profile_desc", user ? user->userid : std::string()));
    // Called directly so that the button starts locked on each opening, whether or not setting the
    // text raises Changed.
    UpdateStates();
}

bool ConfirmDeletePop::OnMobileNativeBackEvent()
{
    Close();
    return false;
}

void ConfirmDeletePop::UpdateStates()
{
    const bool isConfirmed = _inputField->Text() == ConfirmationText;
    _btnOk->SetInteractable(isConfirmed);
    _btnOkUIEffect->Factor = isConfirmed ? 0 : 1;
}

void ConfirmDeletePop::Close()
{
    AudioManager::PlaySound(AudioClipName::ClickUI);
    CloseSelf();
}

void ConfirmDeletePop::DeleteProfile()
{
    // Saving has to be blocked before the wipe, or a save made in between could write the profile
    // back into the emptied folder.
    RecordManager::BlockSaving();
    if (WipeProfile(Host::Current().Files()))
        return Host::Current().RequestQuit();

    CloseSelf();
    SaveMessages::Tell(UiUtility::GetText("Delete_Profile_Failed"));
}

} // namespace AppLogic
