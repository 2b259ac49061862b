/*
 * Keeps instances of templates for reuse. `Take` hands out a ready one or builds it, and
 * `GiveBack` switches it off, hangs it in the kept scene and lists it as returned. `EndFrame`
 * makes the returned ones ready, so an instance isn't handed out again in the frame in which it
 * came back. The lists hold links, so an instance destroyed while idle is noticed and passed over.
 */
#include "platform/scene/Pools.h"

#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "platform/tasks/Running.h"

#include <algorithm>
#include <stdexcept>

namespace Platform {
namespace {

Task<> GiveBackLater(Pools& pools, SceneObject& instance, float seconds)
{
    co_await Seconds(seconds);
    pools.GiveBack(instance);
}

} // namespace

Pools::Pool& Pools::PoolOf(const Template& original)
{
    const auto found = std::ranges::find_if(_pools, [&](const Pool& pool) { return pool.Original == &original; });
    return found != _pools.end() ? *found : _pools.emplace_back(Pool{.Original = original});
}

SceneObject& Pools::TakeSwitchedOff(const Template& original, SceneObject* parent)
{
    if (parent && parent->HasEndedLife())
        throw std::logic_error(original.Address() + " can't hang below the destroyed " + parent->Name());

    std::vector<Link<SceneObject>>& ready = PoolOf(original).Ready;
    SceneObject* instance = nullptr;
    // The pop also runs after the find, so the chosen instance leaves the list, along with any
    // dead links before it.
    for (; !instance && !ready.empty(); ready.pop_back())
        instance = ready.back().Get();
    if (!instance) {
        instance = &_scenes.Adopt(original.Build(parent), parent);
        // Marks it as pooled; without this `GiveBack` would destroy it.
        instance->_pooledFrom = original;
    }
    instance->_isInPool = false;
    instance->Hang(parent, &_scenes.KeptScene());
    return *instance;
}

SceneObject& Pools::Take(const Template& original, SceneObject* parent)
{
    SceneObject& instance = TakeSwitchedOff(original, parent);
    instance.SetActive(true);
    return instance;
}

SceneObject& Pools::Take(const Template& original, SceneObject* parent, const Vec3& position, const Quat& rotation)
{
    SceneObject& instance = TakeSwitchedOff(original, parent);
    // Placed before it is switched on, so that its `Created` and `Enabled` hooks already see the
    // new place.
    instance.SetPlace(position, rotation);
    instance.SetActive(true);
    return instance;
}

void Pools::GiveBack(SceneObject& instance)
{
    // An instance listed twice would later be handed to two takers.
    if (instance._isInPool || instance.IsDestroyed())
        return;
    if (!instance._pooledFrom) {
        instance.Destroy();
        return;
    }

    // Set before switching off, as a `Disabled` hook may give the same instance back. It may also
    // destroy it, hence the second check.
    instance._isInPool = true;
    instance.SetActive(false);
    if (instance.IsDestroyed())
        return;
    instance.Hang(nullptr, &_scenes.KeptScene());
    instance.EndUseOfTree();
    PoolOf(*instance._pooledFrom).Returned.emplace_back(instance);
}

void Pools::GiveBack(SceneObject& instance, float afterScaledSeconds)
{
    if (afterScaledSeconds <= 0)
        GiveBack(instance);
    else if (!instance._isInPool)
        StartFor(instance, GiveBackLater(*this, instance, afterScaledSeconds));
}

void Pools::EndFrame()
{
    for (Pool& pool : _pools) {
        pool.Ready.insert(pool.Ready.end(), pool.Returned.begin(), pool.Returned.end());
        pool.Returned.clear();
    }

    // A pool goes with the bundle of its template.
    const auto isOrphan = [](const Pool& pool) { return !pool.Original; };
    // Searches from the start each time, since erasing and the hooks run by `Destroy` can both
    // change the pools.
    for (auto orphan = std::ranges::find_if(_pools, isOrphan); orphan != _pools.end();
        orphan = std::ranges::find_if(_pools, isOrphan)) {
        // Moved out before the pool is erased, so the loop below doesn't depend on it.
        const std::vector<Link<SceneObject>> idle = std::move(orphan->Ready);
        _pools.erase(orphan);
        for (const Link<SceneObject>& instance : idle)
            if (instance)
                instance->Destroy();
    }
}

} // namespace Platform
