/*
 * Writes colour, breath rate and fade distance into the property values of the object's renderers
 * whenever the component is enabled; a field changed later takes effect at the next enabling.
 */
#include "rendering/effects/ControlMaterialFX.h"

#include "platform/graphics/Renderer.h"
#include "platform/scene/SceneObject.h"

namespace Vornet {

using namespace Platform;

void ControlMaterialFX::Enabled()
{
    for (Renderer* renderer :
        std::initializer_list<Renderer*>{Object().Get<MeshRenderer>(), Object().Get<Renderer>()}) {
        if (!renderer)
            continue;
        renderer->Values.SetColour(PropertyIdOf("_Color"), LightColor);
        renderer->Values.SetFloat(PropertyIdOf("_Breath_Rate"), Breath_Rate);
        renderer->Values.SetFloat(PropertyIdOf("_FadeDist"), FadeDist);
    }
}

} // namespace Vornet
