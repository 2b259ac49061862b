#include "app/account/AccountManager.h"

#include "app/App.h"
#include "framework/time/AppTimeUtil.h"
#include "liveops/boosts/GameAdditionalFeatureManager.h"
#include "liveops/lostfound/LostFoundManager.h"
#include "liveops/online/OnlineDurationManager.h"
#include "liveops/rank/RankManager.h"
#include "liveops/signin/NoviceThreeDaySignInManager.h"
#include "liveops/signin/SevenDaySignInManager.h"
#include "liveops/turntable/TurntableManager.h"
#include "orders/board/OrderManager.h"
#include "platform/host/Clock.h"
#include "records/RecordTransaction.h"
#include "shop/GoodsItemManager.h"

namespace AppLogic {

void AccountManager::Update()
{
    constexpr float CheckInterval = 1;

    _timeCheckCounter += FrameTime().Unscaled;
    if (_timeCheckCounter >= CheckInterval) {
        _timeCheckCounter -= CheckInterval;
        CheckDay();
    }
}

void AccountManager::CheckDay()
{
    const int64_t now = AppTimeUtil::GetNowSecond();
    if (_firstLoginTime == 0) {
        _firstLoginTime = now;
        RefreshDailyData(1);
    } else if (const int days = AppTimeUtil::GetDaysPass(_lastSyncTime, now); days > 0)
        RefreshDailyData(days);
    else
        _lastSyncTime = now;
}

void AccountManager::RefreshDailyData(int days)
{
    RecordTransaction transaction(ETransactionName::RefreshDailyData, /*isEssential=*/true);
    _lastSyncTime = AppTimeUtil::GetNowSecond();

    const App& app = App::Instance();
    app.OrderManager().ResetOnDayPass();
    app.GoodsItemManager().ResetOnDayPass();
    app.GameAdditionalFeatureManager().ResetOnDayPass();
    app.RankManager().ResetOnDayPass(days);
    app.SevenDaySignInManager().ResetOnDayPass();
    app.OnlineDurationManager().ResetOnDayPass();
    app.TurntableManager().ResetOnDayPass();
    app.LostFoundManager().ResetOnDayPass();
    app.NoviceThreeDaySignInManager().ResetOnDayPass();
}

int64_t AccountManager::GetTimePassFromFirstLogin() const
{
    // In double: the stamp comes from the save, and may be anything.
    return Truncate<int64_t>(static_cast<double>(AppTimeUtil::GetNowSecond()) - static_cast<double>(_firstLoginTime));
}

} // namespace AppLogic
