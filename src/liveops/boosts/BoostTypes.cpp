#include "app/GameTypes.h"

#include "liveops/boosts/GameAdditionalFeatureConfig.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterBoostTypes(Types& types)
{
    types.Add<GameAdditionalFeatureConfig>();
}

} // namespace AppLogic
