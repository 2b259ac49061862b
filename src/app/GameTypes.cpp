#include "app/GameTypes.h"

#include "framework/FrameworkTypes.h"
#include "records/RecordTypes.h"
#include "rendering/RenderingTypes.h"

namespace AppLogic {

void RegisterGameTypes(Platform::Types& types)
{
    RegisterFrameworkTypes(types);
    RegisterRecordTypes(types);
    RegisterRenderingTypes(types);
    RegisterAppTypes(types);
    RegisterRestingTypes(types);
}

} // namespace AppLogic
