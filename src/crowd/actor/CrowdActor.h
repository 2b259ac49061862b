#pragma once

#include "config/enums/CrowdEnums.h"
#include "crowd/actor/ActorAnim.h"
#include "crowd/nav/NavMeshQueryManager.h"
#include "platform/scene/Component.h"

#include <optional>

namespace cfg {
struct CrowdActorInfo;
}
namespace Vornet {
class FastSkinMesh;
}

namespace AppLogic {

class CrowdActorAi;
class CrowdRoute;
class Luggage;
enum class CrowdEmojiType : int;

enum class CrowdActorLuggageState { None, InHand, Back };

/// One order to walk: by a path to a position, along a route, or the one and then the other.
struct CrowdActorMoveParameter {
    std::optional<Vec3> TargetPosition;
    Ref<const CrowdRoute> TargetRoute;
    bool AccurateEndPosition = false; // walks on to the very point, also where that lies beside the walk mesh
    std::optional<Vec3> EndForward; // it turns that way during its last steps
    std::optional<float> MoveSpeed; // none: the passenger's own
    float StoppingDistance = 0.05f;
    const ActorAnimGroup* MoveAnimGroup = nullptr; // none: the usual one, with or without a bag
    const ActorAnimGroup* MoveEndAnimGroup = nullptr;
};

/// A passenger. Logic moves only its show position and rotation; the scene gets them once a frame.
class CrowdActor final : public Component {
public:
    Link<SceneObject> UIBubbleRoot;

    bool IsSpawning = false; // while its first step is given: it is put on its spot, and doesn't walk there
    bool SittWaitTimeout = false; // it comes from a facility of the waiting zone

    template <class F> void Fields(F& f) { FIELDS(f, UIBubbleRoot); }

    // Passengers lie side by side in memory, apart from their models: the passes of a frame then read it in order.
    static void* operator new(size_t size);
    static void operator delete(void* memory, size_t size);

    // The crowd
    static CrowdActor& Spawn(int crowdActorId, const Vec3& position, const Quat& rotation,
        bool forceDisableLuggage = false, std::string_view crowdName = {});
    static void DespawnAll();
    static const std::vector<CrowdActor*>& AllActorList(); // in order of spawning
    static const std::vector<CrowdActor*>& AllActorMoveList();

    // The passes of a frame
    static void TickAllAi(float unscaledDeltaTime);
    static void TickAllMoves(float deltaTime);
    static void TickAllAnims(float deltaTime);
    static void PlaceAll();

    /// Makes it a passenger of that kind. With `isNotInit` a live one goes on with its animation.
    void Init(int crowdActorId, bool forceDisableLuggage, bool isNotInit);
    /// Does nothing when it isn't live.
    void Despawn();
    bool IsLive() const { return _isLive; }
    const CrowdActorInfo& Info() const { return *_info; }
    const std::string& AnimTag() const;

    CrowdActorAi* Ai() const { return _ai; }
    /// Stops the present step and starts this one, if any.
    void SetAi(CrowdActorAi* ai);

    const Vec3& ShowPosition() const { return _showPosition; }
    const Quat& ShowRotation() const { return _showRotation; }
    /// The scene has it a little aside of its show position while somebody else is in its place.
    Vec3 DrawnPosition() const { return _showPosition + _aside; }
    const Vec3& Aside() const { return _aside; }
    void DrawAside(const Vec3& aside) { _aside = aside; }
    void SetShowPlace(const Vec3& position, const Quat& rotation);
    void SetPositionAndRotation(const Vec3& position, const Quat& rotation); // in the scene too, at once

    SceneObject* CurrentModel() const { return _currentModel.Get(); }
    FastSkinMesh* SkinMesh() const { return _skinMesh.Get(); }
    bool IsCurrentModelVisible() const { return _currentModelVisible; }
    void SetCurrentModelVisible(bool visible);

    // Walking
    void MoveTo(const CrowdActorMoveParameter& parameter); // replaces the present order
    void StopMove();
    bool IsMoving() const { return _placeInMoveList >= 0; }
    bool IsWaitingForPath() const { return _navMeshQueryHandle.IsValid(); }

    float FinalMoveSpeed() const { return _finalMoveSpeed; }
    void UpdateFinalMoveSpeed();
    float BoardingMoveSpeedRate() const { return _boardingMoveSpeedRate; }
    void SetBoardingMoveSpeedRate(float rate);
    float LeaveTerminalMoveSpeedFactor() const { return _leaveTerminalMoveSpeedFactor; }
    void SetLeaveTerminalMoveSpeedFactor(float factor);
    static float GlobalMoveSpeedFactor();
    static void SetGlobalMoveSpeedFactor(float factor);
    static void ActivateAccelerationEffect();
    static void DeactivateAccelerationEffect();
    static bool IsInAccelerationEffect();

