#pragma once

#include "app/states/FeaturePageStates.h"

namespace AppLogic {

// The states whose pages have buttons that lead on to another feature.

class OrderPageState final : public GuardedPageState<AppStateId::OrderPageState> {
public:
    void OnBtnOrderAssistantRedirect();
};

class TurntablePageState final : public GuardedPageState<AppStateId::TurntablePageState> {
public:
    static void OnBtnTicketPackClick(); // nothing unless the pack is in the catalogue
};

} // namespace AppLogic
