/*
 * Opens either legal text on request, and on agreement records the consent through App before
 * closing itself.
 */
#include "app/pages/settings/PrivacyPopupPage.h"

#include "app/App.h"
#include "app/sdk/ISdkAppHandler.h"
#include "framework/localization/UiUtility.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

void PrivacyPopupPage::Created()
{
    UIPage::Created();
    BtnPriveacyPolicy->OnClick(&ISdkAppHandler::ShowPrivacyPolicy);
    BtnTos->OnClick(&ISdkAppHandler::ShowUserProtocol);
    BtnAgree->OnClick([this] {
        App::AgreePrivacyByUser();
        CloseSelf();
    });
}

void PrivacyPopupPage::Started()
{
    // The names of both documents are localized first and then passed as arguments to the
    // sentence, terms before policy.
    TextContent->SetText(UiUtility::GetText("Privacy_Policy_Accepted", UiUtility::GetText("SettingPage__Button_Tos"),
        UiUtility::GetText("SettingPage__Button_PrivacyPolicy")));
}

} // namespace AppLogic
