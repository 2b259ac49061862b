#pragma once

#include "app/Prelude.h"
#include "orders/employees/EmployeeIntroduceAction.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace AppLogic {

/// The managers as they appear on the map: those hired at work, the others one by one to introduce themselves.
class EmployeeManager {
public:
    void Init();
    void Update();
    void OnEnterSimLevel();
    void OnExitSimLevel();
    void OnEmployeeBuffApply(int buffId);
    void OnEmployeeBuffRemove(int buffId);
    bool IsUnlock() const;

    void OpenAndCheckFocusedEmployeeActor() const;
    /// The visitor leaves; after the cool-down the next one in line has a turn.
    void Decline(int employeeId);

    // The visitors who wait to be introduced
    int WaitingCount() const { return static_cast<int>(EmployeeIntroduceAction::WaitingActions().size()); }
    std::string FirstWaitingIconAddress() const { return EmployeeIntroduceAction::GetCurrnetIcon(); }
    std::optional<Vec3> FirstWaitingPosition() const;

private:
    const EmployeeActorInfo* NextToIntroduce() const;
    EmployeeActorController* ControllerOf(int employeeId) const;
    void EndIntroduction();
    void RestartCoolDown();

    bool _isInit = false;
    std::vector<const EmployeeActorInfo*> _lockedList, _ownedList; // the locked by priority, highest first
    std::map<int, Ref<EmployeeActorController>> _controllers; // of the current map
    std::optional<EmployeeIntroduceAction> _introduction;
    std::optional<int> _declinedPriority;
    double _nextIntroductionTime = 0;
};

} // namespace AppLogic
