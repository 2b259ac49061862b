/*
 * Runs one visit from the walk in to its end. The constructor starts the walk; on arrival the
 * visit opens its bubble and joins a list shared through RunState, from which the tip's count and
 * icon are taken. End undoes both and sends the tip again.
 */
#include "orders/employees/EmployeeIntroduceAction.h"

#include "config/rows/Employees.h"
#include "framework/messages/MessageSystem.h"
#include "orders/employees/EmployeeActorController.h"
#include "platform/core/RunState.h"
#include "ui/messages/MainPageTipsEvent.h"
#include "ui/pages/UIManager.h"
#include "ui/pages/WorldUIElement.h"

namespace AppLogic {
namespace {

constexpr Vec3 AboveTheHead{0, 2.1f, 0};

struct Waiting {
    std::vector<Ref<EmployeeIntroduceAction>> Actions;
};

} // namespace

EmployeeIntroduceAction::EmployeeIntroduceAction(const EmployeeActorInfo& info, EmployeeActorController& controller)
    : Info(info), _controller(controller)
{
    // The visit may be over before the walk is. The Ref is then empty and the arrival passes
    // without a bubble or a list entry, where a plain this would dangle.
    controller.WalkIn([action = Ref(*this)] {
        if (action)
            action->OnArrived();
    });
}

const std::vector<Ref<EmployeeIntroduceAction>>& EmployeeIntroduceAction::WaitingActions()
{
    return RunState<Waiting>().Actions;
}

std::string EmployeeIntroduceAction::GetCurrnetIcon()
{
    return WaitingActions().empty() ? "" : WaitingActions().front()->Info.SmallImagePath;
}

// Sent with a count of 0 and an empty icon too, once nobody waits.
void EmployeeIntroduceAction::SendTipMessage()
{
    const auto count = static_cast<int>(WaitingActions().size());
    MessageSystem::Send(MainPageTipsEvent{MainPageTipType::Managers, count, GetCurrnetIcon()});
}

// Null if the controller is gone or has no figure at the moment.
SceneObject* EmployeeIntroduceAction::Transform() const
{
    return _controller ? _controller->Figure() : nullptr;
}

void EmployeeIntroduceAction::OnArrived()
{
    _bubble = UIManager::Instance().OpenWorldUI(
        WorldUIId::EmployeeActorBubble, *Transform(), /*needAnim=*/false, /*needFollowTransform=*/true, AboveTheHead);
    RunState<Waiting>().Actions.emplace_back(*this);
    SendTipMessage();
}

// Also works during the walk in: there is no bubble yet and the erase finds nothing.
void EmployeeIntroduceAction::End()
{
    if (_bubble)
        UIManager::Instance().CloseWorldUI(*_bubble, /*needAnim=*/false);
    std::erase_if(RunState<Waiting>().Actions, [this](const auto& action) { return action.Get() == this; });
    SendTipMessage();
}

} // namespace AppLogic
