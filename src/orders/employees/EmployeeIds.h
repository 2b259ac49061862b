#pragma once

/// The managers whom the code knows by id.
namespace AppLogic::EmployeeId {

constexpr int OfflineCap = 1, OrderAssistant = 3, Leaderboard = 5;

} // namespace AppLogic::EmployeeId
