/*
 * Drives one guest through a loop of strolling, walking to a piece of litter and standing beside
 * it. Update runs one step of the current state per call, and the steps themselves change the
 * state. _timeCount is shared: it counts down while strolling and up while acting, so each change
 * to a state that uses it sets it anew.
 */
#include "sim/litter/TrashNPC.h"

#include "crowd/Chance.h"
#include "crowd/CrowdManager.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/bubbles/CrowdEmojiBubble.h"
#include "platform/host/Clock.h"
#include "platform/scene/SceneObject.h"
#include "sim/litter/SimInteractablePropConfig.h"
#include "sim/litter/SimInteractablePropContent.h"
#include "sim/litter/TrashObject.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {
namespace {

constexpr float SecondsToANewLook = 5, SecondsBeforeASecondVisit = 12;
constexpr float NearASpot = 3, BesideAPiece = 1.5f; // metres

int AnyKindOfGuest()
{
    return CrowdManager::RandomCrowdActorId(/*isVip=*/false);
}

} // namespace

TrashNPC::TrashNPC(int number, const SimInteractablePropContent& spots)
{
    const int kind = AnyKindOfGuest();
    _actor = CrowdActor::Spawn(kind, spots.GetRandomTransform().Position(), {1, 0, 0, 0},
        /*forceDisableLuggage=*/true, "TrashNPC_" + std::to_string(number));
    // A random first rest keeps the guests from all setting off at once.
    _timeCount = RandomIn({0, 5});
}

void TrashNPC::Despawn()
{
    if (_actor)
        _actor->Despawn();
}

void TrashNPC::Update(const Litter& litter, const SimInteractablePropContent& spots)
{
    if (!_actor)
        return;
    switch (_state) {
    case TrashNPCState::Vuda:
        return Stroll(litter, spots);
    case TrashNPCState::MovingToTrash:
        return Approach();
    case TrashNPCState::Acting:
        return Act();
    }
}

void TrashNPC::Stroll(const Litter& litter, const SimInteractablePropContent& spots)
{
    // Counts on during a rest too, as it comes before the check of _timeCount.
    if (_modelTimeCount && (*_modelTimeCount += FrameTime().Scaled) > SecondsToANewLook) {
        _modelTimeCount.reset();
        _actor->Init(AnyKindOfGuest(), /*forceDisableLuggage=*/true, /*isNotInit=*/true);
    }
    if (_timeCount > 0) {
        _timeCount -= FrameTime().Scaled;
        return;
    }

    // The piece just visited is passed over, so with two pieces the guest goes straight to the
    // other one.
    if (TrashObject* piece = RandomWhere(litter, [this](const TrashObject& it) { return _lastTrashFocusOn != &it; }))
        return Visit(*piece);
    if (_actor->IsMoving())
        return;
    _actor->MoveTo({.TargetPosition = spots.GetRandomTransform().Position(), .StoppingDistance = NearASpot});
    // Only the piece just visited is left. It is forgotten, which makes it eligible again, but the
    // rest of 12 seconds comes first; the walk begun above goes on meanwhile.
    if (_lastTrashFocusOn && _lastTrashFocusOn->IsActive()) {
        _lastTrashFocusOn.Reset();
        _timeCount = SecondsBeforeASecondVisit;
    }
}

void TrashNPC::Visit(TrashObject& piece)
{
    _state = TrashNPCState::MovingToTrash;
    _trashFocusOn = piece;
    _lastTrashFocusOn.Reset();
    // A random direction around the piece. At 90 degrees side is (1, 0, 0): the guest stops 1.5
    // metres along x and faces back along -x, towards the piece.
    const Vec3 side = FromEuler({0, static_cast<float>(Host::Current().Random().Int(0, 360)), 0}) * Vec3(0, 0, 1);
    _actor->MoveTo({.TargetPosition = piece.Object().Position() + side * BesideAPiece,
        .EndForward = -side,
        .StoppingDistance = 0.1f});
}

void TrashNPC::Approach()
{
    // The piece was cleaned or released on the way, so the guest rests for up to 2 seconds before
    // it looks for another.
    if (!_trashFocusOn || !_trashFocusOn->IsActive()) {
        _state = TrashNPCState::Vuda;
        _trashFocusOn.Reset();
        _timeCount = RandomIn({0, 2});
    } else if (!_actor->IsMoving()) {
        _state = TrashNPCState::Acting;
        _timeCount = 0;
        const float seconds = SimInteractablePropConfig::Instance().TrashEmojiTime;
        WorldUIElement& emoji = UIManager::Instance().OpenWorldUI(WorldUIId::CrowdEmojiBubble, *_actor->UIBubbleRoot);
        emoji.As<CrowdEmojiBubble>().SetData(CrowdEmojiType::Vomiting, seconds > 2.5f ? seconds : 0.1f);
        _trashFocusOn->KeepBubbleBefore(emoji.Object());
    }
}

void TrashNPC::Act()
{
    // Cleaning the piece meanwhile doesn't cut this short.
    if ((_timeCount += FrameTime().Scaled) <= SimInteractablePropConfig::Instance().TrashEmojiTime)
        return;
    _state = TrashNPCState::Vuda;
    _lastTrashFocusOn = std::exchange(_trashFocusOn, {});
    // A rest of 0 lets Stroll choose the next piece at once, and the 0 in _modelTimeCount starts
    // the wait for a new look.
    _modelTimeCount = _timeCount = 0;
}

} // namespace AppLogic
