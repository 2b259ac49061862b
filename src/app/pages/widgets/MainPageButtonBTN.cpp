/*
 * Forwards taps on a dock entry to the action the page has set, if there is one, and switches its
 * ground and name colour between rest and selection.
 */
#include "app/pages/widgets/MainPageButtonBTN.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

static constexpr Colour SelectedName{251 / 255.0f, 246 / 255.0f, 59 / 255.0f};
static constexpr Colour ComingSoonName{68 / 255.0f, 141 / 255.0f, 204 / 255.0f};
static constexpr Colour PlainName{93 / 255.0f, 205 / 255.0f, 253 / 255.0f};

void MainPageButtonBTN::Created()
{
    Component::Created();
    _button->OnClick([this] {
        if (_buttonPressedAction)
            _buttonPressedAction();
    });
}

void MainPageButtonBTN::SetSelectState(bool isSelected)
{
    _vudaImage->SetActive(!isSelected);
    _selectedImage->SetActive(isSelected);
    // Selection wins over the coming-soon colour, so such an entry also lights up when pressed.
    _textName->SetColour(isSelected ? SelectedName : IsCommingSoon ? ComingSoonName : PlainName);
}

} // namespace AppLogic
