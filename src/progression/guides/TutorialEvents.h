#pragma once

#include "progression/guides/TutorialConfig.h"
#include "ui/popups/TriggeredEvents.h"

namespace AppLogic {

/// A guide graph that follows a watched video.
class TriggeredEventFlowGraphLowPriority final : public CompletedByOwner<TriggeredEventFlowGraphLowPriority> {
public:
    explicit TriggeredEventFlowGraphLowPriority(const TutorialFlowGraphModel& graph) : _graph(graph) { }
    static std::unique_ptr<TriggeredEventFlowGraphLowPriority> New(const TutorialFlowGraphModel& graph)
    {
        return std::make_unique<TriggeredEventFlowGraphLowPriority>(graph);
    }

    std::string ID() const override { return "Tutorial_" + std::string(_graph->Name()); }
    int Priority() const override { return _priority; }
    void OnCreate(const TriggeredEventTypeInfo& info) override { _priority = info.DefaultPriority; }
    void OnActive() override;

private:
    Ref<const TutorialFlowGraphModel> _graph;
    int _priority = 0;
};

/// A beginner guide. It keeps its turn until its show condition holds, and ends when the guide is completed.
class TriggeredEventTutorial final : public ITriggeredEvent {
public:
    explicit TriggeredEventTutorial(GuideInfo guide) : _guide(std::move(guide)) { }
    static std::unique_ptr<TriggeredEventTutorial> New(const GuideInfo& guide)
    {
        return std::make_unique<TriggeredEventTutorial>(guide);
    }

    std::string ID() const override { return "Tutorial_" + std::to_string(_guide.GuideId); }
    int Priority() const override { return _priority; }
    bool IsFinished() const override;
    void OnCreate(const TriggeredEventTypeInfo& info) override { _priority = info.DefaultPriority + _guide.Priority; }
    void OnActive() override { }
    void OnUpdate(bool isActive) override;

private:
    GuideInfo _guide;
    int _priority = 0;
    bool _isShown = false;
};

} // namespace AppLogic
