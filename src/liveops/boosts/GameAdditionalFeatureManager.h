#pragma once

#include "liveops/boosts/AdditionalFeatureControllerInvest.h"
#include "liveops/boosts/GiftControllers.h"
#include "liveops/boosts/IntervalControllers.h"
#include "records/IRecorderHandler.h"
#include "records/layout/AdditionalFeatureRecords.h"

namespace AppLogic {

/// The eight boosts: it steps their controllers once a second, and keeps what they save.
class GameAdditionalFeatureManager final : public IRecorderHandler {
public:
    static constexpr int InvestmentsInADaysIncome = 24;
    static int64_t InvestmentBaseNow(); // of one that would start on the current map

    AdditionalFeatureControllerExtraCash ExtraCashController;
    AppLogic::CrowdActorSpeedUpController CrowdActorSpeedUpController;
    AppLogic::ExtraCrowdActorController ExtraCrowdActorController;
    AppLogic::ExtraBattlePassStarController ExtraBattlePassStarController;
    AdditionalFeatureControllerShopDiamond ShopDiamondController;
    AdditionalFeatureControllerShopExtraCash ShopExtraCashController;
    AdditionalFeatureControllerInvest InvestController;
    AdditionalFeatureControllerFreeCheat FreeCheatController;

    static GameAdditionalFeatureManager& Instance();

    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;
    void Init();
    void Update();
    void ResetOnDayPass(); // the daily counts; cool-downs run across midnight

    GameAdditionalFeatureControllerBase& ControllerOf(GameAdditionalFeatureId featureId);

    double ExtraCashLastTriggerTimeStamp() const { return _saved.ExtraCashRecord.LastTriggerTimeStamp; }
    double ShopExtraCashLastTriggerTimeStamp() const
    {
        return _saved.ExtraCashRecord.ShopExtraCashLastTriggerTimeStamp;
    }
    int ShopExtraCashTriggeredTimes() const { return _saved.ExtraCashRecord.ShopTriggerTimesInDay; }
    int ShopExtraCashMaxTriggeredTimes() const;
    int ShopDiamondTriggerCountInDay() const { return _saved.ShopDiamondTriggerCountInDay; }
    double InvestLastTriggerTimeStamp() const { return _saved.InvestRecord.LastTriggerTimeStamp; }
    double InvestLastInvestTimeStamp() const { return _saved.InvestRecord.LastInvestTimeStamp; }
    int64_t InvestmentBase() const { return _saved.InvestRecord.InvestmentBase; }
    bool InvestRewardClaimed() const { return _saved.InvestRecord.InvestRewardClaimed; }
    double FreeCheatLastTriggerTimeStamp() const { return _saved.FreeCheatLastTriggerTimeStamp; }

    // For the controllers. Each is saved at once.
    void CountExtraCashTrigger();
    void CountShopExtraCashTrigger();
    void ShopDiamondTrigger();
    void InvestTrigger();
    void InvestPostpone();
    void InvestClaimReward();
    void FreeCheatTrigger() { FreeCheatPostpone(); }
    void FreeCheatPostpone();

private:
    void DrawDebugPanel();

    GameAdditionalFeatureSystemRecord _saved;
    GameAdditionalFeatureSystemRecordObsolete _obsolete; // written back as it came
    float _updateTimer = 0;
};

} // namespace AppLogic
