#pragma once

#include "app/RestingRecorder.h"

#include <optional>
#include <string>

namespace AppLogic {

struct ChapterTaskSummary {
    std::string ShortDescription;
    int CurrentNumber = 0;
    int TargetNumber = 0;
};

/// The quest line of each map. At rest: no chapter, no task.
class ChapterTaskManager final : public RestingRecorder {
public:
    struct ChapterTaskProgressUpdateEvent { };

    void Init() { }
    void Tick() { }
    void OnEnterLevel() { }
    void SetTipHandState() { }

    int FinishedChapterCount(int /*mapId*/) const { return 0; }
    std::optional<ChapterTaskSummary> GetChapterTaskInDevZone(int /*devZoneId*/) const { return std::nullopt; }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
