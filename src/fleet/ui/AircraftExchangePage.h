#pragma once

#include "fleet/ui/AircraftExchangeViews.h"
#include "ui/pages/NoticePage.h"

namespace AppLogic {

/// Trades fragments for an aircraft of their quality, or for diamonds.
class AircraftExchangePage final : public StatePage {
public:
    Link<AircraftExchangeSelectView> SelectView;
    Link<AircraftExchangeRowView> RowView;
    Link<Label> NormalAmount, RareAmount, EpicAmount, LegendAmount;

    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, SelectView, RowView, NormalAmount, RareAmount, EpicAmount, LegendAmount);
    }

private:
    void Created() override;
    void OnOpenBefore() override;
    void RefreshShardAmount();
};

} // namespace AppLogic
