/*
 * Decides when a save is due. Open transactions sit in a list that makes `IsAllowSave` refuse
 * until it is empty; ending one leads to `TrySave`, which saves at once if essential and otherwise
 * only notes the name. `Tick` drives both timers and has `SavePending` save a noted name
 * periodically.
 */
#include "records/RecordManager.h"

#include "platform/core/Log.h"
#include "records/RecordConfig.h"
#include "records/engine/EngineState.h"

#include <algorithm>

namespace Vornet {
namespace {

constexpr double PeriodicSaveSeconds = 30;

/// Asks first, since every passenger's payment comes by here and must not build a text.
void Trace(std::string_view pattern, ETransactionName name)
{
    if (RecordConfig::Instance().IsShowDebugLog)
        RecordManager::DebugLog(Platform::Fill(pattern, name));
}

} // namespace

void RecordManager::BeginTransaction(ETransactionName name)
{
    Trace("RecordManager BeginTransaction {0}", name);
    EngineState::Get().Transactions.push_back(name);
}

void RecordManager::EndTransaction(ETransactionName name, bool isEssential)
{
    auto& open = EngineState::Get().Transactions;
    // Removes one entry, wherever it stands, so transactions may end in another order than they
    // began. With the same name open twice, one stays and still holds saves back.
    if (const auto found = std::ranges::find(open, name); found != open.end())
        open.erase(found);
    else
        Platform::Log::Error(Platform::Fill("RecordManager EndTransaction {0} not found", name));

    Trace("RecordManager EndTransaction {0}", name);
    TrySave(name, isEssential);
}

void RecordManager::TrySave(ETransactionName name, bool isEssential)
{
    EngineState& state = EngineState::Get();
    if (!isEssential) {
        state.LastInessentialSaveName = name;
        return;
    }

    Save(name);
    state.LastInessentialSaveName.reset();
    state.InessentialSaveTimer = 0;
}

void RecordManager::Tick(float deltaTime)
{
    EngineState& state = EngineState::Get();
    state.TimerCloudSave += deltaTime;
    state.InessentialSaveTimer += deltaTime;
    if (state.InessentialSaveTimer >= PeriodicSaveSeconds)
        SavePending();
}

void RecordManager::SavePending()
{
    // The name stays pending, so a vetoed save is tried again.
    EngineState& state = EngineState::Get();
    // Reset even if the save is then vetoed, so the next try comes after another 30 seconds and
    // not on the next tick. The name is also kept after a successful save, so saves repeat until
    // an essential one clears it.
    state.InessentialSaveTimer = 0;
    if (state.LastInessentialSaveName)
        Save(*state.LastInessentialSaveName);
}

} // namespace Vornet
