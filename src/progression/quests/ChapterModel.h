#pragma once

#include "app/Prelude.h"
#include "config/rows/Chapters.h"
#include "records/layout/ChapterTaskRecords.h"

#include <string>
#include <vector>

namespace AppLogic {

/// One task of a chapter, and how far the player has come with it.
class ChapterTaskModelBase {
public:
    ChapterTaskPhase Phase = ChapterTaskPhase::NotOpen;
    int CurrentNumber = 0;

    ChapterTaskModelBase(const ChapterTaskData& info, const ChapterTaskRecord* saved);
    ChapterTaskRecord ToRecord() const;

    const ChapterTaskData& Info() const { return *_info; }
    int Id() const { return _info->TaskId; }
    int TargetNumber() const;
    bool IsReached() const { return Phase >= ChapterTaskPhase::WaitingComplete; }

    /// What the running map and the fleet show of it now. Deliveries and draws leave no trace: they keep their count.
    int Measure() const;

    std::string GetTaskDescription_short() const;
    std::string IconPath() const;
    /// Leads to where the task is done.
    void Redirect() const;

private:
    int RequiredLevel() const;

    const ChapterTaskData* _info;
    bool _isRestored = false;
};

struct ChapterTaskExtension {
    static std::string GetProcessDesc(const ChapterTaskModelBase& task);
    static float GetProgress(const ChapterTaskModelBase& task);
};

/// One chapter of a map's quest line.
struct ChapterModel {
    const ChapterData* Info;
    std::vector<ChapterTaskModelBase> Tasks;
    bool IsClaimedChapterReward = false;

    ChapterModel(const ChapterData& info, const ChapterRecord* saved);
    ChapterRecord ToRecord() const;

    int Id() const { return Info->Id; }
    int CountTasks(ChapterTaskPhase phase) const;
    bool AreAllTasksComplete() const { return CountTasks(ChapterTaskPhase::Complete) == std::ssize(Tasks); }
    /// Tasks to collect, then those to do, then those that are over.
    std::vector<const ChapterTaskModelBase*> TasksByUrgency() const;
};

} // namespace AppLogic
