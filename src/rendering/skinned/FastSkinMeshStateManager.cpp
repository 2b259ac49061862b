/*
 * Owns the states of all characters in one vector and gives out handles made of a slot index and a
 * version. The pool hooks its update into the frame loop when it is constructed. Each update first
 * starts the waiting clips that have become playable and then advances every used slot.
 */
#include "rendering/skinned/FastSkinMeshStateManager.h"

#include "platform/core/RunState.h"
#include "platform/host/Clock.h"
#include "platform/host/FrameLoop.h"
#include "platform/host/Host.h"
#include "rendering/skinned/FastSkinMeshState.h"

namespace Vornet {

using namespace Platform;

namespace {

// Beyond this the vector still grows, which moves the states and makes pointers from Find stale.
constexpr size_t FirstCapacity = 1000;

struct WaitingPlay {
    FastSkinMeshStateHandle Handle;
    int AnimClipIndex;
    PlayOptions Options;
};

struct StatePool {
    StatePool()
    {
        States.reserve(FirstCapacity);
        Host::Current().FrameLoop().InsertAfter(Phase::LateUpdate, "Skinned actors", [this] {
            // The global speed touches scaled time alone, so characters on unscaled time ignore
            // it.
            FastSkinMeshStateManager::InternalUpdate(FrameTime().Scaled * GlobalAnimSpeed, FrameTime().Unscaled);
        });
    }

    std::vector<FastSkinMeshState> States; // up to the highest slot ever used
    size_t MinFreeIndex = 0; // no slot below it is free
    // Starts at 1 because version 0 marks a free slot and an empty handle.
    uint32_t NextVersion = 1;
    std::vector<WaitingPlay> WaitVertexAnimList;
    FastSkinMaterials Materials;
    float GlobalAnimSpeed = 1;
    std::optional<int> GlobalLodIndex;
};

StatePool& Pool()
{
    return RunState<StatePool>();
}

} // namespace

FastSkinMeshStateHandle FastSkinMeshStateManager::CreateState(const FastSkinSetup& setup)
{
    StatePool& pool = Pool();
    // A reference, so the scan moves MinFreeIndex itself. With slots 0 to 2 used and 1 destroyed,
    // the next state takes slot 1; the one after it scans on to 3 and appends.
    size_t& slot = pool.MinFreeIndex;
    while (slot < pool.States.size() && !pool.States[slot].IsFree())
        ++slot;
    if (slot == pool.States.size())
        pool.States.emplace_back();

    const FastSkinMeshStateHandle handle(static_cast<int>(slot), pool.NextVersion++);
    pool.States[slot] = FastSkinMeshState(handle, setup);
    return handle;
}

void FastSkinMeshStateManager::DestroyState(FastSkinMeshStateHandle handle)
{
    FastSkinMeshState* state = Find(handle);
    if (!state)
        return;

    // Must come before the reset, which wipes the material and the request it is recycled under.
    state->ReleaseMaterial(Pool().Materials);
    *state = {};
    Pool().MinFreeIndex = std::min(Pool().MinFreeIndex, static_cast<size_t>(handle.Index()));
}

FastSkinMeshState* FastSkinMeshStateManager::Find(FastSkinMeshStateHandle handle)
{
    if (handle.Version() == 0)
        return nullptr;
    std::vector<FastSkinMeshState>& states = Pool().States;
    const auto slot = static_cast<size_t>(handle.Index());
    return slot < states.size() && states[slot].Handle() == handle ? &states[slot] : nullptr;
}

void FastSkinMeshStateManager::SetGlobalAnimSpeed(float speed)
{
    Pool().GlobalAnimSpeed = speed;
}

void FastSkinMeshStateManager::SetAllStateLodIndex(int lodIndex)
{
    // Remembered as well as applied, since CreateState doesn't use it: whoever creates a state has
    // to ask for it.
    Pool().GlobalLodIndex = lodIndex;
    for (FastSkinMeshState& state : Pool().States) {
        if (!state.IsFree())
            state.SetLodIndex(lodIndex);
    }
}

std::optional<int> FastSkinMeshStateManager::GlobalLodIndex()
{
    return Pool().GlobalLodIndex;
}

void FastSkinMeshStateManager::PlayWhenBaked(
    FastSkinMeshStateHandle handle, int animClipIndex, const PlayOptions& options)
{
    // At most one clip waits per character, and the latest request wins.
    std::erase_if(Pool().WaitVertexAnimList, [&](const WaitingPlay& play) { return play.Handle == handle; });
    Pool().WaitVertexAnimList.push_back({handle, animClipIndex, options});
}

void FastSkinMeshStateManager::InternalUpdate(float deltaTime, float unscaledDeltaTime)
{
    StatePool& pool = Pool();
    // Runs before the states advance, so a clip that starts here is already shown in this frame.
    std::erase_if(pool.WaitVertexAnimList, [](const WaitingPlay& play) {
        const FastSkinMeshState* state = Find(play.Handle);
        // PlayAnim is reached only when the clip can play or the character is gone. It therefore
        // can't call PlayWhenBaked and change the list while erase_if walks through it.
        if (state && !state->CanPlayNow(play.AnimClipIndex))
            return false;
        play.Handle.PlayAnim(play.AnimClipIndex, play.Options);
        return true;
    });

    for (FastSkinMeshState& state : pool.States) {
        if (!state.IsFree())
            state.Update(deltaTime, unscaledDeltaTime, pool.Materials);
    }
}

} // namespace Vornet
