#include "app/GameTypes.h"

#include "app/App.h"
#include "app/account/AccountConfig.h"
#include "app/ads/AdEventBtnCtrlBasic.h"
#include "app/launch/AppLaunchConfig.h"
#include "app/launch/AppLaunchPage.h"
#include "app/launch/AppLaunchState.h"
#include "app/launch/CloudLoadPage.h"
#include "app/pages/PageTypes.h"
#include "app/pages/ParticleImageGainEffect.h"
#include "app/sdk/AdsDummyCanvas.h"
#include "app/sdk/AdsInterVideoTipCanvas.h"
#include "app/sdk/AppConfig.h"
#include "app/utility/DynamicsCashUIConfig.h"
#include "gacha/scene/RTRecordingManager.h"
#include "platform/content/Types.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Gestures.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/UiGroup.h"
#include "rendering/skinned/ActorShadowsManager.h"

namespace AppLogic {

void RegisterAppTypes(Types& types)
{
    types.Add<AppConfig, AppLaunchConfig, AccountConfig, GameCurrencyUIConfig, DynamicsCashUIConfig>();
    types.Add<App, AppStateMachineStarter, AppLaunchPage, CloudLoadPage, CloudMoveAnimationController>();
    types.Add<AdEventBtnCtrlBasic, AdsDummyCanvas, AdsInterVideoTipCanvas>();
    types.Add<CurrencyGainEffectConfig, CurrencyGainEffectHelper, ParticleImageGainEffect>();
    RegisterAppPageTypes(types);
}

} // namespace AppLogic
