#include "app/GameTypes.h"

#include "liveops/boosts/BoostButtons.h"
#include "liveops/boosts/BoostPages.h"
#include "liveops/boosts/GameAdditionalFeatureConfig.h"
#include "liveops/boosts/ShopBoostCells.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterBoostTypes(Types& types)
{
    types.Add<GameAdditionalFeatureConfig>();
    types.Add<AdditionalFeatureBtnInterval>();
    types.Add<AdditionalFeatureBtnSpeedUp>();
    types.Add<AdditionalFeatureBtnBattlePass>();
    types.Add<AdditionalFeatureBtnInvest>();
    types.Add<AdditionalFeatureBtnFreeCheat>();
    types.Add<AdditionalFeaturePopPage>();
    types.Add<BoostBanner>();
    types.Add<AdditionalFeatureInvestPage>();
    types.Add<AdEventBtnShopExtraCash>();
    types.Add<AdEventBtnShopExtraDiamond>();
    types.Add<ShopExtraCashCell>();
}

} // namespace AppLogic
