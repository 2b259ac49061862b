#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(ChapterTaskSystemVersion, int, NoVersion, Init);
NAMED_ENUM(ChapterTaskPhase, int, NotOpen, InProgress, WaitingComplete, Complete);

struct ChapterTaskRecord {
    ChapterTaskPhase TaskPhase = ChapterTaskPhase::NotOpen;
    RecordList<int> IntParametersProgress; // the first is the task's count; none reads as 0
    int ChapterTaskType = 0; // the task's purpose; never read

    template <class F> void Fields(F& f) { FIELDS(f, TaskPhase, IntParametersProgress, ChapterTaskType); }
};

struct ChapterRecord {
    int ChapterId = 0;
    RecordMap<ChapterTaskRecord> TasksRecord; // by task id
    bool IsClaimedChapterReward = false;

    template <class F> void Fields(F& f) { FIELDS(f, ChapterId, TasksRecord, IsClaimedChapterReward); }
};

struct ChapterTaskSystemRecord {
    ChapterTaskSystemVersion Version = ChapterTaskSystemVersion::NoVersion;
    int CurrChapterTaskFinishedCounter = 0;
    RecordMap<ChapterRecord> ChapterRecords; // by chapter id

    template <class F> void Fields(F& f) { FIELDS(f, Version, CurrChapterTaskFinishedCounter, ChapterRecords); }
};

} // namespace Vornet
