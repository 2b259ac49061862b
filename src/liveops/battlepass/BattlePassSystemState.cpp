#include "liveops/battlepass/BattlePassSystemState.h"

#include "app/App.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "platform/core/Log.h"

namespace AppLogic {

void BattlePassSystemState::TryGoTo(bool pushToStack)
{
    if (App::Instance().BattlePassManager().GetCurrBattlePassState() == BattlePassState::Preview)
        Log::Info("预告阶段无法打开");
    FeaturePageState::TryGoTo(AppStateId::BattlePassSystemState, pushToStack);
}

} // namespace AppLogic
