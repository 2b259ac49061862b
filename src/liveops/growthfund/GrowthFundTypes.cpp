#include "app/GameTypes.h"

#include "liveops/growthfund/GrowthFundPage.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterGrowthFundTypes(Types& types)
{
    types.Add<GrowthFundPage, GrowthFundTargetGroupCell, GrowthFundTargetCell>();
}

} // namespace AppLogic
