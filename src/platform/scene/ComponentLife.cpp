/*
 * Takes components through their hooks, from `Created` to `Destroyed`. The catch-up calls compare
 * what a component has been told with the state of its object and run what is due; the frame
 * passes then go through lists kept in order of creation. Destroying runs the last hooks and takes
 * the component out of `_byType`, but its memory and its entries in the pass lists stay until
 * `FreeDestroyed`. Hooks may call back into this class, so flags are set before the hook they
 * guard. An exception from a hook is logged and the others go on.
 */
#include "platform/scene/ComponentLife.h"

#include "platform/content/Types.h"
#include "platform/core/Log.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"

#include <algorithm>
#include <array>

namespace Platform {
namespace {

template <class Hook> void RunHook(Component& component, Hook&& hook)
{
    try {
        hook();
    } catch (...) {
        const std::string type(component.DescribedAs().Name);
        Log::Exception(std::current_exception(), type + " of " + component.Object().Path());
    }
}

/// Runs a hook of every component. Components that are added meanwhile join the next pass.
template <class Hook> void RunPass(const std::vector<Component*>& components, Hook hook)
{
    // A hook may add to this very list and move its storage, hence the index and the count taken
    // beforehand. Destroyed components are still in the list, but `IsWorking` is false for them.
    for (size_t i = 0, count = components.size(); i < count; ++i)
        if (Component& component = *components[i]; component.HasStarted() && component.IsWorking())
            RunHook(component, [&] { hook(component); });
}

} // namespace

/// The components of some trees that pass a test, as they were before the first hook could change them.
class ComponentLife::Snapshot {
public:
    // Snapshots share one vector to spare an allocation each. One taken inside a hook lies above
    // the outer one and is cut off again before the outer one continues.
    template <class Test>
    Snapshot(ComponentLife& life, std::span<SceneObject* const> roots, Test test)
        : _stack(life._snapshots), _begin(_stack.size())
    {
        for (const SceneObject* root : roots)
            Collect(*root, test);
        _end = _stack.size();
    }
    ~Snapshot() { _stack.resize(_begin); }

    template <class Visit> void ForEach(Visit visit) const
    {
        // Goes by index, since a nested snapshot can make the vector grow and move.
        for (size_t i = _begin; i < _end; ++i)
            visit(*_stack[i]);
    }

private:
    template <class Test> void Collect(const SceneObject& object, Test& test)
    {
        for (const auto& component : object.Components())
            if (test(*component))
                _stack.push_back(component.get());
        for (const SceneObject* child : object.Children())
            Collect(*child, test);
    }

