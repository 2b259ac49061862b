#include "app/utility/GameCurrencyUtility.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/utility/GameCurrencyUIConfig.h"

namespace AppLogic {

namespace {

int64_t Multiplied(GameCurrencyNum amount, std::optional<float> multiple, RoundNumbersType mode)
{
    if (multiple)
        GameCurrencyUtility::RoundNumbers(amount, *multiple, mode);
    return amount.Num;
}

} // namespace

Sprite* GameCurrencyUtility::GetCurrencySprite(GameCurrencyType type, GameCurrencySpriteType spriteType)
{
    const GameCurrencySpriteData* icons = GameCurrencyUIConfig::Instance().CurrencySpriteDict.Find(type);
    return icons ? icons->Variant(spriteType) : nullptr;
}

void GameCurrencyUtility::RoundNumbers(GameCurrencyNum& num, float multiple, RoundNumbersType mode)
{
    const float product = static_cast<float>(num.Num) * multiple;
    switch (mode) {
    case RoundNumbersType::Round:
        num.Num = RoundHalfEven<int64_t>(product);
        break;
    case RoundNumbersType::Ceil:
        num.Num = Ceiling<int64_t>(product);
        break;
    case RoundNumbersType::Floor:
        num.Num = Floor<int64_t>(product);
        break;
    }
}

bool GameCurrencyUtility::Check(GameCurrencyNum cost, std::optional<float> multiple, RoundNumbersType mode)
{
    return App::Instance().AccountManager().CheckCurrencyCost(cost.Type, Multiplied(cost, multiple, mode));
}

bool GameCurrencyUtility::Check(std::span<const GameCurrencyNum> costs, std::vector<GameCurrencyNum>* outFailedList)
{
    bool canPayAll = true;
    for (const GameCurrencyNum& cost : costs) {
        if (Check(cost))
            continue;
        canPayAll = false;
        if (outFailedList)
            outFailedList->push_back(cost);
    }
    return canPayAll;
}

void GameCurrencyUtility::Cost(GameCurrencyNum cost, std::optional<float> multiple, RoundNumbersType mode)
{
    App::Instance().AccountManager().CostCurrency(cost.Type, Multiplied(cost, multiple, mode));
}

void GameCurrencyUtility::Add(GameCurrencyNum gain, std::optional<float> multiple, RoundNumbersType mode,
    bool isSendMessage, std::string_view dataAnalysisSource)
{
    const int64_t amount = Multiplied(gain, multiple, mode);
    App::Instance().AccountManager().AddCurrency(gain.Type, amount, isSendMessage);
    if (!dataAnalysisSource.empty())
        ReportGain(dataAnalysisSource, {gain.Type, amount});
}

void GameCurrencyUtility::ReportGain(std::string_view source, GameCurrencyNum gain)
{
    using enum GameCurrencyType;
    const auto [type, amount] = gain;
    switch (type) {
    case Cash:
        return AnalyticsManager::OnCashGet(source, amount);
    case Diamond:
        return AnalyticsManager::OnGemGet(source, amount);
    case Gold:
        return AnalyticsManager::OnGoldGet(source, amount);
    case Widget:
    case AdvancedWidget:
        return AnalyticsManager::OnWidgetGet(source, type, amount);
    case AircraftFragmentNormal:
    case AircraftFragmentRare:
    case AircraftFragmentEpic:
    case AircraftFragmentLegend:
        return AnalyticsManager::OnFragmentGet(source, amount, type);
    case Wrench:
    case SliverWrench:
    case GoldenWrench:
    case TurntableRaffleTicket:
        return AnalyticsManager::OnWrenchgetGet(source, type, amount);
    default:
        return;
    }
}

} // namespace AppLogic
