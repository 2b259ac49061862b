#include "app/GameTypes.h"

#include "framework/FrameworkTypes.h"
#include "records/RecordTypes.h"
#include "rendering/skinned/SkinnedTypes.h"

namespace AppLogic {

void RegisterGameTypes(Platform::Types& types)
{
    RegisterFrameworkTypes(types);
    RegisterRecordTypes(types);
    RegisterSkinnedTypes(types);
}

} // namespace AppLogic
