#pragma once

#include "app/Prelude.h"
#include "platform/ui/pictures/Picture.h"
#include "ui/pages/WorldUIElement.h"

namespace AppLogic {

/// An emoji that a guide shows over the map.
class TutorialEmojiBubble final : public WorldUIElement {
public:
    Link<Picture> ImgEmoji;

    template <class F> void Fields(F& f)
    {
        WorldUIElement::Fields(f);
        FIELDS(f, ImgEmoji);
    }

    /// The delay is in real seconds, and counts from the end of the open animation.
    void DelayCloseSelf(float delay);

protected:
    void OnOpenBefore() override { _openAfter = false; }
    void OnOpenAfter() override { _openAfter = true; }

private:
    Task<> CloseAfter(float delay);

    bool _openAfter = false;
};

} // namespace AppLogic
