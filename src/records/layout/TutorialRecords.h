#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(TutorialRecordVersion, int, NoVersion, Init);

/// Without a version in a game record that has one, every guide counts as completed.
struct TutorialRecord {
    Vornet::TutorialRecordVersion TutorialRecordVersion = Vornet::TutorialRecordVersion::NoVersion;
    RecordList<int> CompletedGuide;

    template <class F> void Fields(F& f) { FIELDS(f, TutorialRecordVersion, CompletedGuide); }
};

} // namespace Vornet
