/*
 * Leads a click on the wheel's bubble, with its sound, to the main page's turntable handler, and
 * switches the button on or off.
 */
#include "liveops/turntable/TurntableWheelBubble.h"

#include "app/states/MainPageState.h"
#include "framework/audio/ClickSound.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"

namespace AppLogic {

void TurntableWheelBubble::Created()
{
    WorldUIElement::Created();
    OnClickWithSound(*_btnWheel, [] { MainPageState::Get().OnBtnTurntableClick(); });
}

void TurntableWheelBubble::SetBtnShowOrHide(bool isShow)
{
    _btnWheel->Object().SetActive(isShow);
}

} // namespace AppLogic
