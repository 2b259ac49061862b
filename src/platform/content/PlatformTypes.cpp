#include "platform/content/Types.h"

#include "platform/graphics/GraphicsTypes.h"
#include "platform/scene/BoxShape.h"
#include "platform/ui/ToolkitTypes.h"

namespace Platform {

void RegisterPlatformTypes(Types& types)
{
    types.Add<BoxShape>();
    RegisterGraphicsTypes(types);
    RegisterToolkitTypes(types);
}

} // namespace Platform
