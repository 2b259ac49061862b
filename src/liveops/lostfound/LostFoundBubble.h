#pragma once

#include "app/Prelude.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/WorldUIElement.h"

namespace AppLogic {

/// Over somebody who has lost something: a button at first, then the time that is left to find it.
class LostFoundBubble final : public WorldUIElement {
public:
    template <class F> void Fields(F& f)
    {
        WorldUIElement::Fields(f);
        FIELDS(f, _transNotStartRoot, _btnOpenLostFoundPage, _transFindingRoot, _imgItemIcon, _filledImageProcess,
            _textTimeleft);
    }

    void RefreshData();

protected:
    void Created() override;
    void Update() override;

private:
    void ShowTimeLeft();

    Link<SceneObject> _transNotStartRoot, _transFindingRoot;
    Link<Button> _btnOpenLostFoundPage;
    Link<Picture> _imgItemIcon, _filledImageProcess;
    Link<Label> _textTimeleft;
    float _refreshTimer = 0;
};

} // namespace AppLogic
