#pragma once

#include "app/Prelude.h"

#include <optional>
#include <string>

namespace AppLogic {

/// The hired managers as they appear on the map. At rest: nobody walks in.
class EmployeeManager {
public:
    void Init() { }
    void Update() { }
    void OnEnterSimLevel() { }
    void OnExitSimLevel() { }
    void OnEmployeeBuffApply(int /*buffId*/) { }
    void OnEmployeeBuffRemove(int /*buffId*/) { }
    void OpenAndCheckFocusedEmployeeActor() { }

    // Those who wait to be introduced
    int WaitingCount() const { return 0; }
    std::string FirstWaitingIconAddress() const { return {}; }
    std::optional<Vec3> FirstWaitingPosition() const { return std::nullopt; }
};

} // namespace AppLogic
