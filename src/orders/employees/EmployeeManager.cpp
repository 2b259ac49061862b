/*
 * Sorts the managers into owned and locked ones and shows them through the controllers of the
 * current map. Owned ones stand at work; of the locked ones, Update lets one at a time introduce
 * itself, once the rating and the cool-down allow it. A visit ends by hire, decline or leaving the
 * map. Hire and decline restart the cool-down, and a removed buff puts its manager back among the
 * locked.
 */
#include "orders/employees/EmployeeManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/states/MainPageState.h"
#include "config/TableManager.h"
#include "config/rows/Employees.h"
#include "framework/time/AppTimeUtil.h"
#include "orders/employees/EmployeeActorController.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"
#include "shop/GoodsItemManager.h"

#include <algorithm>

namespace AppLogic {

static bool CanBeHired(const EmployeeActorInfo& employee)
{
    const GoodsItemModel* goods = App::Instance().GoodsItemManager().TryGetGoodsItemModel(employee.GoodsItemId);
    return goods && goods->IsAvailable();
}

void EmployeeManager::Init()
{
    _isInit = true;
    for (const EmployeeActorInfo& employee : TableManager::Tables().TbEmployeeActor.DataList()) {
        const bool isOwned = App::Instance().AccountManager().IsEmployeeBuffBought(employee.Id);
        (isOwned ? _ownedList : _lockedList).push_back(&employee);
    }
    std::ranges::sort(_lockedList, std::greater(), &EmployeeActorInfo::Priority);
    // A map entered before Init was skipped by the _isInit check, so its controllers are collected
    // now.
    OnEnterSimLevel();
}

bool EmployeeManager::IsUnlock() const
{
    return App::Instance().AccountManager().GlobalRating() >= TableManager::Tables().TbEmployeeActorConfig->UnlockLevel;
}

void EmployeeManager::OnEnterSimLevel()
{
    if (!_isInit)
        return;
    for (EmployeeActorController* controller : Host::Current().Scenes().All<EmployeeActorController>())
        _controllers[controller->EmployeeId] = *controller;
    for (const EmployeeActorInfo* employee : _ownedList) {
        if (EmployeeActorController* controller = ControllerOf(employee->Id))
            controller->ShowAtWork();
    }
    Update();
}

void EmployeeManager::OnExitSimLevel()
{
    // Neither the declined priority nor the cool-down changes here, so the same manager can come
    // again on the next map.
    EndIntroduction();
    for (const auto& [id, controller] : _controllers)
        controller->Hide();
    _controllers.clear();
}

void EmployeeManager::Update()
{
    if (_introduction || !IsUnlock() || AppTimeUtil::GetNow() < _nextIntroductionTime)
        return;
    if (const EmployeeActorInfo* employee = NextToIntroduce())
        _introduction.emplace(*employee, *ControllerOf(employee->Id));
}

// Goes down the list from the last decline and then starts over. With priorities 30, 20 and 10,
// declining 20 brings 10; declining 10 leaves nothing lower, so 30 is next. Those who can't be
// hired or have no place on this map are passed over.
const EmployeeActorInfo* EmployeeManager::NextToIntroduce() const
{
    const EmployeeActorInfo* first = nullptr;
    for (const EmployeeActorInfo* employee : _lockedList) {
        if (!ControllerOf(employee->Id) || !CanBeHired(*employee))
            continue;
        if (!_declinedPriority || employee->Priority < *_declinedPriority)
            return employee;
        first = first ? first : employee;
    }
    return first; // all have had their turn
}

// Buffs and employees share their ids. An id that isn't locked, such as one applied twice, changes
// nothing.
void EmployeeManager::OnEmployeeBuffApply(int buffId)
{
    const auto hired = std::ranges::find(_lockedList, buffId, &EmployeeActorInfo::Id);
    if (hired == _lockedList.end())
        return;
    // Copied before the erase, which invalidates the iterator.
    _ownedList.push_back(*hired);
    _lockedList.erase(hired);

    // Ends the visit before ShowAtWork, which takes over the same figure.
    if (_introduction && _introduction->Info.Id == buffId)
        EndIntroduction();
    if (EmployeeActorController* controller = ControllerOf(buffId))
        controller->ShowAtWork();
    RestartCoolDown();
}

void EmployeeManager::OnEmployeeBuffRemove(int buffId)
{
    const auto gone = std::ranges::find(_ownedList, buffId, &EmployeeActorInfo::Id);
    if (gone == _ownedList.end())
        return;

    _lockedList.push_back(*gone);
    _ownedList.erase(gone);
    // NextToIntroduce relies on this order, highest priority first.
    std::ranges::sort(_lockedList, std::greater(), &EmployeeActorInfo::Priority);
    if (EmployeeActorController* controller = ControllerOf(buffId))
        controller->Hide();
}

void EmployeeManager::Decline(int employeeId)
{
    if (!_introduction || _introduction->Info.Id != employeeId)
        return;
    // Must be read before EndIntroduction, which destroys the visit.
    _declinedPriority = _introduction->Info.Priority;
    EndIntroduction();
    ControllerOf(employeeId)->WalkOut();
    RestartCoolDown();
}

void EmployeeManager::OpenAndCheckFocusedEmployeeActor() const
{
    if (_introduction)
        MainPageState::Get().OnBtnEmployeeInfoClick(_introduction->Info);
}

std::optional<Vec3> EmployeeManager::FirstWaitingPosition() const
{
    const auto& waiting = EmployeeIntroduceAction::WaitingActions();
    return waiting.empty() ? std::nullopt : std::optional(waiting.front()->Transform()->Position());
}

EmployeeActorController* EmployeeManager::ControllerOf(int employeeId) const
{
    const auto controller = _controllers.find(employeeId);
    return controller == _controllers.end() ? nullptr : controller->second.Get();
}

void EmployeeManager::EndIntroduction()
{
    if (_introduction)
        _introduction->End();
    _introduction.reset();
}

void EmployeeManager::RestartCoolDown()
{
    _nextIntroductionTime = AppTimeUtil::GetNow() + TableManager::Tables().TbEmployeeActorConfig->NewActorAppearCD;
}

} // namespace AppLogic
