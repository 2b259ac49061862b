#include "liveops/boosts/GiftControllers.h"

#include "app/App.h"
#include "app/ads/AdEventManager.h"
#include "framework/messages/MessageSystem.h"
#include "framework/time/AppTimeUtil.h"
#include "gacha/GachaConfig.h"
#include "gacha/boxes/GachaManagerV2.h"
#include "liveops/boosts/GameAdditionalFeatureConfig.h"
#include "liveops/boosts/GameAdditionalFeatureManager.h"
#include "progression/guides/TutorialManager.h"
#include "records/RecordTransaction.h"
#include "sim/SimManager.h"
#include "ui/hints/GameUIHintManager.h"
#include "ui/rewards/RewardUtility.h"

namespace AppLogic {
namespace {

constexpr int ExtraCashGuideId = 6;
constexpr int FirstPoolId = 1;
constexpr std::string_view ExtraCashSource = "ad_extracash";

int PayExtraCash(std::string_view dataAnalysisSource)
{
    const int amount = SimManager::Instance().EvaluateExtraCashAmount();
    RewardUtility::Pay({GameCurrencyNum{GameCurrencyType::Cash, amount}}, dataAnalysisSource);
    return amount;
}

void OnSuccessOpenRareBoxV2(const GachaV2::GachaProcessData& result)
{
    GachaManagerV2& gacha = App::Instance().GachaManagerV2();
    gacha.SetOpenFromOtherPage();
    gacha.StartGachaCinematic(result);
}

} // namespace

bool AdditionalFeatureControllerExtraCash::IsFree()
{
    return TutorialManager::IsGuideRunning(ExtraCashGuideId);
}

bool AdditionalFeatureControllerExtraCash::IsFeatureUnlock() const
{
    return _forceFunctionFlag || HasRating(Config().ExtraCashUnlockLevel);
}

double AdditionalFeatureControllerExtraCash::CDSecondsLeft() const
{
    return SecondsLeft(Manager().ExtraCashLastTriggerTimeStamp(), _currentUsedCD);
}

bool AdditionalFeatureControllerExtraCash::Take()
{
    RecordTransaction transaction(ETransactionName::ExtraCash, /*isEssential=*/true);
    if (!DoFeature())
        return false;
    CoolDown(Config().ExtraCashTriggerSucceedCD);
    return true;
}

bool AdditionalFeatureControllerExtraCash::DoFeature()
{
    _forceFunctionFlag = false;
    if (IsFree()) {
        PayExtraCash({});
        return true;
    }
    return App::Instance().AdEventManager().TryCallAdEvent(AdEventId::ExtraCash, [] { PayExtraCash(ExtraCashSource); });
}

void AdditionalFeatureControllerExtraCash::PostponeFeature()
{
    _forceFunctionFlag = false;
    CoolDown(Config().ExtraCashTriggerFailedCD);
}

void AdditionalFeatureControllerExtraCash::CoolDown(int seconds)
{
    _currentUsedCD = seconds;
    Manager().CountExtraCashTrigger();
    UpdateState();
}

void AdditionalFeatureControllerExtraCash::SetReady()
{
    _currentUsedCD = 0;
    Tick();
}

void AdditionalFeatureControllerExtraCash::SetReadyForce()
{
    _forceFunctionFlag = true;
    SetReady();
}

bool AdditionalFeatureControllerShopExtraCash::IsFeatureUnlock() const
{
    return HasRating(Config().ShopExtraCashUnlockLevel);
}

double AdditionalFeatureControllerShopExtraCash::CDSecondsLeft() const
{
    return SecondsLeft(Manager().ShopExtraCashLastTriggerTimeStamp(), Config().ShopExtraCashCD);
}

bool AdditionalFeatureControllerShopExtraCash::Take()
{
    if (Manager().ShopExtraCashTriggeredTimes() >= Config().ExtraCashTriggerFromShopMaxTimesInDay)
        return false;

    RecordTransaction transaction(ETransactionName::ExtraCash, /*isEssential=*/true);
    const auto pay = [] { MessageSystem::Send(ShopExtraCashPaidEvent{PayExtraCash(ExtraCashSource)}); };
    if (!App::Instance().AdEventManager().TryCallAdEvent(AdEventId::ShopExtraCash, pay))
        return false;
    Manager().CountShopExtraCashTrigger();
    UpdateState();
    MessageSystem::Send(GameAdditionalFeatureTriggerEvent{FeatureId});
    return true;
}

bool AdditionalFeatureControllerShopDiamond::IsFeatureAvailable() const
{
    return Manager().ShopDiamondTriggerCountInDay() < DailyTriggerLimit;
}

double AdditionalFeatureControllerShopDiamond::CDSecondsLeft() const
{
    return IsFeatureAvailable() ? 0 : AppTimeUtil::GetSecondsToNextDay();
}

bool AdditionalFeatureControllerShopDiamond::Take()
{
    RecordTransaction transaction(ETransactionName::CollectShopDiamond, /*isEssential=*/true);
    RewardUtility::Pay({GameCurrencyNum{GameCurrencyType::Diamond, Config().ShopExtraDiamond}}, "ad_free_diamond");
    Manager().ShopDiamondTrigger();
    UpdateState();
    return true;
}

void AdditionalFeatureControllerShopDiamond::OnWaitingTriggerStateEnter()
{
    GameAdditionalFeatureControllerBase::OnWaitingTriggerStateEnter();
    App::Instance().GameUIHintManager().SetPermanentStateHint(HintId, true);
}

void AdditionalFeatureControllerShopDiamond::OnCoolingDownStateEnter()
{
    GameAdditionalFeatureControllerBase::OnCoolingDownStateEnter();
    App::Instance().GameUIHintManager().SetPermanentStateHint(HintId, false);
}

bool AdditionalFeatureControllerFreeCheat::IsFeatureUnlock() const
{
    return HasRating(Config().FreeCheatUnlockLevel) && GachaConfig::Instance().IsOpenV2System;
}

double AdditionalFeatureControllerFreeCheat::CDSecondsLeft() const
{
    return SecondsLeft(Manager().FreeCheatLastTriggerTimeStamp(), _featureCD);
}

bool AdditionalFeatureControllerFreeCheat::IsReady() const
{
    return CDSecondsLeft() <= 0 && App::Instance().GachaManagerV2().CheckHasRareAdCheat();
}

bool AdditionalFeatureControllerFreeCheat::Take()
{
    RecordTransaction transaction(ETransactionName::PostponeFreeCheat, /*isEssential=*/true);
    if (App::Instance().GachaManagerV2().TryStartGachaProcessAdEvent(FirstPoolId, &OnSuccessOpenRareBoxV2)) {
        _featureCD = Config().FreeCheatTrggierCD;
        Manager().FreeCheatTrigger();
        UpdateState();
    }
    return false;
}

void AdditionalFeatureControllerFreeCheat::PostponeFeature()
{
    _featureCD = Config().FreeCheatPostponeCD;
    Manager().FreeCheatPostpone();
}

} // namespace AppLogic
