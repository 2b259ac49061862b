#pragma once

#include "framework/config/ConfigBase.h"

namespace Vornet {

/// The save engine's settings.
struct RecordConfig : GameConfig<RecordConfig> {
    int LoadFileBusyRetryCount = 10; // a second apart
    bool IsShowDebugLog = false;
    float BackupInterval = 300; // seconds of the game clock
    int MaxBackupCount = 100;

    template <class F> void Fields(F& f)
    {
        f("LoadFileBusyRetryCount", LoadFileBusyRetryCount);
        f("IsShowDebugLog", IsShowDebugLog);
        f("BackupInterval", BackupInterval);
        f("MaxBackupCount", MaxBackupCount);
    }
};

} // namespace Vornet
