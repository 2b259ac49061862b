#pragma once

#include "app/states/FeaturePageStates.h"

namespace AppLogic {

/// Owns the season pass's page.
class BattlePassSystemState final : public FeaturePageState {
public:
    static void TryGoTo(bool pushToStack);
};

} // namespace AppLogic
