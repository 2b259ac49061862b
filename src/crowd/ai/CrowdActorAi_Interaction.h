#pragma once

#include "crowd/ai/CrowdActorAi.h"
#include "platform/core/Enums.h"

#include <functional>

namespace Platform {
class SceneObject;
}

namespace AppLogic {

class CrowdInteractionBubble;
class DevZone;
class Facility;
class InteractionPoint;
class InteractionPointContext;
class InteractionPointOwner;
struct ActorAnimGroup;

NAMED_ENUM(CrowdActorAi_InteractionState, int,
    MoveToInteractionEnd, // on the way to the end of the line, or waiting there for a free point
    MoveToInteraction, // on the way to its point
    Interaction, // being served
    InteractionSuccess, // served, or standing on a point that serves nobody
    Success); // finished at a service point, which it holds until it is stopped

/// Gets a passenger served by a zone or facility: to the end of the line, up the line, through the service, to paying.
class CrowdActorAi_Interaction final : public CrowdActorAi {
public:
    /// Hears of every point that the passenger reaches, with the bubble root of the zone or facility.
    using StartCallback = std::function<void(CrowdActor& actor, SceneObject& facilityRoot)>;

    // `New` clears both.
    std::function<void()> OnInteractionSuccess; // called when the service time is over
    bool IsPauseRemainderInteractionTime = false; // the service stands still

    /// The step counts against the target's capacity from now on.
    static CrowdActorAi_Interaction* New(
        InteractionPointOwner& target, bool isTradeSettlement, StartCallback onInteractionStart = {});

    CrowdActorAi_InteractionState State() const { return _state; }
    bool IsSuccess() const override { return _state == CrowdActorAi_InteractionState::Success; }
    InteractionPointOwner& Target() const { return *_target; }
    DevZone* TargetDevZone() const; // none when the target is a facility
    Facility* TargetFacility() const; // none when it is a zone
    InteractionPointContext& TargetContext() const;
    InteractionPoint* TargetInteractionPoint() const { return _point.Get(); }
    float InitTime() const { return _initTime; } // on the interaction clock
    float InteractionSuccessTime() const { return _interactionSuccessTime; } // -1 until it has finished
    float InteractionProgress() const { return 1 - _remainderInteractionTime / _interactionTime; }
    float PostponeInteractionProgress() const;
    bool IsPostpone() const { return _isPostpone; }
    CrowdInteractionBubble* InteractionBubble() const { return _interactionBubble.Get(); }

    /// Gives up the point that it holds for this one.
    void SetTarget(InteractionPoint& target);
    void Tick() override;

private:
    void Init() override;
    void OnStop() override;
    void Enter(CrowdActorAi_InteractionState state, float tickInterval);

    void ReachPoint();
    void StartService(float seconds);
    void OpenBubble();
    bool DrawsPostpone() const;
    void SetPostpone(bool isPostpone);
    void TickService();
    void UpdateBubble(CrowdInteractionBubble& bubble);
    void CloseBubble();
    void FinishService();
    void RunStoreLuggageLogic();

    Ref<InteractionPointOwner> _target;
    Ref<InteractionPoint> _point;
    const ActorAnimGroup* _animGroup = nullptr; // drawn from those of the point
    StartCallback _onInteractionStart;
    CrowdActorAi_InteractionState _state{};
    bool _isTradeSettlement = false;
    bool _isSpawning = false; // it was put here, and didn't come
    bool _isPostpone = false;
    float _initTime = 0;
    float _interactionSuccessTime = -1;
    float _interactionTime = 0;
    float _remainderInteractionTime = 0;
    float _remainderPostponeInteractionTime = 0;
    Ref<CrowdInteractionBubble> _interactionBubble;
};

} // namespace AppLogic
