/*
 * Fills a card from two config tables: the portrait comes from the employee's row, and the icon,
 * gain and description from the buff's row with the same id. GainText turns the buff's value into
 * the short text.
 */
#include "orders/employees/EmployeeCard.h"

#include "app/App.h"
#include "config/TableManager.h"
#include "config/rows/Employees.h"
#include "framework/assets/GameAssetHelper.h"
#include "framework/localization/UiUtility.h"
#include "liveops/rank/RankManager.h"
#include "orders/employees/EmployeeIds.h"
#include "orders/employees/EmployeeUIConfig.h"
#include "platform/core/Numbers.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/CountDown.h"

namespace AppLogic {

// The type decides the form: a value of 20 gives "+20%" for the revenue buffs and "+20" by
// default. RankDoublePoint ignores the value.
static std::string GainText(const EmployeeBuffInfo& buff)
{
    const std::string value = FormatNumber(buff.BuffValue);
    switch (buff.BuffType) {
    case EmployeeBuffType::SimRevenue:
    case EmployeeBuffType::OrderRevenue:
        return "+" + value + "%";
    case EmployeeBuffType::OfflineMaxTime:
        return UiUtility::GetText("Employee_MoreHours", value);
    case EmployeeBuffType::RankDoublePoint:
        return "×2";
    default:
        return "+" + value;
    }
}

void EmployeeCard::SetData(const EmployeeActorInfo& employee)
{
    // Needs a buff row for the employee's id, as the result is dereferenced unchecked.
    const EmployeeBuffInfo& buff = *TableManager::Tables().TbEmployeeBuff.GetById(employee.Id);
    _portrait->SetSprite(GameAssetHelper::FindAsset<Sprite>(employee.ProfileImagePath));
    _roleIcon->SetSprite(EmployeeUIConfig::Instance().RoleIconDict.At(buff.BuffType).Get());
    _gain->SetText(GainText(buff));
    _gainDetail->SetText(UiUtility::GetText(buff.Desc));
    // Set either way, so a card filled again for another manager loses the countdown.
    _weekLeft->Object().SetActive(employee.Id == EmployeeId::Leaderboard);
    _weekLeft->Follow([] { return App::Instance().RankManager().GetRankTimeLeft(); });
}

} // namespace AppLogic
