#pragma once

#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(TutorialRecordVersion, int, NoVersion, Init);

/// Without a version in a game record that has one, every guide counts as completed.
struct TutorialRecord {
    Vornet::TutorialRecordVersion TutorialRecordVersion = Vornet::TutorialRecordVersion::NoVersion;
    RecordList<int> CompletedGuide;

    template <class F> void Fields(F& f)
    {
        f("TutorialRecordVersion", TutorialRecordVersion);
        f("CompletedGuide", CompletedGuide);
    }
};

} // namespace Vornet
