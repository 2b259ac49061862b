#include "app/GameTypes.h"

#include "gacha/GachaConfig.h"
#include "gacha/scene/RTRecordingManager.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterGachaTypes(Types& types)
{
    types.Add<GachaConfig, RTRecordingManager>();
}

} // namespace AppLogic
