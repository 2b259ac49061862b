/*
 * Declares a page that joins a list of day cells with a purchase button, a claim button and a
 * countdown, and the component that shows the rewards of a single day. The group gets its content
 * through SetData from a ThreeDaySignInInfo row, while the page redraws through Refresh and has
 * hooks for its creation, opening and closing.
 */
#pragma once

#include "app/Prelude.h"
#include "config/rows/SignIns.h"
#include "framework/messages/Subscriptions.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/CountDown.h"
#include "ui/pieces/PriceButton.h"

namespace AppLogic {

/// The rewards of one of the three days.
class NoviceThreeDaySignInRewardGroup final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _textDay, _textTitle, _transCellRoot, _objCanClaimed); }

    void SetData(const ThreeDaySignInInfo& day);

private:
    Link<Label> _textDay, _textTitle;
    Link<CellList> _transCellRoot;
    Link<SceneObject> _objCanClaimed;
};

/// Sells the beginner's pack, and then pays its days.
class NoviceThreeDaySignInPage final : public StatePage {
public:
    template <class F> void Fields(F& f)
    {
        // The links of StatePage are visited only through this call, so it has to stay beside the
        // page's own list.
        StatePage::Fields(f);
        FIELDS(f, _days, _btnPurchase, _btnClaim, _objClaimCD, _textClaimCD);
    }

private:
    void Created() override;
    void OnOpenBefore() override;
    void OnCloseBefore() override;
    void Refresh();

    Link<CellList> _days;
    Link<PriceButton> _btnPurchase;
    Link<Button> _btnClaim;
    Link<SceneObject> _objClaimCD;
    Link<CountDown> _textClaimCD;
    Subscriptions _subscriptions;
};

} // namespace AppLogic