    std::vector<Component*>& _stack;
    size_t _begin, _end = 0;
};

bool Component::IsWorking() const
{
    return _isSwitchedOn && !_isDestroyed && _object && _object->IsActive();
}

void Component::SwitchOn(bool on)
{
    // Before `Created` has run only the flag changes; `MatchEnabled` takes it into account once
    // the object is active.
    if (std::exchange(_isSwitchedOn, on) != on && _hasCreated)
        Host::Current().Scenes().Life().CatchUp(*this);
}

ComponentLife::ComponentLife() = default;
ComponentLife::~ComponentLife() = default;

void ComponentLife::Enter(Component& component)
{
    const size_t type = component._type->Index;
    if (type >= _byType.size())
        _byType.resize(type + 1);
    // The place lets `Leave` remove the component without a search.
    component._placeInType = _byType[type].size();
    _byType[type].push_back(&component);
}

void ComponentLife::EnterTree(const SceneObject& root)
{
    for (const auto& component : root.Components())
        Enter(*component);
    for (const SceneObject* child : root.Children())
        EnterTree(*child);
}

void ComponentLife::CatchUpTrees(std::span<SceneObject* const> roots)
{
    // Components still enabled are included for the sake of objects that have just become
    // inactive: they are owed a `Disabled`.
    const Snapshot concerned(
        *this, roots, [](const Component& component) { return component._isEnabled || component.Object().IsActive(); });
    // Two rounds, so that an `Enabled` hook called here finds its neighbours already created.
    // Being switched off doesn't hold back `Created`, only `Enabled`.
    concerned.ForEach([&](Component& component) { Create(component); });
    concerned.ForEach([&](Component& component) { MatchEnabled(component); });
}

void ComponentLife::CatchUp(Component& component)
{
    if (component.Object().IsActive())
        Create(component);
    MatchEnabled(component);
}

void ComponentLife::Create(Component& component)
{
    if (component._hasCreated || component._isDestroyed)
        return;
    component._hasCreated = true;
    component._creation = ++_creations;

    const FrameHooks& hooks = component._type->Hooks;
    // Listed here once and for all; whether it works is asked at each pass, so enabling and
    // disabling leave the lists alone.
    if (hooks.FixedStep)
        _fixedSteps.push_back(&component);
    if (hooks.Update)
        _updates.push_back(&component);
    if (hooks.LateUpdate)
        _lateUpdates.push_back(&component);
    RunHook(component, [&] { component.Created(); });
}

void ComponentLife::MatchEnabled(Component& component)
{
    const bool works = component._hasCreated && component.IsWorking();
    // Acts only on a change. As the flag is already new when the hook runs, an `Enabled` that
    // switches its own component off gets its `Disabled` at once, nested within.
    if (std::exchange(component._isEnabled, works) == works)
        return;
    // Switching on, off and on again before the start lists it twice; `StartDue` sorts that out by
    // `_hasStarted`.
    if (works && !component._hasStarted)
        _unstarted.push_back(&component);
    RunHook(component, [&] { works ? component.Enabled() : component.Disabled(); });
}

void ComponentLife::DestroyTree(SceneObject& root)
{
    // Listed only now: what a `Disabled` hook took out of the tree lives on.
    const Snapshot doomed(*this, std::array{&root}, [](const Component&) { return true; });
    doomed.ForEach([&](Component& component) {
        // Asked again for each, as an earlier `Destroyed` hook may have moved the object
        // elsewhere.
        if (component.Object().IsBelow(root))
            RunDestroyed(component);
    });
    // Comes after all the hooks, so that during them the tree's components are still registered.
    LeaveTree(root);
}

void ComponentLife::Destroy(Component& component)
{
    RunDestroyed(component);
    Leave(component);
}

void ComponentLife::RunDestroyed(Component& component)
{
    // With the flag set, `IsWorking` is false, so `MatchEnabled` sends the `Disabled` that must
    // come before `Destroyed`. A second call finds the flag and does nothing.
    if (std::exchange(component._isDestroyed, true))
        return;
    MatchEnabled(component);
    if (component._hasCreated)
        RunHook(component, [&] { component.Destroyed(); });
}

void ComponentLife::Leave(Component& component)
{
    // A component destroyed by itself may be met again when its tree leaves; removing it twice
    // would take another one off the list.
    if (component.HasEndedLife())
        return;
    component._isDestroyed = true;
    component.EndLife();

    std::vector<Component*>& instances = _byType[component._type->Index];
    // The last instance fills the gap: if place 1 of four leaves, the one at place 3 moves to 1.
    // If the last itself leaves, the two assignments change nothing.
    instances.back()->_placeInType = component._placeInType;
    instances[component._placeInType] = instances.back();
    instances.pop_back();
}

void ComponentLife::LeaveTree(SceneObject& root)
{
    root._isDestroyed = true;
    root.EndLife();
    for (const auto& component : root.Components())
        Leave(*component);
    for (SceneObject* child : root.Children())
        LeaveTree(*child);
}

void ComponentLife::Bury(std::unique_ptr<Referable> remains)
{
    _remains.push_back(std::move(remains));
}

void ComponentLife::StartDue()
{
    // What a `Started` hook enables goes to the emptied `_unstarted` and waits for the next call,
    // leaving this list unchanged while it is walked.
    _starting.swap(_unstarted);
    std::ranges::sort(_starting, {}, &Component::_creation);
    // One that was disabled meanwhile is dropped here; `MatchEnabled` lists it again when it is
    // next enabled.
    for (Component* component : _starting)
        if (component->_isEnabled && !std::exchange(component->_hasStarted, true))
            RunHook(*component, [&] { component->Started(); });
    _starting.clear();
}

void ComponentLife::FixedStep(float seconds)
{
    RunPass(_fixedSteps, [&](Component& component) { component.FixedStep(seconds); });
}

void ComponentLife::Update()
{
    StartDue();
    RunPass(_updates, [](Component& component) { component.Update(); });
}

void ComponentLife::LateUpdate()
{
    // Components that came up during `Update` are started here, or the pass would skip them.
    StartDue();
    RunPass(_lateUpdates, [](Component& component) { component.LateUpdate(); });
}

void ComponentLife::FreeDestroyed()
{
    // A destructor may destroy something else.
    while (!_remains.empty()) {
        // The lists must lose their pointers before the memory goes, and again in each turn, for
        // what a destructor destroyed.
        for (auto* list : {&_fixedSteps, &_updates, &_lateUpdates, &_unstarted})
            std::erase_if(*list, [](const Component* component) { return component->_isDestroyed; });
        // Taken out first, so a destructor that buries something adds to a fresh list and not to
        // the one being cleared.
        std::exchange(_remains, {}).clear();
    }
}

template <class Hook> void ComponentLife::TellAll(Hook hook)
{
    // A copy, because hooks may change `_byType`. Disabled components are told too; those
    // destroyed by an earlier hook are passed over below.
    std::vector<Component*> created;
    for (const auto& instances : _byType)
        std::ranges::copy_if(instances, std::back_inserter(created), &Component::_hasCreated);
    std::ranges::sort(created, {}, &Component::_creation);
    for (Component* component : created)
        if (!component->_isDestroyed)
            RunHook(*component, [&] { hook(*component); });
}

void ComponentLife::TellPaused(bool paused)
{
    TellAll([&](Component& component) { component.Paused(paused); });
}

void ComponentLife::TellFocused(bool focused)
{
    TellAll([&](Component& component) { component.Focused(focused); });
}

void ComponentLife::TellQuitting()
{
    TellAll([](Component& component) { component.Quitting(); });
}

} // namespace Platform
