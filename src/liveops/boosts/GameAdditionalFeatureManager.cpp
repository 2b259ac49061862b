#include "liveops/boosts/GameAdditionalFeatureManager.h"

#include "app/App.h"
#include "framework/console/GameConsole.h"
#include "framework/time/AppTimeUtil.h"
#include "liveops/boosts/GameAdditionalFeatureConfig.h"
#include "platform/host/Clock.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"
#include "sim/SimManager.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace AppLogic {

static constexpr float UpdateInterval = 1; // seconds

/// A file may hold anything, and the device's clock may have been set back since.
static void Mend(GameAdditionalFeatureSystemRecord& saved)
{
    GameFeatureExtraCashRecord& cash = saved.ExtraCashRecord;
    GameFeatureInvestRecord& invest = saved.InvestRecord;
    const double now = AppTimeUtil::GetNow();
    for (double* coolDownStart : {&cash.LastTriggerTimeStamp, &cash.ShopExtraCashLastTriggerTimeStamp,
             &invest.LastTriggerTimeStamp, &saved.FreeCheatLastTriggerTimeStamp}) {
        if (!std::isfinite(*coolDownStart) || *coolDownStart > now)
            *coolDownStart = now;
    }
    if (const double localNow = AppTimeUtil::GetLocalNow();
        !std::isfinite(invest.LastInvestTimeStamp) || invest.LastInvestTimeStamp > localNow)
        invest.LastInvestTimeStamp = localNow;

    cash.ShopTriggerTimesInDay = std::max(cash.ShopTriggerTimesInDay, 0);
    saved.ShopDiamondTriggerCountInDay = std::max(saved.ShopDiamondTriggerCountInDay, 0);
    invest.InvestmentBase = std::max<int64_t>(invest.InvestmentBase, 0);
}

GameAdditionalFeatureManager& GameAdditionalFeatureManager::Instance()
{
    return App::Instance().GameAdditionalFeatureManager();
}

void GameAdditionalFeatureManager::Load(const GameRecord& record)
{
    _saved = record.GameAdditionalFeatureSystemRecord;
    _obsolete = record.GameAdditionalFeatureSystemRecordObsolete;
    if (_saved.Version == GameAdditionalFeatureRecordVersion::NoVersion) {
        _saved.ExtraCashRecord = _obsolete.ExtraCashRecord;
        _saved.ShopDiamondTriggerCountInDay = _obsolete.ShopDiamondTriggerCountInDay;
        _saved.InvestRecord = {.InvestRewardClaimed = true};
        _saved.FreeCheatLastTriggerTimeStamp = 0;
    }
    _saved.Version = GameAdditionalFeatureRecordVersion::Init;
    Mend(_saved);
}

void GameAdditionalFeatureManager::Save(GameRecord& record)
{
    record.GameAdditionalFeatureSystemRecord = _saved;
    record.GameAdditionalFeatureSystemRecordObsolete = _obsolete;
}

void GameAdditionalFeatureManager::Init()
{
    const GameAdditionalFeatureConfig& config = GameAdditionalFeatureConfig::Instance();
    ExtraCashController.UpdateState();
    CrowdActorSpeedUpController.Init(config.CrowdActorSpeedUpTriggerSucceedCD, config.CrowdActorSpeedUpTriggerFailedCD);
    ExtraCrowdActorController.Init(config.ExtraCrowdActorTriggerSucceedCD, config.ExtraCrowdActorTriggerFailedCD);
    ExtraBattlePassStarController.Init(
        config.BattlePassStarDropEffectSucceedCD, config.BattlePassStarDropEffectFailedCD);
    ShopDiamondController.UpdateState();
    ShopExtraCashController.UpdateState();
    InvestController.Init();
    GameConsole::AddDebug("游戏附加功能", [this] { DrawDebugPanel(); });
}

