/*
 * Declares the calendar page, which is both a state page and the source of its own grid.
 * VirtualGrid gets its rows through the four GridSource overrides, and the subscriptions tie the
 * page to the sign-in events while it is open.
 */
#pragma once

#include "app/Prelude.h"
#include "framework/messages/Subscriptions.h"
#include "liveops/PremiumPanel.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/VirtualGrid.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/PriceButton.h"

namespace AppLogic {

/// A row for each day of the calendar, and after the last day one for the daily gift.
class SevenDaySignInPage final : public StatePage, GridSource {
public:
    template <class F> void Fields(F& f)
    {
        // Visits the links of the base page, which the list below doesn't name.
        StatePage::Fields(f);
        FIELDS(f, Rows, _dayRow, _loopRow, _premiumPanel, _btnPremium, _btnPremiumTitle, _bought);
    }

private:
    void Created() override;
    void OnOpenBefore() override;
    void OnCloseBefore() override;
    void Leave() override;
    void RefreshData();
    void JumpToUnClaimedReward();
    void OnPremiumBtnClick();

    int Count() const override;
    CellSize SizeOf(int index) const override;
    const Template& TemplateOf(int index) const override;
    void Fill(GridCell& cell, int index) override;

    Link<VirtualGrid> Rows;
    // One template for each kind of row. Their root cells have to be of the types that Fill casts
    // to.
    AssetLink<Template> _dayRow, _loopRow;
    Link<PremiumPanel> _premiumPanel;
    Link<PriceButton> _btnPremium;
    Link<Button> _btnPremiumTitle;
    Link<SceneObject> _bought;
    Subscriptions _subscriptions;
};

} // namespace AppLogic
