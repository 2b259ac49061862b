/*
 * Adds the types of the rendering code to the platform's type registry, naming some here and
 * leaving the skinned ones to `RegisterSkinnedTypes`.
 */
#include "rendering/RenderingTypes.h"

#include "platform/content/Types.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
#include "rendering/batch/StaticMeshGroup.h"
#include "rendering/effects/ControlMaterialFX.h"
#include "rendering/effects/FlipBook.h"
#include "rendering/effects/ModelHighlightPreview.h"
#include "rendering/skinned/SkinnedTypes.h"

namespace Vornet {

void RegisterRenderingTypes(Platform::Types& types)
{
    types.Add<StaticMeshGroup>();
    types.Add<ControlMaterialFX, FlipBook, FlipBookManager, HighlightRenderer>();
    RegisterSkinnedTypes(types);
}

} // namespace Vornet
