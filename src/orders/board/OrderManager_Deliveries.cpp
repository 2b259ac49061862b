#include "orders/board/OrderManager.h"
#include "app/App.h"
#include "app/ads/AdEventManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/pages/GlobalRatingUpPage.h"
#include "app/utility/GameCurrencyUtility.h"
#include "config/TableManager.h"
#include "framework/time/AppTimeUtil.h"
#include "orders/board/OrderConfig.h"
#include "orders/board/OrderRules.h"
#include "platform/core/CountUp.h"
#include "records/RecordTransaction.h"
#include "sim/SimConfig.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/rewards/RewardUtility.h"

namespace AppLogic {

static const std::vector<int>& RatingStepsOf(const GameLevelOrderArchive& board)
{
    return TableManager::Tables().TbSimLevelOrderRating.Get(board.GameLevelId).RatingMaxExpList;
}

void OrderManager::TryDeliver(int slotId, Ref<SceneObject> rewardsFlyFrom)
{
    const OrderSlotModel* slot = FindSlot(slotId);
    if (!slot || slot->Phase != OrderSlotPhase::Waiting)
        return;

    if (slot->NeedsVideo) {
        _videoSlotId = slotId;
        App::Instance().AdEventManager().TryCallAdEvent(AdEventId::DeliverOrder, [=, this, order = slot->Order] {
            // The order's row also tells the map, which may have been left meanwhile.
            const OrderSlotModel* now = FindSlot(slotId);
            if (now && now->Order == order && now->IsAdsOrder && now->Phase == OrderSlotPhase::Waiting)
                Deliver(*now, rewardsFlyFrom);
        });
    } else if (slot->IsReadyToDeliver()) {
        Deliver(*slot, rewardsFlyFrom);
    } else {
        GameMessageManager::OpenQuickOrderResourcesPage(slot->MissingCosts());
    }
}

void OrderManager::Deliver(OrderSlotModel slot, Ref<SceneObject> rewardsFlyFrom)
{
    RecordTransaction transaction(ETransactionName::OrderDeliver, /*isEssential=*/true);
    OrderSlotArchive& archive = *FindArchive(slot.Id());
    archive.OrderPhase = OrderState::Delivering;
    archive.OrderStartTimeStamp = AppTimeUtil::GetNow();
    CountUp(_succeedOrderCountToday);
    if (!slot.IsAdsOrder) {
        for (const GameCurrencyNum& cost : slot.Order->Costs)
            GameCurrencyUtility::Cost(cost);
        if (_succeedOrderCountToday % OrderConfig::Instance().DeliveriesPerAdsOrder == 0)
            CountUp(_readyToSpawnAdsOrderCount);
    }
    RewardUtility::Pay(RewardsOf(slot.Rewards), "order_deliver", rewardsFlyFrom);
    AddRatingExp(slot.Order->OrderRatingExp);
    RebuildSlotModels();

    AnalyticsManager::OnOrderDeliver(slot.Order->OrderId, slot.IsAdsOrder);
    MessageSystem::Send(OrderDeliveredEvent{slot.Order->OrderId});
}

void OrderManager::AddRatingExp(int exp)
{
    const OrderRules::Rating before{_board->CurrentRating, _board->CurrentRatingExp};
    const OrderRules::Rating after = OrderRules::AddExp(RatingStepsOf(*_board), before, exp);
    _board->CurrentRating = after.Level;
    _board->CurrentRatingExp = after.Exp;
    if (after.Level == before.Level)
        return;

    GlobalRatingUpPage::CelebrateRise();
    AnalyticsManager::OnOrderRatingChangeEvent();
    AnalyticsManager::OnOrderRatingChangeUserSet(_board->GameLevelId, after.Level);
}

std::optional<int> OrderManager::NextRatingExp() const
{
    if (!_board || _board->CurrentRating + 1 >= std::ssize(RatingStepsOf(*_board)))
        return std::nullopt;
    return RatingStepsOf(*_board)[_board->CurrentRating];
}

int OrderManager::GetRating() const
{
    int rating = 0;
    for (const SimLevelConfig* map : SimConfig::Instance().SimLevelConfigList()) {
        if (const auto board = _archives.find(map->Id); board != _archives.end())
            rating += board->second.CurrentRating;
    }
    return rating;
}

} // namespace AppLogic
