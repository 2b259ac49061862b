#pragma once

#include "app/states/FeaturePageStates.h"
#include "framework/messages/Subscriptions.h"

namespace AppLogic {

/// Owns the page of the version that is live. Leaving it always lands on the main page.
class GachaSystemState final : public FeaturePageState {
public:
    static GachaSystemState& Get();
    /// A draw is being shown, by either version.
    static bool IsInCinematic();
    /// When the state is left for good, rather than covered.
    static void ClosePages();

    void OnAircraftExchangeBtnClick();
    void ClearStateStack();

private:
    void OnActive(Activation& activation) override;
    void OnDeactivate(AppState& targetState) override;

    Subscriptions _subscriptions;
};

} // namespace AppLogic