void GameAdditionalFeatureManager::Update()
{
    _updateTimer += FrameTime().Scaled;
    if (_updateTimer < UpdateInterval)
        return;

    _updateTimer = 0;
    ExtraCashController.Tick();
    CrowdActorSpeedUpController.Tick();
    ExtraCrowdActorController.Tick();
    ExtraBattlePassStarController.Tick();
    ShopExtraCashController.Tick();
    InvestController.Tick();
    FreeCheatController.Tick();
}

void GameAdditionalFeatureManager::ResetOnDayPass()
{
    _saved.ShopDiamondTriggerCountInDay = 0;
    _saved.ExtraCashRecord.ShopTriggerTimesInDay = 0;
    ShopDiamondController.UpdateState();
}

GameAdditionalFeatureControllerBase& GameAdditionalFeatureManager::ControllerOf(GameAdditionalFeatureId featureId)
{
    for (auto* controller : std::initializer_list<GameAdditionalFeatureControllerBase*>{&ExtraCashController,
             &CrowdActorSpeedUpController, &ExtraCrowdActorController, &ExtraBattlePassStarController,
             &ShopDiamondController, &ShopExtraCashController, &InvestController, &FreeCheatController}) {
        if (controller->FeatureId == featureId)
            return *controller;
    }
    throw std::out_of_range("No boost " + ToString(featureId));
}

int GameAdditionalFeatureManager::ShopExtraCashMaxTriggeredTimes() const
{
    return GameAdditionalFeatureConfig::Instance().ShopExtraCashMaxTriggerTimesInDay;
}

void GameAdditionalFeatureManager::CountExtraCashTrigger()
{
    RecordTransaction transaction(ETransactionName::ExtraCash, /*isEssential=*/true);
    _saved.ExtraCashRecord.LastTriggerTimeStamp = AppTimeUtil::GetNow();
}

void GameAdditionalFeatureManager::CountShopExtraCashTrigger()
{
    RecordTransaction transaction(ETransactionName::ExtraCash, /*isEssential=*/true);
    _saved.ExtraCashRecord.ShopExtraCashLastTriggerTimeStamp = AppTimeUtil::GetNow();
    ++_saved.ExtraCashRecord.ShopTriggerTimesInDay;
}

void GameAdditionalFeatureManager::ShopDiamondTrigger()
{
    RecordTransaction transaction(ETransactionName::CollectShopDiamond, /*isEssential=*/true);
    ++_saved.ShopDiamondTriggerCountInDay;
}

int64_t GameAdditionalFeatureManager::InvestmentBaseNow()
{
    return SimManager::Instance().DayTotalIncomeWithoutDoubleIncome() / InvestmentsInADaysIncome;
}

void GameAdditionalFeatureManager::InvestTrigger()
{
    RecordTransaction transaction(ETransactionName::TriggerInvest, /*isEssential=*/true);
    GameFeatureInvestRecord& invest = _saved.InvestRecord;
    invest.LastInvestTimeStamp = AppTimeUtil::GetLocalNow();
    invest.InvestmentBase = InvestmentBaseNow();
    invest.InvestRewardClaimed = false;
}

void GameAdditionalFeatureManager::InvestPostpone()
{
    RecordTransaction transaction(ETransactionName::PostponeInvest, /*isEssential=*/true);
    _saved.InvestRecord.LastTriggerTimeStamp = AppTimeUtil::GetNow();
}

void GameAdditionalFeatureManager::InvestClaimReward()
{
    RecordTransaction transaction(ETransactionName::ClaimInvestReward, /*isEssential=*/true);
    _saved.InvestRecord.LastTriggerTimeStamp = AppTimeUtil::GetNow();
    _saved.InvestRecord.InvestRewardClaimed = true;
}

void GameAdditionalFeatureManager::FreeCheatPostpone()
{
    RecordTransaction transaction(ETransactionName::PostponeFreeCheat, /*isEssential=*/true);
    _saved.FreeCheatLastTriggerTimeStamp = AppTimeUtil::GetNow();
}

} // namespace AppLogic
