#include "liveops/boosts/AdditionalFeatureControllerInvest.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/ads/AdEventManager.h"
#include "framework/time/AppTimeUtil.h"
#include "liveops/boosts/GameAdditionalFeatureConfig.h"
#include "liveops/boosts/GameAdditionalFeatureManager.h"
#include "platform/core/Numbers.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "records/RecordTransaction.h"
#include "sim/SimManager.h"
#include "ui/rewards/RewardUtility.h"

#include <algorithm>
#include <cmath>

namespace AppLogic {

using enum AdditionalFeatureControllerInvest::InvestState;

static int64_t Times(int64_t amount, float multiple)
{
    return Truncate<int64_t>(static_cast<float>(amount) * multiple);
}

void AdditionalFeatureControllerInvest::Init()
{
    _claimInvestRewardTimestamp = GetNextDay9AmTimestamp(Manager().InvestLastInvestTimeStamp());
    UpdateState();
}

double AdditionalFeatureControllerInvest::GetNextDay9AmTimestamp(double timeStamp)
{
    constexpr double Hour = 3600, Day = 24 * Hour;
    const int offset = Host::Current().Clock().UtcOffset(Floor<int64_t>(timeStamp));
    const double midnight = std::floor((timeStamp + offset) / Day) * Day - offset;
    return midnight + Day + 9 * Hour;
}

bool AdditionalFeatureControllerInvest::IsFeatureUnlock() const
{
    return HasRating(Config().InvestUnlockLevel);
}

double AdditionalFeatureControllerInvest::CDSecondsLeft() const
{
    return SecondsLeft(Manager().InvestLastTriggerTimeStamp(), _currentUsedCD);
}

AdditionalFeatureControllerInvest::InvestState AdditionalFeatureControllerInvest::CurrInvestState() const
{
    if (Manager().InvestRewardClaimed())
        return NotStarted;
    return AppTimeUtil::GetLocalNow() >= _claimInvestRewardTimestamp ? UnClaimInvestReward : Investing;
}

float AdditionalFeatureControllerInvest::CurrInvestProcess() const
{
    if (const InvestState state = CurrInvestState(); state != Investing)
        return state == NotStarted ? 0 : 1;
    const double start = Manager().InvestLastInvestTimeStamp(), passed = AppTimeUtil::GetLocalNow() - start;
    return passed > 0 ? static_cast<float>(passed / (_claimInvestRewardTimestamp - start)) : 0;
}

double AdditionalFeatureControllerInvest::SecondsToReward() const
{
    const double now = AppTimeUtil::GetLocalNow();
    const bool isStarted = CurrInvestState() != NotStarted;
    return std::max(0.0, (isStarted ? _claimInvestRewardTimestamp : GetNextDay9AmTimestamp(now)) - now);
}

int64_t AdditionalFeatureControllerInvest::InvestmentBase() const
{
    if (CurrInvestState() == NotStarted)
        return Times(SimManager::Instance().DayTotalIncomeWithoutDoubleIncome(), Config().InvestMultiple);
    // It is paid in this map's cash, but may have been made on a map where cash comes more easily.
    return std::min(
        Manager().InvestmentBase(), GameAdditionalFeatureManager::InvestmentBaseNow() * Config().InvestMaxOffers);
}

int64_t AdditionalFeatureControllerInvest::InvestmentReward() const
{
    return Times(InvestmentBase(), Config().InvestRewardMultiple);
}

int64_t AdditionalFeatureControllerInvest::CurrentInvestReward() const
{
    return Truncate<int64_t>(
        std::lerp(static_cast<double>(InvestmentBase()), static_cast<double>(InvestmentReward()), CurrInvestProcess()));
}

bool AdditionalFeatureControllerInvest::PaysMoreElsewhere() const
{
    return Manager().InvestmentBase() > InvestmentBase();
}

bool AdditionalFeatureControllerInvest::CanPay() const
{
    return App::Instance().AccountManager().CheckCurrencyCost(GameCurrencyType::Cash, InvestmentBase());
}

bool AdditionalFeatureControllerInvest::Take()
{
    if (CurrInvestState() == NotStarted && CanPay())
        App::Instance().AdEventManager().TryCallAdEvent(
            AdEventId::Invest, [this, price = InvestmentBase()] { OnAdWatched(price); });
    return false;
}

void AdditionalFeatureControllerInvest::OnAdWatched(int64_t price)
{
    AccountManager& account = App::Instance().AccountManager();
    if (CurrInvestState() != NotStarted || !account.CheckCurrencyCost(GameCurrencyType::Cash, price))
        return;

    account.CostCurrency(GameCurrencyType::Cash, price);
    Manager().InvestTrigger();
    _claimInvestRewardTimestamp = GetNextDay9AmTimestamp(Manager().InvestLastInvestTimeStamp());
}

void AdditionalFeatureControllerInvest::PostponeFeature()
{
    _currentUsedCD = Config().InvestTriggerFailedCD;
    Manager().InvestPostpone();
}

void AdditionalFeatureControllerInvest::ClaimInvestReward()
{
    if (CurrInvestState() != UnClaimInvestReward)
        return;

    RecordTransaction transaction(ETransactionName::ClaimInvestReward, /*isEssential=*/true);
    RewardUtility::Pay({GameCurrencyNum{GameCurrencyType::Cash, InvestmentReward()}}, "ad_invest");
    Manager().InvestClaimReward();
    _currentUsedCD = Config().InvestClaimedRewardCD;
    UpdateState();
}

} // namespace AppLogic
