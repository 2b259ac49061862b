#include "ui/messages/BulletBar.h"

#include "app/utility/FormatUtility.h"
#include "framework/localization/UiUtility.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/messages/GameMessageUIConfig.h"

namespace AppLogic {

void BulletBar::SetTip(int value)
{
    _value = value;
    _flight.reset();
    ShowMessage();
}

void BulletBar::SetAircraftAction(int terminalNumber, int value, std::string aircraftNameIdt)
{
    _value = value;
    _flight = Flight{terminalNumber, std::move(aircraftNameIdt)};
    ShowMessage();
}

void BulletBar::ShowMessage()
{
    const auto& config = GameMessageUIConfig::Instance();
    Tip_MainUi->SetActive(!_flight);
    Aircraft_MainUi->SetActive(_flight.has_value());
    if (_flight) {
        Aircraft_IndexText->SetText(std::to_string(_flight->TerminalNumber));
        Aircraft_DescriptionText->SetText(UiUtility::GetText(_flight->AircraftNameIdt));
        Aircraft_PropertyIcon->SetSprite(config.BulletBar_StagePropertyIcon.FindGameAsset<Sprite>());
        Aircraft_PropertyValueText->SetText(FormatUtility::FormatMoney(_value));
    } else {
        Tip_DescriptionText->SetText(UiUtility::GetText(config.BulletBar_TipIdt));
        Tip_PropertyIcon->SetSprite(config.BulletBar_TipPropertyIcon.FindGameAsset<Sprite>());
        Tip_PropertyValueText->SetText(FormatUtility::FormatMoney(_value));
    }
}

float BulletBar::GetMessageExistTime() const
{
    return GameMessageUIConfig::Instance().BulletBar_MessageExistTime;
}

void BulletBarList::Created()
{
    Component::Created();
    for (const SceneObject* child : Object().Children()) {
        if (BulletBar* bar = child->Get<BulletBar>())
            _bulletBars.emplace_back(bar);
    }
}

} // namespace AppLogic
