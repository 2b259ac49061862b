#pragma once

#include "platform/core/Fields.h"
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
        FIELDS(f, Version, HasGameLevelSystemUnlock, FinishedMapTaskIds, UnlockMapIds);
    }
};

} // namespace Vornet
