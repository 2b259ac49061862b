#include "app/GameTypes.h"

#include "app/account/AccountConfig.h"
#include "app/launch/AppLaunchConfig.h"
#include "app/sdk/AppConfig.h"
#include "app/utility/DynamicsCashUIConfig.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterAppTypes(Types& types)
{
    types.Add<AppConfig, AppLaunchConfig, AccountConfig, GameCurrencyUIConfig, DynamicsCashUIConfig>();
}

} // namespace AppLogic
