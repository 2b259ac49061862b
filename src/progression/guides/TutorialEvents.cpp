#include "progression/guides/TutorialEvents.h"

#include "progression/guides/TutorialManager.h"

namespace AppLogic {

void TriggeredEventFlowGraphLowPriority::OnActive()
{
    TutorialManager::Instance().StartFlowGraph(*_graph, [event = Ref(*this)] {
        if (event)
            event->Complete();
    });
}

bool TriggeredEventTutorial::IsFinished() const
{
    return TutorialManager::IsGuideCompleted(_guide.GuideId);
}

void TriggeredEventTutorial::OnUpdate(bool isActive)
{
    TutorialManager& tutorial = TutorialManager::Instance();
    if (isActive && !_isShown && tutorial.CheckGuideShowCondition(_guide)) {
        _isShown = true;
        tutorial.StartGuide(_guide.GuideId);
    }
}

} // namespace AppLogic
