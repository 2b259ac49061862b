#pragma once

#include "platform/ui/UiRect.h"

namespace Platform {

/// A component that lives on a rect. Where its object has none it adds one that fills the parent.
class UiElement : public Component {
public:
    UiRect& OwnRect() const;

    void AfterLoad() override { OwnRect(); }

protected:
    void Created() override { OwnRect(); }

    /// Enters this among the parts of its rect.
    virtual void Join(UiRect::Parts& /*parts*/) { }

private:
    mutable Link<UiRect> _rect;
};

/// The part, if it is there and switched on.
template <class T> T* IfOn(const Link<T>& part)
{
    T* found = part.Get();
    return found && found->IsSwitchedOn() ? found : nullptr;
}

} // namespace Platform
