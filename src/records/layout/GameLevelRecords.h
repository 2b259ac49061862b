#pragma once

#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(GameLevelRecordVersion, int, NoVersion, Init);

/// The map list.
struct GameLevelRecord {
    GameLevelRecordVersion Version = GameLevelRecordVersion::NoVersion;
    bool HasGameLevelSystemUnlock = false; // never read
    RecordList<int> FinishedMapTaskIds; // maps whose reward has been claimed
    RecordList<int> UnlockMapIds;

    template <class F> void Fields(F& f)
    {
        f("Version", Version);
        f("HasGameLevelSystemUnlock", HasGameLevelSystemUnlock);
        f("FinishedMapTaskIds", FinishedMapTaskIds);
        f("UnlockMapIds", UnlockMapIds);
    }
};

} // namespace Vornet
