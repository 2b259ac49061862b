#include "content/tables/LevelRule.h"

#include "platform/core/Numbers.h"

#include <cmath>
#include <stdexcept>

namespace Content {
namespace {

using namespace cfg;
using Platform::RoundHalfEven;

constexpr double IncomeGrowth = 1.3;
constexpr int MostLevels = 1000;
constexpr int ZoneLevelForNewFacilities = 2;

/// Two significant digits; below 100, a multiple of 5.
std::int64_t RoundPrice(double price)
{
    const double unit = price < 100 ? 5 : std::pow(10, std::floor(std::log10(price)) - 1);
    return RoundHalfEven<std::int64_t>(std::nearbyint(price / unit) * unit);
}

template <class Figure, class Base> void AddFigure(std::vector<OneOf<Base>>& figures, double value)
{
    auto figure = std::make_shared<Figure>();
    if constexpr (std::is_same_v<decltype(Figure::Value), int>)
        figure->Value = RoundHalfEven(value);
    else
        figure->Value = static_cast<float>(value);
    figures.push_back(std::move(figure));
}

template <class Figure> void AddIncome(std::vector<OneOf<BuffInfo>>& figures, int first, int level)
{
    if (first != 0)
        AddFigure<Figure>(figures, first * std::pow(IncomeGrowth, level - 1));
}

template <class Figure> void AddLine(std::vector<OneOf<BuffInfo>>& figures, const LevelRule::Line& line, int level)
{
    if (line.size() > 2)
        throw std::invalid_argument("a figure is [first] or [first, step]");
    if (!line.empty())
        AddFigure<Figure>(figures, line[0] + (line.size() > 1 ? line[1] : 0) * (level - 1));
}

template <class Condition> OneOf<ConditionBase> Needs(int level)
{
    auto condition = std::make_shared<Condition>();
    condition->Level = level;
    return condition;
}

std::vector<SatisfactionlevelInfo> ConditionsAt(int level, const std::vector<LevelRule::Wish>& wishes)
{
    std::vector<SatisfactionlevelInfo> conditions;
    for (const LevelRule::Wish& wish : wishes) {
        if (wish.Behind < 0 || wish.Behind >= level)
            throw std::invalid_argument("Behind must be from 0 to below SatisfactionFrom");
        conditions.push_back({wish.Type, wish.Count, level - wish.Behind});
    }
    return conditions;
}

/// What the levels of zones and of facilities have in common.
template <class Entry> std::vector<Entry> LevelsOf(const LevelRule& rule)
{
    if (rule.Count < 1 || rule.Count > MostLevels)
        throw std::invalid_argument("Count must be from 1 to " + std::to_string(MostLevels));

    std::vector<Entry> levels;
    for (int level = 1; level <= rule.Count; ++level) {
        Entry& entry = levels.emplace_back();
        entry.Level = level;
        entry.ContributeScoreToDevZone = RoundHalfEven(1.0 * rule.Score * level);

        const std::int64_t price = level == 1 ? rule.Build : RoundPrice(rule.Price * std::pow(rule.Growth, level - 2));
        if (price != 0)
            entry.UpgradeCost.push_back({rule.Currency, price});
        if (rule.UsePower != 0)
            AddFigure<ConsumeInfo_Power>(entry.ConsumeList, 1.0 * rule.UsePower * level);

        AddIncome<BuffInfo_Cash>(entry.BuffList, rule.Cash, level);
        AddIncome<BuffInfo_Tip>(entry.BuffList, rule.Tip, level);
        AddLine<BuffInfo_Customer>(entry.BuffList, rule.Customer, level);
        AddLine<BuffInfo_Power>(entry.BuffList, rule.Power, level);
        AddLine<BuffInfo_MaxCrowdCount>(entry.BuffList, rule.MaxCrowdCount, level);
        AddLine<BuffInfo_MaxStandCount>(entry.BuffList, rule.MaxStandCount, level);
        AddLine<BuffInfo_InteractionTime>(entry.BuffList, rule.InteractionTime, level);
    }
    return levels;
}

} // namespace

void LevelRule::WriteOut(std::vector<DevZoneLevelInfo>& levels) const
{
    levels = LevelsOf<DevZoneLevelInfo>(*this);
    for (DevZoneLevelInfo& entry : levels) {
        entry.UpgradeTime = entry.Level == 1 ? BuildTime : RoundHalfEven(1.0 * TimeStep * (entry.Level - 1));
        if (entry.Level >= SatisfactionFrom) {
            entry.PassingConditions = ConditionsAt(entry.Level, Passing);
            entry.SatisfactoryConditions = ConditionsAt(entry.Level, Satisfied);
        }
    }
    if (Rating != 0)
        levels.front().UnlockConditions.push_back(Needs<Condition_GlobalLevel>(Rating));
    if (Rating != 0 && RatingOnMap != 0) {
        const auto score = std::make_shared<Condition_SimLevelScore>();
        score->SimLevelId = RatingOnMap;
        score->TargetScore = Rating;
        levels.front().UnlockConditions.push_back(score);
    }
}

void LevelRule::WriteOut(std::vector<FacilityLevelInfo>& levels) const
{
    if (BuildTime != 0 || TimeStep != 0 || Rating != 0 || RatingOnMap != 0 || !Passing.empty() || !Satisfied.empty())
        throw std::invalid_argument("BuildTime, TimeStep, Rating and satisfaction are for zones");

    levels = LevelsOf<FacilityLevelInfo>(*this);
    for (FacilityLevelInfo& entry : levels) {
        if (entry.Level > 1)
            entry.UnlockConditions.push_back(Needs<Condition_SelfDevZoneLevel>(entry.Level));
        else if (Build != 0)
            entry.UnlockConditions.push_back(Needs<Condition_SelfDevZoneLevel>(ZoneLevelForNewFacilities));
    }
}

} // namespace Content
