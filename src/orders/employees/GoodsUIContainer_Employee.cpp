/*
 * Fills a manager's row in the shop, finding the manager by the goods that hire them. The shared
 * card shows who it is, and the rest depends on whether the goods are available, what they cost
 * and, for the leaderboard's manager, the player's rank.
 */
#include "orders/employees/GoodsUIContainer_Employee.h"

#include "app/App.h"
#include "config/TableManager.h"
#include "config/rows/Employees.h"
#include "framework/localization/UiUtility.h"
#include "liveops/rank/RankManager.h"
#include "orders/employees/EmployeeIds.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "shop/GoodsItemModel.h"

#include <algorithm>

namespace AppLogic {

// Each goods id shown in this container needs an employee row; a missing one throws with the id in
// its message.
static const EmployeeActorInfo& HiredBy(int goodsId)
{
    const auto& employees = TableManager::Tables().TbEmployeeActor.DataList();
    const auto employee = std::ranges::find(employees, goodsId, &EmployeeActorInfo::GoodsItemId);
    if (employee == employees.end())
        throw std::out_of_range(Fill("TbEmployeeActor: no row with goods {0}", goodsId));
    return *employee;
}

bool GoodsUIContainer_Employee::IsComingBack(const GoodsItemModel& goods) const
{
    return HiredBy(goods.Id()).Id == EmployeeId::Leaderboard; // for the next race
}

void GoodsUIContainer_Employee::ShowDetails(const GoodsItemModel& goods)
{
    const EmployeeActorInfo& employee = HiredBy(goods.Id());
    _card->SetData(employee);
    _verb->SetText(UiUtility::GetText(goods.IsAvailable() ? "Employee_Hire" : "Employee_Hired"));
    _price->SetActive(goods.IsAvailable());
    // Goods without an exchange cost have no currency sprite to show.
    _currency->Object().SetActive(goods.Info.ExchangeCost.has_value());
    if (goods.Info.ExchangeCost)
        _currency->SetSprite(goods.Info.ExchangeCost->GetCurrencySprite());

    const RankManager& board = App::Instance().RankManager();
    // A lower number is a better place: at rank 12, a possible 7 is shown, while another 12 would
    // be no gain and stays hidden. The ranks are asked for only once the board is unlocked.
    const bool showsPlaces = employee.Id == EmployeeId::Leaderboard && board.IsUnlock()
        && board.DoublePointCanRank() < board.GetPlayerNowRank();
    _rankGain->Object().SetActive(showsPlaces);
    if (showsPlaces)
        _rankGain->SetText(
            UiUtility::GetText("Employee_RankGain", board.GetPlayerNowRank(), board.DoublePointCanRank()));
}

} // namespace AppLogic