    // Animation and bubbles
    /// The drawn entry starts two frames later. `notLoopEndAnimGroup` follows when its clip has ended.
    void PlayAnimGroup(const ActorAnimGroup* animGroup, const ActorAnimGroup* notLoopEndAnimGroup = nullptr);
    void PlayAnim(const ActorAnimGroup::AnimConfig* animConfig); // none: the running clip goes on
    const ActorAnim* CurrentAnim() const { return _currentAnim.Config ? _currentAnim.Config->Anim : nullptr; }
    void AddSlotEffect(const ActorSlotEffect& effectInfo);
    void RemoveSlotEffect(const ActorSlotEffect& effectInfo); // the first live prop of it, if any
    void ShowBubble(CrowdEmojiType emojiType);

    // Luggage
    Luggage* CurrentLuggage() const { return _currentLuggage.Get(); }
    bool HasLuggage() const { return CurrentLuggage() != nullptr; }
    CrowdActorLuggageState LuggageState() const;
    SceneObject* TryGetBoneSocketTransformBySlotType(LuggageSlotType slotType) const;
    bool EquipLuggage(Luggage& luggage); // false when it has one already, or no socket for it
    void HandOverLuggage() { _currentLuggage.Reset(); }
    void SetInHandLuggageVisible(bool isVisible);
    bool ForceClaimArrivalLuggage(); // false unless it is on its way out of the arrivals hall

protected:
    void Destroyed() override;

private:
    struct Crowd;

    struct AnimChoice {
        const ActorAnimGroup* Group = nullptr;
        const ActorAnimGroup::AnimConfig* Config = nullptr;
        const ActorAnimGroup* NotLoopEndGroup = nullptr;
    };

    struct ActorSlotEffectState {
        const ActorSlotEffect* EffectInfo = nullptr;
        std::vector<Ref<SceneObject>> InstanceList;
    };

    static Crowd& TheCrowd();

    void InstantiateModel(const std::string& prefabPath);
    void ReleaseModel();
    void Unlist();
    void AiTick(float unscaledDeltaTime);

    void PlanWay();
    bool MoveTick(float moveDeltaTime); // false once the order has ended
    bool TakePath();
    bool IsAccurate() const { return _moveParameter.AccurateEndPosition && !_otherRegionId; }
    void StartOnPath();
    void TurnToWalk(float moveDeltaTime);
    bool TurnToEndForward(float step);
    void PassReachedPoints(float wayLeft); // to the present point
    void JumpToTargetRegion();
    void LeaveMoveList();

    void Init_Anim();
    void AnimTick(float deltaTime);
    void ApplyAnim();
    void PlayCurrentClip() const;
    void TickRandomAnim(float deltaTime);
    void AddSlotEffects(std::span<const ActorSlotEffect> effects);
    void RemoveSlotEffects(std::span<const ActorSlotEffect> effects);
    void AttachSlotEffect(ActorSlotEffectState& state) const;
    static void DetachSlotEffect(ActorSlotEffectState& state);

    void InitLuggage();
    void DisposeLuggage();

    // What every frame reads lies together.
    Vec3 _showPosition{0};
    Vec3 _aside{0};
    Quat _showRotation{1, 0, 0, 0};
    float _finalMoveSpeed = 0;
    float _aiTickCd = 0;
    CrowdActorAi* _ai = nullptr;
    Vec3 _currPathPoint{0}; // a copy, so that most frames needn't read the path
    int _currPathPointIndex = 0;
    int _endIndex = 0; // of the point at which the walk ends
    int _placeInMoveList = -1;
    NavMeshQueryHandle _navMeshQueryHandle;
    bool _playMoveAnim = false;
    int _framesWithoutPath = 0;
    bool _currentModelVisible = true;
    bool _repeatRandom = false; // the draw at the end of this clip has been made
    bool _isLive = false;
    AnimChoice _currentAnim, _nextAnim;
    int _delayApplyAnimFrame = 0;
    float _randomAnimTime = 0;

    CrowdActorMoveParameter _moveParameter;
    std::optional<int> _otherRegionId; // the target's, while the way leads to an entry of the own region
    std::vector<Vec3> _movePath;
    float _boardingMoveSpeedRate = 1;
    float _leaveTerminalMoveSpeedFactor = 1;

    const CrowdActorInfo* _info = nullptr;
    int _number = -1; // stays with the pooled object
    Ref<SceneObject> _currentModel;
    const Template* _currentModelTemplate = nullptr;
    Ref<FastSkinMesh> _skinMesh;
    std::vector<ActorSlotEffectState> _slotEffectList;
    Ref<Luggage> _currentLuggage;
};

} // namespace AppLogic
