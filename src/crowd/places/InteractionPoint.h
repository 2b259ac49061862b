#pragma once

#include "app/Prelude.h"
#include "framework/assets/SceneObjectRelativePath.h"
#include "platform/scene/Component.h"

#include <optional>
#include <vector>

namespace AppLogic {

class CrowdActor;
class CrowdActorAi_Interaction;
class InteractionPointOwner;
struct ActorAnimGroup;

// A service point, a slot in the line, a place to stand.
NAMED_ENUM(InteractionPointType, int, Fixed, Queue, Area);

/// A place for one passenger at a zone or facility.
class InteractionPoint final : public Component {
public:
    InteractionPointType Type = InteractionPointType::Fixed;
    std::vector<std::string> AnimGroupList; // one of them is played here
    bool IsExactPosition = true; // otherwise the spot is drawn within a box
    bool IsRandomRotation = true;
    Vec2 RandomRotationRange{-180, 180};
    Vec2 RandomPositionBoxSize{1, 1};
    bool HideOnInteraction = false;
    bool ShowInteractionProgressUI = false;
    OptionalLink<SceneObject> InteractionProgressUIPos; // none: over the passenger
    bool AllowClickToSpeedUpInteraction = false; // for those who ask: a bubble takes taps either way
    OptionalLink<SceneObject> InteractionEndPosition; // where a served passenger is put
    std::vector<SceneObjectRelativePath> KeepRelativePositionTargetList; // moving things that carry the passenger
    bool IsCheckInPoint = false; // bags are handed in here
    bool IsHideLuggageInHandWhenInteraction = false;
    OptionalLink<SceneObject> ObjectShowDuringInteraction;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Type, AnimGroupList, IsExactPosition, IsRandomRotation, RandomRotationRange, RandomPositionBoxSize,
            HideOnInteraction, ShowInteractionProgressUI, InteractionProgressUIPos, AllowClickToSpeedUpInteraction,
            InteractionEndPosition, KeepRelativePositionTargetList, IsCheckInPoint, IsHideLuggageInHandWhenInteraction,
            ObjectShowDuringInteraction);
    }

    void Init(InteractionPointOwner& owner);

    bool IsFixed() const { return Type == InteractionPointType::Fixed; }
    bool NeedShowInteractionProgressUI() const { return ShowInteractionProgressUI && IsFixed(); }
    bool AllowInteractionAccelerate() const { return AllowClickToSpeedUpInteraction && IsFixed(); }
    float InteractionTime() const; // seconds; 0 unless it is a service point

    // Drawn anew on every call, where the point leaves a choice.
    Vec3 Position() const;
    std::optional<Vec3> Forward() const;
    const ActorAnimGroup* RandomAnimGroup() const;

    CrowdActorAi_Interaction* OccupiedActorAi() const { return _occupiedActorAi.Get(); }
    bool IsOccupied() const { return OccupiedActorAi() != nullptr; }
    bool IsUsing() const { return _isUsing; } // its holder has arrived
    bool IsFree() const { return !IsOccupied() && IsWorking(); }

    void Occupy(CrowdActorAi_Interaction& ai); // it sets out for the point
    void StartUse(); // it has arrived
    void Release(CrowdActorAi_Interaction& ai); // the line moves up

    /// Lets the passenger follow the moving thing that carries this point, if there is one.
    void SetRelativePosition(CrowdActor& inTarget);

private:
    struct Carrier {
        Ref<SceneObject> Node;
        Vec3 Offset;
        Quat Rotation;
    };

    void SetUsing(bool isUsing);

    Ref<InteractionPointOwner> _owner;
    Ref<CrowdActorAi_Interaction> _occupiedActorAi;
    bool _isUsing = false;
    std::vector<Carrier> _carriers;
    const Carrier* _currentCarrier = nullptr;
};

} // namespace AppLogic
