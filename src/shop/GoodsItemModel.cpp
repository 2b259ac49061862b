#include "shop/GoodsItemModel.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/utility/ConditionUtility.h"
#include "app/utility/GameItemUtility.h"
#include "shop/GoodsItemManager.h"

#include <algorithm>

namespace AppLogic {

static bool IsOwnedAlready(const OneOf<GameItem>& item)
{
    const AccountManager& account = App::Instance().AccountManager();
    if (const auto* manager = item->As<GameItemAssistant>())
        return account.IsEmployeeBuffBought(manager->AssistantId);
    return GameItemUtility::IsDuplicate(*item) || (item->Is<GameItemNoAd>() && account.IsNoAds());
}

bool GoodsItemModel::IsAvailable() const
{
    return CurrentLockPhase == GoodsItemLockPhase::Unlocked
        && App::Instance().GoodsItemManager().GetGoodsQuantityLeft(Id()) > 0
        && std::ranges::none_of(CurrentGoodsContent().GameItemContent, IsOwnedAlready);
}

const GoodsContentInfo& GoodsItemModel::CurrentGoodsContent() const
{
    return **std::ranges::max_element(Info.GoodsContentList_Ref, {}, [](const GoodsContentInfo* content) {
        const bool competes = !content->UsePriorityCondition || ConditionUtility::Check(*content->UsePriorityCondition);
        return competes ? content->Priority : 0;
    });
}

std::optional<float> GoodsItemModel::CashMinutes() const
{
    const auto& items = CurrentGoodsContent().GameItemContent;
    const auto* cash = items.empty() ? nullptr : items.front()->As<GameItemDynamicCash>();
    return cash ? std::optional(cash->RewardMinutes) : std::nullopt;
}

std::optional<int64_t> GoodsItemModel::DiamondAmount() const
{
    const auto& currencies = CurrentGoodsContent().CurrencyContent;
    if (currencies.empty() || currencies.front().Type != GameCurrencyType::Diamond)
        return std::nullopt;
    return currencies.front().Num;
}

} // namespace AppLogic
