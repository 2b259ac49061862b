#pragma once

#include "app/Prelude.h"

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
};

} // namespace AppLogic
