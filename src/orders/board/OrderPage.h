/*
 * Declares the order page, which holds nothing but links to its scene parts; Refresh fills them,
 * partly through ShowRating and ShowAssistant.
 */
#pragma once

#include "framework/messages/Listening.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/CellList.h"

namespace AppLogic {

/// The stock, the order rating and the slots of the current map.
class OrderPage final : public Listening<StatePage> {
public:
    // Names each link declared below, after the fields of the base page; a new link belongs in
    // both places.
    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, _storage, _rating, _ratingExp, _ratingFill, _btnAssistant, _assistantShare, _assistantHired, _slots,
            _btnRefresh);
    }

private:
    void Created() override;
    void Enabled() override;
    void Refresh(bool rolls);
    void ShowRating();
    void ShowAssistant();

    Link<CellList> _storage, _slots;
    Link<Label> _rating, _ratingExp, _assistantShare;
    Link<Picture> _ratingFill;
    Link<Button> _btnAssistant, _btnRefresh;
    Link<SceneObject> _assistantHired;
};

} // namespace AppLogic
