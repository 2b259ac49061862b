#include "sim/zones/SimObjectModel.h"

#include "app/utility/ConditionUtility.h"
#include "app/utility/GameCurrencyUtility.h"
#include "sim/SimConfig.h"
#include "sim/SimManager.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/InteractionPointOwner.h"

namespace AppLogic {

void SimObjectModel::SetControllerRef(InteractionPointOwner& controller)
{
    _controller = controller;
}

int SimObjectModel::GetTotalSettlementAmount() const
{
    return OwnerDevZoneModel().TotalSettlementAmount;
}

std::span<const GameCurrencyNum> SimObjectModel::UpgradeCost() const
{
    const std::optional<LevelRow> next = RowAt(_level + 1);
    return next ? std::span(next->UpgradeCost) : std::span<const GameCurrencyNum>();
}

std::optional<GameCurrencyNum> SimObjectModel::GetFirstUpgradeCost() const
{
    const std::span<const GameCurrencyNum> costs = UpgradeCost();
    return costs.empty() ? std::nullopt : std::optional(costs.front());
}

bool SimObjectModel::CheckUpgradeCost(std::vector<GameCurrencyNum>* outFailedList) const
{
    return !IsMaxLevel() && (_sim.DebugUpgradeMode || GameCurrencyUtility::Check(UpgradeCost(), outFailedList));
}

bool SimObjectModel::CheckNextLvUnlockCondition(std::vector<const ConditionBase*>* outFailedList) const
{
    const std::optional<LevelRow> next = RowAt(_level + 1);
    return next && (_sim.DebugUpgradeMode || ConditionUtility::Check(next->UnlockConditions, this, outFailedList));
}

bool SimObjectModel::CheckAndUpdateNextLvUnlockCondition(std::vector<const ConditionBase*>* outFailedList)
{
    _meetNextLevelUnlockCondition = CheckNextLvUnlockCondition(outFailedList);
    return _meetNextLevelUnlockCondition;
}

bool SimObjectModel::CheckUpgradeConsume(std::vector<FailedConsume>* outFailedList) const
{
    const std::optional<LevelRow> current = RowAt(_level), next = RowAt(_level + 1);
    const auto inUse = current ? std::span(current->ConsumeList) : std::span<const OneOf<ConsumeInfo>>();
    return next
        && (_sim.DebugUpgradeMode
            || ConsumeUtility::Check(inUse, next->ConsumeList, outFailedList, ExtraPowerDemand()));
}

bool SimObjectModel::CheckUpgrade(UpgradeFailures* outFailures, bool isCost, bool checkCondition) const
{
    UpgradeFailures unwanted;
    UpgradeFailures& failures = outFailures ? *outFailures : unwanted;
    if (IsMaxLevel() || (isCost && !CheckUpgradeCost(&failures.Costs)))
        return false;
    return !checkCondition
        || (CheckNextLvUnlockCondition(&failures.Conditions) && CheckUpgradeConsume(&failures.Consumes));
}

int SimObjectModel::ScoreAt(int level) const
{
    const std::optional<LevelRow> row = RowAt(level);
    return row ? row->ContributeScoreToDevZone : 0;
}

void SimObjectModel::InitLevel(int level)
{
    _level = level;
    OwnerDevZoneModel().TotalLevel += level;
    OwnerDevZoneModel().TotalMaxLevel += MaxLevel();
    EvaluateSelfProperties();
}

void SimObjectModel::ChangeLevel(int level)
{
    const int oldLevel = std::exchange(_level, level);
    if (level != oldLevel) {
        OwnerDevZoneModel().OnLevelChanged(oldLevel, level);
        OwnerDevZoneModel().OnScoreChanged(ScoreAt(level) - ScoreAt(oldLevel));
    }
    CheckAndUpdateNextLvUnlockCondition();
    EvaluateSelfProperties();
}

/// What the row of that level gives of a kind, if there is such a row and it has such an entry.
template <class Kind> std::optional<decltype(Kind::Value)> SimObjectModel::ValueAt(int level) const
{
    const std::optional<LevelRow> row = RowAt(level);
    if (!row)
        return std::nullopt;
    const Kind* entry = nullptr;
    if constexpr (std::derived_from<Kind, BuffInfo>)
        entry = FirstOf<Kind>(row->BuffList);
    else
        entry = FirstOf<Kind>(row->ConsumeList);
    return entry ? std::optional(entry->Value) : std::nullopt;
}

template <class Kind> void SimObjectModel::Evaluate(int& current, int& nextLevel, ChangeHook onChanged)
{
    Change(current, ValueAt<Kind>(_level).value_or(current), onChanged);
    nextLevel = ValueAt<Kind>(_level + 1).value_or(current);
}

void SimObjectModel::Change(int& figure, int value, ChangeHook onChanged)
{
    const int oldValue = std::exchange(figure, value);
    if (value != oldValue)
        (OwnerDevZoneModel().*onChanged)(oldValue, value);
}

void SimObjectModel::EvaluateSelfProperties()
{
    EvaluateProperties_InteractionTime();
    EvaluateProperties_Power();
    EvaluateProperties_CrowdCapacity();
    RefreshFinalCash();
}

void SimObjectModel::RefreshFinalCash()
{
    CurrCashMultiple = OwnerDevZoneModel().GetCurrCashMultiple();
    EvaluateProperties_Income();
}

// Unlike the other figures, these are 0 where a row lacks them.
void SimObjectModel::EvaluateProperties_InteractionTime()
{
    const int nextLevel = std::min(_level + 1, MaxLevel());
    InteractionTime = ValueAt<BuffInfo_InteractionTime>(_level).value_or(0);
    InteractionTimeNextLevel = ValueAt<BuffInfo_InteractionTime>(nextLevel).value_or(0);
    InteractionTimeReduction = ValueAt<BuffInfo_InteractionTimeReduction>(_level).value_or(0);
    InteractionTimeReductionNextLevel = ValueAt<BuffInfo_InteractionTimeReduction>(nextLevel).value_or(0);

    if (NeedUsedForCustomerEfficiency() && InteractionTime > 0) {
        const float efficiency =
            SimFormulas::CustomerEfficiency(InteractionTime, _sim.TargetLevelConfig().StandardSimTimeScale());
        OwnerDevZoneModel().OnPropertiesChanged_CustomerEfficiency(
            std::exchange(CustomerEfficiency, efficiency), efficiency);
    }
}

void SimObjectModel::EvaluateProperties_Power()
{
    Evaluate<BuffInfo_Power>(
        PowerGeneration, PowerGenerationNextLevel, &DevZoneModel::OnPropertiesChanged_PowerGeneration);
    Evaluate<ConsumeInfo_Power>(
        PowerConsumption, PowerConsumptionNextLevel, &DevZoneModel::OnPropertiesChanged_PowerConsumption);
}

void SimObjectModel::EvaluateProperties_CrowdCapacity()
{
    Evaluate<BuffInfo_MaxStandCount>(
        MaxCrowdStandCount, MaxCrowdStandCountNextLevel, &DevZoneModel::OnPropertiesChanged_MaxCrowdStandCount);

    const int activePoints = _level > 0 && _controller ? _controller->GetActiveInteractionPointCount() : 0;
    Change(MaxCrowdCount, ValueAt<BuffInfo_MaxCrowdCount>(_level).value_or(activePoints),
        &DevZoneModel::OnPropertiesChanged_MaxCrowdCount);
    MaxCrowdCountNextLevel = ValueAt<BuffInfo_MaxCrowdCount>(_level + 1).value_or(MaxCrowdCount);
}

void SimObjectModel::EvaluateProperties_Income()
{
    Evaluate<BuffInfo_Customer>(CustomerFlow, CustomerFlowNextLevel, &DevZoneModel::OnPropertiesChanged_CustomerFlow);
    Evaluate<BuffInfo_Cash>(CashIncome, CashIncomeNextLevel, &DevZoneModel::OnPropertiesChanged_CashIncome);
    Evaluate<BuffInfo_Tip>(TipsIncome, TipsIncomeNextLevel, &DevZoneModel::OnPropertiesChanged_TipsIncome);
    if (ValueAt<BuffInfo_Tip>(_level)) {
        Change(FinalTipsIncome, SimFormulas::WithCashMultiple(TipsIncome, CurrCashMultiple),
            &DevZoneModel::OnPropertiesChanged_FinalTipsIncome);
    }
}

} // namespace AppLogic
