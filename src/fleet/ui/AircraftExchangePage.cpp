#include "fleet/ui/AircraftExchangePage.h"

#include "app/App.h"
#include "app/account/AccountManager.h"

namespace AppLogic {

void AircraftExchangePage::Created()
{
    StatePage::Created();
    RowView->Selected.Add([this](const AircraftModel* aircraft) { SelectView->Select(aircraft); });
    SelectView->CellSelected.Add(
        [this](const AircraftExchangeData& offer) { RowView->RefreshScroller(offer, /*resetPosition=*/true); });
    SelectView->AircraftExchanged.Add([this](const AircraftExchangeData& offer) {
        RowView->RefreshScroller(offer, /*resetPosition=*/false);
        RefreshShardAmount();
    });
    SelectView->DiamondExchanged.Add([this] { RefreshShardAmount(); });
}

void AircraftExchangePage::OnOpenBefore()
{
    constexpr int RareIndex = 1;
    StatePage::OnOpenBefore();
    RebuildNow(*Object().Get<UiRect>());
    SelectView->RefreshScroller(RareIndex);
    RefreshShardAmount();
}

void AircraftExchangePage::RefreshShardAmount()
{
    const auto show = [](Label& label, GameCurrencyType type) {
        label.SetText(std::to_string(App::Instance().AccountManager().GetCurrency(type)));
    };
    show(*NormalAmount, GameCurrencyType::AircraftFragmentNormal);
    show(*RareAmount, GameCurrencyType::AircraftFragmentRare);
    show(*EpicAmount, GameCurrencyType::AircraftFragmentEpic);
    show(*LegendAmount, GameCurrencyType::AircraftFragmentLegend);
}

} // namespace AppLogic
