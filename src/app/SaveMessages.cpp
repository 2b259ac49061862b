#include "app/SaveMessages.h"

#include "app/App.h"
#include "framework/localization/UiUtility.h"
#include "platform/host/Host.h"
#include "records/RecordManager.h"
#include "ui/pages/UIManager.h"
#include "ui/widgets/CommonPopPage.h"

namespace AppLogic {

void SaveMessages::Tell(std::string_view text, std::function<void()> onConfirm)
{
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
    }
}

void SaveMessages::OfferCloudSave()
{
    App::Instance().UIManager().OpenPage(UIPageId::CloudSaveChoosePage);
}

void SaveMessages::ShowCloudSaveTaken(bool isInstalled)
{
    if (isInstalled)
        Tell(UiUtility::GetText("Archive_Success"), [] { Host::Current().RequestQuit(); });
    else
        Tell(UiUtility::GetText("Archive_Failed"));
}

} // namespace AppLogic
