#pragma once

#include "app/Prelude.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/WorldUIElement.h"

namespace AppLogic {

class TrashObject;

/// Cleans a piece of litter, and shows its reward while it closes.
class TrashBubble final : public WorldUIElement {
public:
    template <class F> void Fields(F& f)
    {
        WorldUIElement::Fields(f);
        FIELDS(f, _mainBtn, _cashCanvas, _cashText);
    }

    void SetData(TrashObject& litter);

protected:
    void Created() override;

private:
    void OnMainBtnPressd();

    Link<Button> _mainBtn;
    Link<UiGroup> _cashCanvas;
    Link<Label> _cashText;
    Ref<TrashObject> _model;
};

} // namespace AppLogic
