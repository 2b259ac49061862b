#pragma once

#include "framework/config/ConfigBase.h"
#include "platform/core/Fields.h"

namespace Vornet {

/// The save engine's settings.
struct RecordConfig : GameConfig<RecordConfig> {
    int LoadFileBusyRetryCount = 10; // a second apart
    bool IsShowDebugLog = false;
    float BackupInterval = 300; // seconds of the game clock
    int MaxBackupCount = 100;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, LoadFileBusyRetryCount, IsShowDebugLog, BackupInterval, MaxBackupCount);
    }
};

} // namespace Vornet
