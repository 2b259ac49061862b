#include "ui/widgets/CommonPopPage.h"

#include "framework/audio/AudioManager.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

void CommonPopPage::Created()
{
    UIPage::Created();
    Button1->OnClick([this] { Close1(); });
    Button2->OnClick([this] { Close2(); });
}

void CommonPopPage::SetData(std::string_view desc, std::string_view btn1Text, std::function<void()> action)
{
    SetData(desc, btn1Text, {}, std::move(action), {});
    Button2->Object().SetActive(false);
}

void CommonPopPage::SetData(std::string_view desc, std::string_view btn1Text, std::string_view btn2Text,
    std::function<void()> action1, std::function<void()> action2)
{
    Description->SetText(desc);
    Text1->SetText(btn1Text);
    Text2->SetText(btn2Text);
    _closeAction = std::move(action1);
    _confirmAction = std::move(action2);
    Button2->Object().SetActive(true);
}

void CommonPopPage::CloseWith(std::function<void()>& action)
{
    if (const auto taken = std::exchange(action, {}))
        taken();
    AudioManager::PlaySound(AudioClipName::ClickUI);
    CloseSelf();
}

bool CommonPopPage::OnMobileNativeBackEvent()
{
    Close1();
    return false;
}

} // namespace AppLogic
