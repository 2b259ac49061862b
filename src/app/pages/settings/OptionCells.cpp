/*
 * These cells turn taps into callbacks and show the state they are given. The page hands each cell
 * an action through Init, and sets what is shown through RefreshOptionState or SetSelectState
 * without running that action. The cells read no settings themselves, so the page must refresh
 * them whenever it opens.
 */
#include "app/pages/settings/OptionCells.h"

#include "framework/localization/LocalizationText.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"

#include <utility>

namespace AppLogic {

static constexpr Colour Chosen{1, 1, 1};
static constexpr Colour NotChosen{112 / 255.0f, 138 / 255.0f, 189 / 255.0f};

void OptionSingleCell::Init(std::function<void()> action)
{
    _btn->OnClick(std::move(action));
}

void OptionSwitch2Cell::Init(std::function<void(bool isOn)> action)
{
    _btnSwitch->OnClick([this, action = std::move(action)] {
        // The state flips before the action runs, so the action receives the new value: a tap
        // while on passes false.
        RefreshOptionState(!_isOn);
        action(_isOn);
    });
}

void OptionSwitch2Cell::RefreshOptionState(bool isOn)
{
    // An unchanged state returns here, so refreshing a row that is already right replays no
    // animation. The start value true must match the authored look, or the first refresh would
    // skip a needed change.
    if (std::exchange(_isOn, isOn) == isOn)
        return;
    (isOn ? _acAnimTurnOff : _acAnimTurnOn)->Stop();
    (isOn ? _acAnimTurnOn : _acAnimTurnOff)->Play();
}

void OptionSwitch3Cell::Init(bool isImgSwitch, const std::function<void(int index)>& action)
{
    for (int index = 0; const Choice& choice : _choices) {
        choice.Icon->Object().SetActive(isImgSwitch);
        choice.Text->Object().SetActive(!isImgSwitch);
        choice.Touch->OnClick([this, action, index] {
            action(index);
            RefreshOptionState(index);
        });
        ++index;
    }
}

void OptionSwitch3Cell::RefreshOptionState(int index)
{
    for (int place = 0; const Choice& choice : _choices) {
        const bool isChosen = place++ == index;
        choice.Highlight->SetActive(isChosen);
        choice.Icon->SetColour(isChosen ? Chosen : NotChosen);
        choice.Text->SetColour(isChosen ? Chosen : NotChosen);
    }
}

void LanguageBtn::Init(const std::string& language, std::function<void(const std::string& language)> onClick)
{
    // Both labels are forced to the button's own language, whatever the game's current one is.
    // Language() later reads the code back from _localSelect.
    for (const Link<LocalizationText>& name : {_localNormal, _localSelect}) {
        name->IsForceUseLanguage = true;
        name->ForceUseLanguage = language;
        name->UpdateLocalization();
    }
    SetSelectState(false);
    _btn->OnClick([this, onClick = std::move(onClick)] { onClick(Language()); });
}

const std::string& LanguageBtn::Language() const
{
    return _localSelect->ForceUseLanguage;
}

void LanguageBtn::SetSelectState(bool isSelected)
{
    _objHighLight->SetActive(isSelected);
}

} // namespace AppLogic
