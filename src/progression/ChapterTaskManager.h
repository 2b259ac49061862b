#pragma once

#include "app/RestingRecorder.h"

namespace AppLogic {

/// The quest line of each map. At rest: no chapter, no task.
class ChapterTaskManager final : public RestingRecorder {
public:
    struct ChapterTaskProgressUpdateEvent { };

    void Init() { }
    void Tick() { }
    void OnEnterLevel() { }
    void SetTipHandState() { }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
