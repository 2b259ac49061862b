#pragma once

#include "platform/core/RunState.h"
#include "platform/host/Host.h"
#include "platform/host/Workers.h"
#include "records/RecordManager.h"
#include "records/engine/SaveFolder.h"

#include <memory>
#include <mutex>
#include <vector>

namespace Vornet {

/// What `RecordManager` remembers during one run.
struct EngineState {
    static EngineState& Get() { return Platform::RunState<EngineState>(); }

    RecordServices Services;
    SaveFolder Folder{Platform::Host::Current().Files()};
    std::vector<IRecorderHandler*> Recorders;
    std::shared_ptr<const GameRecord> CurrentRecord;
    bool IsLoaded = false; // by every handler: an earlier save would lose what the later ones haven't taken yet
    int HighestBackupId = 0; // at the start

    std::vector<ETransactionName> Transactions;
    std::optional<ETransactionName> LastInessentialSaveName;
    double InessentialSaveTimer = 0;
    double TimerCloudSave = 50; // the first manual upload is accepted ten seconds after the start

    bool WaitingForRestart = false;
    bool IsAsyncSaving = false;
    Platform::Job Write;
    std::shared_ptr<const GameRecord> RecordOfWrite;
    bool AreWritesFailing = false;

    // Only the one running write touches these
    bool HasWrittenSave = false;
    double LastBackupTime = 0;

    std::mutex LastSavingMutex;
    std::optional<std::string> LastSavingString;
};

/// The name of a handler's own class, for the log.
std::string TypeNameOf(const IRecorderHandler& handler);

} // namespace Vornet
