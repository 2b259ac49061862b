/*
 * Fills the two toasts and gives their stays from the config. Each toast links itself to
 * `GameMessageManager` when created, which then hands it messages through `SetData`. The data is
 * kept in `_info`, so that `ShowMessage` can write it again when the language changes.
 */
#include "ui/messages/Toasts.h"

#include "framework/localization/UiUtility.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/messages/GameMessageUIConfig.h"

namespace AppLogic {

static std::string TextOf(const std::string& idt, const std::string& literal)
{
    return idt.empty() ? literal : UiUtility::GetText(idt);
}

void HintToast::Created()
{
    GameMessageUi::Created();
    // Comes after the base's `Created`, which fetches the animation that the queue needs to show a
    // message.
    GameMessageManager::SetHintToast(*this);
}

void HintToast::SetData(Info info)
{
    _info = std::move(info);
    ShowMessage();
}

void HintToast::ShowMessage()
{
    // The icon is switched both ways, since the toast is reused and the message before may have
    // had one.
    PropertyIcon->Object().SetActive(!_info.IconPath.empty());
    if (!_info.IconPath.empty())
        PropertyIcon->SetSprite(GameAssetHelper::FindAsset<Sprite>(_info.IconPath));
    DescriptionText->SetText(TextOf(_info.DescriptionIdt, _info.Description));
}

float HintToast::GetMessageExistTime() const
{
    return GameMessageUIConfig::Instance().HintToast_MessageExistTime;
}

void AccomplishedToast::Created()
{
    GameMessageUi::Created();
    GameMessageManager::SetAccomplishedToast(*this);
}

void AccomplishedToast::SetData(Info info, bool isDevZoneUpgradePageShow)
{
    _info = std::move(info);
    ShowMessage();
    // The height is set for each message, so one shown at the other position doesn't leave the
    // toast there.
    thisRect->SetY(isDevZoneUpgradePageShow ? _devZoneUpgradePagedefaultPosY : _defaultPosY);
}

void AccomplishedToast::ShowMessage()
{
    TitleText->SetText(TextOf(_info.TitleIdt, _info.Title));
    DescriptionText->SetText(TextOf(_info.DescriptionIdt, _info.Description));
}

float AccomplishedToast::GetMessageExistTime() const
{
    return GameMessageUIConfig::Instance().AccomplishedToast_ExistTime;
}

} // namespace AppLogic
