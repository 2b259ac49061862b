#pragma once

#include "app/Prelude.h"
#include "platform/core/Math.h"
#include "platform/scene/Component.h"
#include "platform/ui/Handlers.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

/// A board of tabs, of which one is chosen. Its children are the tabs, counted from 0, hidden ones too.
class TabBar final : public Component {
public:
    template <class F> void Fields(F&) { }

    /// Told when the player presses a tab, also the chosen one.
    void OnChosen(std::function<void(int index)> handler) { _chosen.Add(std::move(handler)); }

    int ChosenIndex() const { return _chosenIndex; }
    /// Tells nobody.
    void Choose(int index);

private:
    friend class Tab;

    Handlers<int> _chosen;
    int _chosenIndex = 0;
};

class Tab final : public Component {
public:
    Link<Label> Text;
    Link<Picture> Icon;

    template <class F> void Fields(F& f) { FIELDS(f, Text, Icon, _chosen, _offColour); }

    void SetChosen(bool isChosen);

private:
    void Created() override;
    TabBar& Bar() const;

    Link<SceneObject> _chosen;
    Colour _offColour;
};

} // namespace AppLogic
