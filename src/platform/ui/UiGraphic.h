#pragma once

#include "platform/ui/UiElement.h"

namespace Platform {

class UiBatch;

/// Something on a page that is drawn: a picture, a label, particles. One to an object.
class UiGraphic : public UiElement {
public:
    bool TakesTouches = false; // a control needs no graphic for that: it takes them on its own rect

    const Colour& Tint() const { return _colour; }
    void SetColour(const Colour& colour) { _colour = colour; }
    void SetAlpha(float alpha) { _colour.A = alpha; }

    /// Shown in place of its own colour for as long as it is set, as on a button that is switched off.
    void SetOverrideColour(std::optional<Colour> colour) { _overrideColour = colour; }
    const Colour& ShownColour() const { return _overrideColour ? *_overrideColour : _colour; }

    /// How long it would like to be along an axis; its height may depend on the width that it has been given.
    virtual float PreferredLength(UiAxis /*axis*/, float /*width*/) const { return 0; }
    virtual bool CanNarrow() const { return false; }

    /// Adds its quads, in the local space of its object.
    virtual void Draw(UiBatch& batch, const Rect& area) const = 0;

    template <class F> void Fields(F& f)
    {
        f("Colour", _colour);
        FIELDS(f, TakesTouches);
    }

protected:
    void Join(UiRect::Parts& parts) override { parts.Graphic = this; }

private:
    Colour _colour;
    std::optional<Colour> _overrideColour;
};

} // namespace Platform
