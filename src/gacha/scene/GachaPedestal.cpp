/*
 * Puts pooled aircraft models on a pedestal and dims both together. ShowAircraft sets the quality,
 * which selects the bottom, and then exchanges the old actor for a new one. SetDim uses that actor
 * and that quality, so it needs ShowAircraft before it.
 */
#include "gacha/scene/GachaPedestal.h"

#include "config/TableManager.h"
#include "config/rows/Aircraft.h"
#include "framework/assets/GameAssetHelper.h"
#include "gacha/GachaRewards.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Renderer.h"
#include "platform/host/Host.h"
#include "platform/scene/Layers.h"
#include "platform/scene/Pools.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"

namespace AppLogic {

static void Dim(MeshRenderer& renderer, bool isDim)
{
    constexpr Colour AircraftDimColor{0.37f, 0.36f, 0.36f, 1};
    // The colour goes into the renderer's own values and not into the material, which the aircraft
    // share, so one slot can be dimmed by itself.
    renderer.Values.SetColour(PropertyIdOf("_BaseColor"), isDim ? AircraftDimColor : Colour{});
}

GachaAircraftActor& GachaAircraftActor::Spawn(int aircraftId, SceneObject& parent)
{
    const AircraftInfo& info = TableManager::Tables().TbAircraft.Get(aircraftId);
    const Template* model = GameAssetHelper::FindAsset<Template>(info.DefaultActorId_Ref->GachaPrefabPath);
    // A missing model and a model without the component both end as null here, and so in the
    // exception below.
    auto* actor = model ? Host::Current().Pools().Take(*model, &parent).Get<GachaAircraftActor>() : nullptr;
    if (!actor)
        throw std::invalid_argument(
            "抽奖飞机Actor预制体缺少GachaAircraftActor组件 aircraftId:" + std::to_string(aircraftId));
    actor->SwapMaterial();
    // The draw scene's camera is limited to this layer, so the whole tree of the model has to be
    // on it.
    actor->Object().SetLayerOfTree(Layers::GachaCinematic);
    return *actor;
}

void GachaAircraftActor::Despawn()
{
    Host::Current().Pools().GiveBack(Object());
}

void GachaAircraftActor::SwapMaterial()
{
    // An actor that comes back from the pool with its renderers listed has had its material
    // swapped already.
    if (!_renderers.empty())
        return;
    for (MeshRenderer* renderer : Object().AllBelow<MeshRenderer>()) {
        renderer->SetSharedMaterial(GameAssetHelper::FindAsset<Material>(MaterialPath));
        _renderers.emplace_back(renderer);
    }
}

void GachaAircraftActor::SetDim(bool isDim)
{
    for (const Link<MeshRenderer>& renderer : _renderers)
        Dim(*renderer, isDim);
}

void GachaPedestal::ShowAircraft(int aircraftId)
{
    _quality = QualityOfAircraft(aircraftId);
    for (const Link<MeshRenderer>& bottom : {bottomNormal, bottomRare, bottomEpic, bottomLegend})
        bottom->Object().SetActive(bottom.Get() == &OfQuality(bottomNormal, bottomRare, bottomEpic, bottomLegend));

    if (_actor)
        _actor->Despawn();
    _actor = GachaAircraftActor::Spawn(aircraftId, *transAircraftRoot);
    // A reused actor or bottom may still carry the dimming of its last use.
    SetDim(false);
}

void GachaPedestal::SetDim(bool isDim)
{
    _actor->SetDim(isDim);
    Dim(OfQuality(bottomNormal, bottomRare, bottomEpic, bottomLegend), isDim);
}

} // namespace AppLogic
