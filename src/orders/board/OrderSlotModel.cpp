/*
 * Answers questions about one slot from its table row and order, together with the account's stock
 * and the clock. Those two are read at each call, so an answer can change while the model stays
 * the same. MissingCosts and SecondsLeft need a slot that has an order.
 */
#include "orders/board/OrderSlotModel.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/utility/GameCurrencyUtility.h"
#include "framework/time/AppTimeUtil.h"

#include <algorithm>

namespace AppLogic {

template <class Kind> static const Kind* UnlockConditionOf(const OrderSlotInfo& slot)
{
    // Null both for a slot without a condition and for one with a condition of another kind.
    return slot.UnlockCondition ? slot.UnlockCondition->As<Kind>() : nullptr;
}

const GameCurrencyNum* OrderSlotModel::UnlockCost() const
{
    const auto* condition = UnlockConditionOf<OrderSlotUnlockCondition_Currency>(*Info);
    return condition ? &condition->UnlockCosts : nullptr;
}

std::optional<int> OrderSlotModel::UnlockRating() const
{
    const auto* condition = UnlockConditionOf<OrderSlotUnlockCondition_GlobalRating>(*Info);
    return condition ? std::optional(condition->TargetGlobalRating) : std::nullopt;
}

bool OrderSlotModel::IsReadyToDeliver() const
{
    // The phase is tested first because a locked or empty slot has no order to read costs from.
    return Phase == OrderSlotPhase::Waiting
        && ((IsAdsOrder && !NeedsVideo) || GameCurrencyUtility::Check(Order->Costs));
}

std::vector<GameCurrencyNum> OrderSlotModel::MissingCosts() const
{
    std::vector<GameCurrencyNum> missing;
    GameCurrencyUtility::Check(Order->Costs, &missing);
    // Turns the full cost into the gap: 5 needed with 3 held leaves 2.
    for (GameCurrencyNum& cost : missing)
        cost.Num -= App::Instance().AccountManager().GetCurrency(cost.Type);
    return missing;
}

double OrderSlotModel::SecondsLeft() const
{
    // Started at 100 with 60 to run, it gives 30 at 130, and 0 from 160 on.
    return std::max(0.0, StartTime + Order->CompletionTime - AppTimeUtil::GetNow());
}

} // namespace AppLogic
