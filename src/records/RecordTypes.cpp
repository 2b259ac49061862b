/*
 * Adds the save engine's settings, `RecordConfig`, to the platform's type registry.
 */
#include "records/RecordTypes.h"

#include "platform/content/Types.h"
#include "records/RecordConfig.h"

namespace Vornet {

void RegisterRecordTypes(Platform::Types& types)
{
    types.Add<RecordConfig>();
}

} // namespace Vornet
