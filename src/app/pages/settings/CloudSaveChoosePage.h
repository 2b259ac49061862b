#pragma once

#include "app/Prelude.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// Shows this device's save beside the one in the cloud, and lets the player keep one of them.
class CloudSaveChoosePage final : public UIPage {
public:
    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, _currentSaveBtn, _cloudSaveBtn, _rankTextLocal, _diamondTextLocal, _rankTextCloud, _diamondTextCloud);
    }

    bool OnMobileNativeBackEvent() override { return false; }

protected:
    void Created() override;
    void OnOpenBefore() override;
    void OnOpenAfter() override;

private:
    void OnCurrentSaveBtnPressed();
    void OnCloudSaveBtnPressed();
    Task<> HandOverDeviceSave();

    Link<Button> _currentSaveBtn, _cloudSaveBtn;
    Link<Label> _rankTextLocal, _diamondTextLocal, _rankTextCloud, _diamondTextCloud;
    bool _isWaiting = false; // for the device's save to be written
    bool _isNeedClose = false; // there is nothing to choose
};

} // namespace AppLogic
