#pragma once

#include "platform/scene/Component.h"

#include <memory>
#include <span>
#include <vector>

namespace Platform {

/// Runs the hooks of all components, and keeps the destroyed ones until no game code can be using them.
class ComponentLife {
public:
    ComponentLife();
    ~ComponentLife();

    // Coming and going
    void Enter(Component& component);
    void EnterTree(const SceneObject& root);
    /// `Created` where it is due, then `Enabled` or `Disabled`, so that the trees' components match their objects.
    void CatchUpTrees(std::span<SceneObject* const> roots);
    void CatchUp(Component& component);
    void DestroyTree(SceneObject& root); // already inactive
    void Destroy(Component& component);
    void Bury(std::unique_ptr<Referable> remains);

    /// The living instances, apart by their exact type; in no order.
    const std::vector<std::vector<Component*>>& ByType() const { return _byType; }

    // The passes of a frame
    void FixedStep(float seconds);
    void Update();
    void LateUpdate();
    void FreeDestroyed();

    void TellPaused(bool paused);
    void TellFocused(bool focused);
    void TellQuitting();

private:
    class Snapshot;

    void Create(Component& component);
    void MatchEnabled(Component& component);
    void RunDestroyed(Component& component);
    void Leave(Component& component);
    void LeaveTree(SceneObject& root);
    void StartDue();
    template <class Hook> void TellAll(Hook hook);

    std::vector<std::vector<Component*>> _byType;
    std::vector<Component*> _fixedSteps, _updates, _lateUpdates; // in order of creation
    std::vector<Component*> _unstarted, _starting;
    std::vector<Component*> _snapshots; // a stack: hooks switch other trees
    std::vector<std::unique_ptr<Referable>> _remains;
    uint64_t _creations = 0;
};

} // namespace Platform
