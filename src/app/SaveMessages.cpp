#include "app/SaveMessages.h"

#include "app/App.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/RunState.h"
#include "platform/host/Host.h"
#include "platform/host/Preferences.h"
#include "platform/tasks/Running.h"
#include "platform/tasks/Waits.h"
#include "progression/guides/TutorialManager.h"
#include "records/RecordManager.h"
#include "ui/pages/UIManager.h"
#include "ui/widgets/CommonPopPage.h"

namespace AppLogic {

namespace {

struct SaveMessagesState {
    bool IsCloudSaveInstalled = false;
    Running<> Offer;
};

constexpr const char* UnusableSaveKey = "SaveUnusable"; // set until the player has confirmed the notice

/// Waits for the map and for the end of a guide, and takes the place of no other notice.
Task<> TellOnTheMap(std::string textId, std::function<void()> onConfirm = {})
{
    co_await Until([] {
        const App& app = App::Instance();
        return app.InitCompleted() && !TutorialManager::IsGuideRunning()
            && !app.UIManager().IsPageOpen(UIPageId::CommonPopPage);
    });
    SaveMessages::Tell(UiUtility::GetText(textId), std::move(onConfirm));
}

/// A notice is read first: it may say why this device's game is so small.
Task<> OfferOnceSavingIsAllowed()
{
    co_await Until([] {
        return !Host::Current().Preferences().Has(UnusableSaveKey)
            && !App::Instance().UIManager().IsPageOpen(UIPageId::CommonPopPage) && RecordManager::IsAllowSave();
    });
    App::Instance().UIManager().OpenPage(UIPageId::CloudSaveChoosePage);
}

} // namespace

void SaveMessages::Tell(std::string_view text, std::function<void()> onConfirm)
{
    if (RunState<SaveMessagesState>().IsCloudSaveInstalled) // the notice that quits must stay
        return;
    auto& page = App::Instance().UIManager().OpenPage(UIPageId::CommonPopPage).As<CommonPopPage>();
    page.SetData(text, UiUtility::GetText("General_Confirm"), std::move(onConfirm));
}

void SaveMessages::ShowNotice(SaveNotice notice, std::string_view message)
{
    switch (notice) {
    case SaveNotice::CloudSaveError:
        return Tell("Cloud Save Error");
    case SaveNotice::UploadSuccess:
        return Tell(UiUtility::GetText("Upload_Success"));
    case SaveNotice::UploadFailed:
        return Tell(UiUtility::GetText("Upload_Failed", message));
    case SaveNotice::WriteFailed:
        Start(TellOnTheMap("Save_Failed"));
        return;
    case SaveNotice::NoUsableSave:
        Host::Current().Preferences().SetInt(UnusableSaveKey, 1);
        return;
    }
}

void SaveMessages::TellOfUnusableSave()
{
    if (Host::Current().Preferences().Has(UnusableSaveKey))
        Start(TellOnTheMap("Save_Unusable", [] { Host::Current().Preferences().Remove(UnusableSaveKey); }));
}

void SaveMessages::OfferCloudSave()
{
    if (Running<>& offer = RunState<SaveMessagesState>().Offer; !offer.IsRunning())
        offer = Start(OfferOnceSavingIsAllowed());
}

void SaveMessages::ShowCloudSaveTaken(bool isInstalled)
{
    if (!isInstalled)
        return Tell(UiUtility::GetText("Archive_Failed"));

    Tell(UiUtility::GetText("Archive_Success"), [] { Host::Current().RequestQuit(); });
    RunState<SaveMessagesState>().IsCloudSaveInstalled = true;
}

} // namespace AppLogic
