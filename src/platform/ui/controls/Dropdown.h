#pragma once

#include "platform/scene/Template.h"
#include "platform/ui/controls/Button.h"

#include <string>
#include <vector>

namespace Platform {

class Label;

/// Shows one of some texts on the button of its object, which unfolds the list of all.
class Dropdown final : public Component {
public:
    Link<Label> Text;
    Link<SceneObject> List; // drawn above the rest of its page
    Link<SceneObject> Options; // in the list, the parent of the rows
    Link<Button> BtnBeside; // in the list, under the rows and over all else
    AssetLink<Template> OptionTemplate; // a button with a label, and a child "Mark" that shows on the chosen one

    Handlers<int> Changed;

    template <class F> void Fields(F& f) { FIELDS(f, Text, List, Options, BtnBeside, OptionTemplate); }

    /// The value stays, as far as the new list reaches.
    void SetOptions(std::vector<std::string> texts);

    int Value() const { return _value; }
    void SetValue(int value);
    void SetValueWithoutTelling(int value);

protected:
    void Created() override;
    void Disabled() override { Fold(); }

private:
    void Unfold();
    void Fold();
    void AddRow();

    std::vector<std::string> _texts;
    int _value = 0;
};

} // namespace Platform
