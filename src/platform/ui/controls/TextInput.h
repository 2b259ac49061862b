#pragma once

#include "platform/ui/controls/Control.h"

#include <string>
#include <string_view>

namespace Platform {

class Label;

/// One line that the player types while it is selected. It starts empty.
class TextInput final : public Control {
public:
    int Limit = 0; // in UTF-16 units; 0: none
    Link<Label> TypedText;
    OptionalLink<UiRect> Hint; // shown while nothing is typed
    OptionalLink<UiRect> Caret;

    Handlers<const std::string&> Changed;

    const std::string& Text() const { return _text; }
    void SetText(std::string_view text); // without control characters, and cut to the limit

    void Selected() override;
    void Deselected() override;

    template <class F> void Fields(F& f)
    {
        Control::Fields(f);
        FIELDS(f, Limit, TypedText, Hint, Caret);
    }

protected:
    void Enabled() override { Show(); }
    void Update() override;
    void Disabled() override;

private:
    void Show();

    std::string _text;
    bool _isEditing = false;
};

} // namespace Platform
