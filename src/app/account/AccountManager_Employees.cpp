#include "app/account/AccountManager.h"

#include "app/App.h"
#include "config/TableManager.h"
#include "config/rows/Employees.h"
#include "liveops/rank/RankManager.h"
#include "orders/board/OrderManager.h"
#include "orders/employees/EmployeeManager.h"
#include "platform/core/Log.h"
#include "platform/core/Text.h"

namespace AppLogic {

namespace {

float ToFactor(EmployeeBuffType type, float tableValue)
{
    switch (type) {
    case EmployeeBuffType::SimRevenue:
    case EmployeeBuffType::OrderRevenue:
        return tableValue / 100;
    case EmployeeBuffType::OfflineMaxTime:
        return tableValue * 3600;
    default:
        return tableValue;
    }
}

} // namespace

void AccountManager::AddEmployeeBuff(int id)
{
    const EmployeeBuffInfo* buff = TableManager::Tables().TbEmployeeBuff.GetById(id);
    if (!buff)
        return Log::Error(Fill("经理ID错误：{0}", id));

    _inEffectEmployeeBuffDict[id] = 1;
    ReCalculateBuff();

    const App& app = App::Instance();
    if (buff->BuffType == EmployeeBuffType::OrderRevenue)
        app.OrderManager().OnOrderRevenueBuffAcquire();
    else if (buff->BuffType == EmployeeBuffType::RankDoublePoint)
        app.RankManager().DoubleRankPoint();
    else if (buff->BuffType == EmployeeBuffType::OrderStorage)
        app.OrderManager().EvaluateOrderResourceMaxStorage();
    app.EmployeeManager().OnEmployeeBuffApply(id);
}

void AccountManager::RemoveEmployeeBuff(int id)
{
    if (_inEffectEmployeeBuffDict.erase(id) == 0)
        return;

    ReCalculateBuff();
    App::Instance().EmployeeManager().OnEmployeeBuffRemove(id);
}

bool AccountManager::IsEmployeeBuffBought(int id) const
{
    const auto entry = _inEffectEmployeeBuffDict.find(id);
    return entry != _inEffectEmployeeBuffDict.end() && entry->second > 0;
}

float AccountManager::GetCurrentEmployeeBuffFactor(EmployeeBuffType type) const
{
    const auto sum = _employeeBuffFactorCache.find(type);
    return sum == _employeeBuffFactorCache.end() ? 0 : ToFactor(type, sum->second);
}

float AccountManager::GetEmployeeBuffFactorAssumption(EmployeeBuffType type) const
{
    const EmployeeBuffInfo* buff = TableManager::Tables().TbEmployeeBuff.GetByBuffType(type);
    return buff && type != EmployeeBuffType::None ? ToFactor(type, buff->BuffValue) : 0;
}

void AccountManager::ReCalculateBuff()
{
    _employeeBuffFactorCache.clear();
    for (const auto [id, count] : _inEffectEmployeeBuffDict) {
        const EmployeeBuffInfo* buff = TableManager::Tables().TbEmployeeBuff.GetById(id); // a save may name any id
        if (buff && count > 0)
            _employeeBuffFactorCache[buff->BuffType] += buff->BuffValue * static_cast<float>(count);
    }
}

} // namespace AppLogic
