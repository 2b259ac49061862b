#include "platform/content/Types.h"

#include "platform/scene/BoxShape.h"

namespace Platform {

void RegisterPlatformTypes(Types& types)
{
    types.Add<BoxShape>();
}

} // namespace Platform
