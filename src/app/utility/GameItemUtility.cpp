#include "app/utility/GameItemUtility.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/utility/GameCurrencyUtility.h"
#include "config/TableManager.h"
#include "config/rows/Aircraft.h"
#include "config/rows/Gacha.h"
#include "config/rows/GameItems.h"
#include "fleet/AircraftManager.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/growthfund/GrowthFundManager.h"
#include "liveops/signin/NoviceThreeDaySignInManager.h"
#include "liveops/signin/SevenDaySignInManager.h"
#include "sim/SimManager.h"

namespace AppLogic {

namespace {

void GrantBattlePass(const GameItemBattlePass& pass)
{
    constexpr int Premium = 1, Luxury = 2;
    if (pass.BattlePassType == Premium)
        App::Instance().BattlePassManager().UnlockCurrBattlePassPremium(pass.SimLevelId);
    else if (pass.BattlePassType == Luxury)
        App::Instance().BattlePassManager().UnlockCurrBattlePassLuxury(pass.SimLevelId);
}

void GrantAircraft(const GameItemAircraft& aircraft, std::string_view dataAnalysisSource)
{
    if (!GameItemUtility::IsDuplicate(aircraft))
        App::Instance().AircraftManager().UnlockAircraft(aircraft.AircraftId);
    else if (const GameCurrencyNum* refund = GameItemUtility::RefundOf(aircraft.AircraftId))
        GameCurrencyUtility::Add(*refund, {}, RoundNumbersType::Round, /*isSendMessage=*/true, dataAnalysisSource);
}

} // namespace

int64_t GameItemUtility::Add(const GameItem& item, std::string_view dataAnalysisSource, bool isSendMessage)
{
    const App& app = App::Instance();
    if (const auto* cash = item.As<GameItemDynamicCash>()) {
        const int64_t amount = app.SimManager().EvaluateDynamicCashByRealTime(cash->RewardMinutes);
        GameCurrencyUtility::Add(
            {GameCurrencyType::Cash, amount}, {}, RoundNumbersType::Round, isSendMessage, dataAnalysisSource);
        return amount;
    }

    if (const auto* assistant = item.As<GameItemAssistant>())
        app.AccountManager().AddEmployeeBuff(assistant->AssistantId);
    else if (const auto* fund = item.As<GameItemGrowthFund>())
        app.GrowthFundManager().UnlockIAPGrade(fund->GrowthFundGradeId);
    else if (const auto* aircraft = item.As<GameItemAircraft>())
        GrantAircraft(*aircraft, dataAnalysisSource);
    else if (const auto* pass = item.As<GameItemBattlePass>())
        GrantBattlePass(*pass);
    else if (item.Is<GameItemNoAd>())
        app.AccountManager().SetNoAds(true);
    else if (item.Is<GameItemSevenDaySignIn>())
        app.SevenDaySignInManager().UnlockPurchaseReward();
    else if (item.Is<GameItemNoviceThreeDaySignIn>())
        app.NoviceThreeDaySignInManager().UnlockPurchaseReward();
    else {
        const std::string kind = item.Is<GameCurrency>() ? "GameCurrency" : std::to_string(item.GetTypeId());
        throw std::invalid_argument("[游戏物品] " + kind + " 类型的游戏物品，未实现通用添加方法，无法通过通用接口添加");
    }
    return 0;
}

bool GameItemUtility::IsDuplicate(const GameItem& item)
{
    const auto* aircraft = item.As<GameItemAircraft>();
    return aircraft && App::Instance().AircraftManager().IsAircraftUnlocked(aircraft->AircraftId);
}

const GameCurrencyNum* GameItemUtility::RefundOf(int aircraftId)
{
    const auto& tables = TableManager::Tables();
    const auto* row = tables.TbGachaDuplicateRefund.GetOrDefault(tables.TbAircraft.Get(aircraftId).QualityType);
    return row ? &row->RefundContent : nullptr;
}

} // namespace AppLogic
