#include "platform/content/Types.h"

#include "platform/scene/BoxShape.h"
#include "platform/ui/ToolkitTypes.h"

namespace Platform {

void RegisterPlatformTypes(Types& types)
{
    types.Add<BoxShape>();
    RegisterToolkitTypes(types);
}

} // namespace Platform
