#pragma once

#include "app/RestingRecorder.h"

#include <functional>

namespace AppLogic {

struct GuideStartEvent {
    int GuideId = 0;
};

struct GuideEndEvent {
    int GuideId = 0;
};

/// The beginner guides. At rest: every guide counts as completed, and none runs.
class TutorialManager final : public RestingRecorder {
public:
    void Init() { }
    void Update() { }
    void OnTrigger_AppLaunch() { }

    bool CheckGuideShowCondition(int guideId) const { return !IsGuideCompleted(guideId); }
    void StartGuide(int /*guideId*/) { }
    void StartFlowGraph(std::string_view /*graphName*/, const std::function<void()>& onComplete) { onComplete(); }

    static bool IsGuideRunning() { return false; }
    static bool IsGuideRunning(int /*guideId*/) { return false; }
    static bool IsGuideCompleted(int /*guideId*/) { return true; }
    static float CrowdSpeedRate() { return 1; }
    static bool IsPauseGame() { return false; }
    static bool IsPauseSimTime() { return false; }
    static bool IsPauseCrowdSpawner() { return false; }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
