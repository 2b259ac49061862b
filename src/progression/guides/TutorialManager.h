#pragma once

#include "app/Prelude.h"
#include "framework/messages/Subscriptions.h"
#include "framework/utility/RoutineDriverContainer.h"
#include "records/IRecorderHandler.h"
#include "ui/pages/UIPageId.h"

#include <functional>
#include <optional>
#include <set>

namespace Platform {
class SceneObject;
}

namespace AppLogic {

enum class GuideTrigger : int;
struct GuideInfo;
struct TutorialFlowGraphModel;

/// The first guide teaches tapping, and has a room finished for free. Videos wait for its end.
constexpr int WelcomeGuide = 2;

struct GuideStartEvent {
    int GuideId = 0;
};

struct GuideEndEvent {
    int GuideId = 0;
};

/// The beginner guides: queues each when its time has come, runs one graph at a time, and remembers which are over.
class TutorialManager final : public IRecorderHandler {
public:
    static TutorialManager& Instance();

    void Init();
    void Update();

    void OnTrigger_AppLaunch();
    void Trigger(const GuideInfo& guide);
    bool CheckGuideShowCondition(const GuideInfo& guide) const;
    void StartGuide(int guideId);
    /// For what must be saved at once. The guide counts as completed.
    void EndRunningGuide();
    /// Ends the graph that runs, if any. `onComplete` also comes after an error, and when the map is left.
    void StartFlowGraph(const TutorialFlowGraphModel& graph, std::function<void()> onComplete);

    static bool IsGuideRunning() { return Instance()._runningGuide.has_value(); }
    static bool IsGuideRunning(int guideId) { return Instance()._runningGuide == guideId; }
    static bool IsGuideCompleted(int guideId) { return Instance()._completedGuides.contains(guideId); }
    static void DisableGameInput(bool disable);

    // What a graph holds. All of it is released at the graph's end.
    static float CrowdSpeedRate() { return Instance()._crowdSpeedRate; }
    static bool IsPauseGame() { return Instance()._isPauseGame; }
    static bool IsPauseSimTime() { return Instance()._isPauseSimTime; }
    static bool IsPauseCrowdSpawner() { return Instance()._isPauseCrowdSpawner; }
    static void SetCrowdSpeedRate(float rate);
    void SetTimeRate(float rate);
    void SetPauseGame(bool pause);
    void PauseSimTime() { _isPauseSimTime = true; }
    void ResumeSimTime() { _isPauseSimTime = false; }
    void SetPauseCrowdSpawner(bool pause) { _isPauseCrowdSpawner = pause; }
    void ShowHand(SceneObject& target);
    void HideHand();

    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;
    bool IsAllowSave() const override { return !_runningGuide; }

private:
    void OnTrigger(GuideTrigger trigger, std::optional<UIPageId> page = {});
    void EndGuide();
    void EndFlowGraph();

    std::set<int> _completedGuides;
    std::optional<int> _runningGuide;
    Subscriptions _subscriptions;

    RoutineDriverContainer _routines;
    RoutineDriverContainer::RoutineId _graphRoutine;
    std::optional<std::function<void()>> _onGraphComplete; // there while a graph runs

    float _timeRate = 1, _crowdSpeedRate = 1;
    bool _isPauseGame = false, _isPauseSimTime = false, _isPauseCrowdSpawner = false;
    Link<SceneObject> _hand;
};

} // namespace AppLogic
