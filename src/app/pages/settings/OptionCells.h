#pragma once

#include "app/Prelude.h"
#include "framework/localization/LocalizationText.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/Component.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"

#include <array>
#include <functional>
#include <string>

namespace AppLogic {

/// A row of the settings with one button.
class OptionSingleCell final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _btn); }

    void Init(std::function<void()> action);

private:
    Link<Button> _btn;
};

/// A row with a switch. It is authored switched on.
class OptionSwitch2Cell final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _acAnimTurnOn, _acAnimTurnOff, _btnSwitch); }

    void Init(std::function<void(bool isOn)> action);
    void RefreshOptionState(bool isOn);

private:
    Link<TimelinePlayer> _acAnimTurnOn, _acAnimTurnOff;
    Link<Button> _btnSwitch;
    bool _isOn = true;
};

/// A row with three choices, shown by icons or by words.
class OptionSwitch3Cell final : public Component {
public:
    template <class F> void Fields(F& f)
    {
        f("_btn_0", _choices[0]);
        f("_btn_1", _choices[1]);
        f("_btn_2", _choices[2]);
    }

    void Init(bool isImgSwitch, const std::function<void(int index)>& action);
    void RefreshOptionState(int index); // no choice is lit for another index than 0 to 2

private:
    struct Choice {
        Link<Button> Touch;
        Link<SceneObject> Highlight;
        Link<Picture> Icon;
        Link<Label> Text;

        template <class F> void Fields(F& f) { FIELDS(f, Touch, Highlight, Icon, Text); }
    };

    std::array<Choice, 3> _choices;
};

/// One language of the language panel, named in its own words.
class LanguageBtn final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _localNormal, _localSelect, _objHighLight, _btn); }

    void Init(const std::string& language, std::function<void(const std::string& language)> onClick);
    const std::string& Language() const;
    void SetSelectState(bool isSelected);

private:
    Link<LocalizationText> _localNormal, _localSelect;
    Link<SceneObject> _objHighLight;
    Link<Button> _btn;
};

} // namespace AppLogic
