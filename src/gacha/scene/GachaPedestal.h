#pragma once

#include "app/Prelude.h"
#include "config/enums/AircraftQualityType.h"
#include "platform/graphics/Renderer.h"
#include "platform/scene/Component.h"

#include <string_view>
#include <vector>

namespace Platform {
class Material;
} // namespace Platform

namespace AppLogic {

/// An aircraft in a draw scene, where it looks the same at every hour.
class GachaAircraftActor final : public Component {
public:
    static constexpr std::string_view MaterialPath = "Assets/Airport/Prefabs/Gacha/Mat_GachaAircraft.mat";

    /// From the pool, below that parent.
    static GachaAircraftActor& Spawn(int aircraftId, SceneObject& parent);
    void Despawn();

    void SetDim(bool isDim);

private:
    void SwapMaterial();

    std::vector<Link<MeshRenderer>> _renderers;
};

/// Shows an aircraft above the pedestal of its quality.
class GachaPedestal : public Component {
public:
    template <class F> void Fields(F& f)
    {
        FIELDS(f, bottomNormal, bottomRare, bottomEpic, bottomLegend, transAircraftRoot);
    }

    void ShowAircraft(int aircraftId);

protected:
    AircraftQualityType Quality() const { return _quality; }
    void SetDim(bool isDim);

    /// The one of the four, from Normal to Legend, that suits the aircraft.
    template <class T> T& OfQuality(Link<T> normal, Link<T> rare, Link<T> epic, Link<T> legend) const
    {
        using enum AircraftQualityType;
        return *(_quality == Legend ? legend : _quality == Epic ? epic : _quality == Rare ? rare : normal);
    }

private:
    Link<MeshRenderer> bottomNormal, bottomRare, bottomEpic, bottomLegend;
    Link<SceneObject> transAircraftRoot;

    Ref<GachaAircraftActor> _actor;
    AircraftQualityType _quality = AircraftQualityType::Normal;
};

} // namespace AppLogic
