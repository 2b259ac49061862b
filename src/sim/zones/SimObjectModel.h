#pragma once

#include "app/utility/ConsumeUtility.h"
#include "config/enums/ZoneEnums.h"
#include "config/rows/Conditions.h"
#include "config/rows/Currency.h"

#include <optional>

namespace AppLogic {

class DevZoneModel;
class InteractionPointOwner;
class SimManager;
struct SelfPropertyDisplayData;

/// Why an upgrade was refused. The checks run in this order and stop at the first that fails.
struct UpgradeFailures {
    std::vector<GameCurrencyNum> Costs;
    std::vector<const ConditionBase*> Conditions;
    std::vector<FailedConsume> Consumes;
};

/// What zones and facilities share: a level, and the figures that its row and the next one give.
/// Models are built anew at every map entry: remember one as a `Ref`.
class SimObjectModel : public Referable {
public:
    virtual int Id() const = 0;
    virtual int SortOnUI() const = 0;
    virtual const std::string& NameIdt() const = 0;
    virtual const std::string& DescIdt() const = 0;
    virtual const std::string& IconPath() const = 0;
    virtual const std::vector<SimObjectUiPropertyType>& GetSelfPropertyDisplayWhenSelected() const = 0;
    /// One figure of its own, with what its next level would change.
    SelfPropertyDisplayData GetSelfPropertyDisplayData(SimObjectUiPropertyType type) const;

    /// The zone itself, or the facility's.
    virtual DevZoneModel& OwnerDevZoneModel() const = 0;
    int GetTotalSettlementAmount() const; // of that zone
    /// The `DevZone` or `Facility` that it stands for; none when the scene has none.
    InteractionPointOwner* Controller() const { return _controller.Get(); }
    void SetControllerRef(InteractionPointOwner& controller);

    int Level() const { return _level; } // 0: not built
    virtual int MaxLevel() const = 0;
    bool IsMaxLevel() const { return _level >= MaxLevel(); }
    virtual bool IsBuilt() const = 0;

    // The next level. Without one the checks fail; what they find missing is appended to the list.
    std::span<const GameCurrencyNum> UpgradeCost() const;
    std::optional<GameCurrencyNum> GetFirstUpgradeCost() const;
    bool CheckUpgradeCost(std::vector<GameCurrencyNum>* outFailedList = nullptr) const;
    bool CheckNextLvUnlockCondition(std::vector<const ConditionBase*>* outFailedList = nullptr) const;
    bool CheckAndUpdateNextLvUnlockCondition(std::vector<const ConditionBase*>* outFailedList = nullptr);
    bool CheckUpgradeConsume(std::vector<FailedConsume>* outFailedList = nullptr) const;
    /// The three in that order. `isCost` asks for the first, `checkCondition` for the other two.
    bool CheckUpgrade(UpgradeFailures* outFailures = nullptr, bool isCost = true, bool checkCondition = true) const;
    bool MeetNextLevelUnlockCondition() const { return _meetNextLevelUnlockCondition; } // at the last update
    int CurrentLvContributeScore() const { return ScoreAt(_level); }
    int NextLvContributeScore() const { return ScoreAt(_level + 1); }

    /// Reads the saved level, and everything that follows from it.
    virtual void UpdateModel_LevelChange() = 0;
    void RefreshFinalCash();
    void EvaluateProperties_CrowdCapacity();

    // Only the model writes these. A figure that a level's row lacks keeps its value.
    float CurrCashMultiple = 0; // by the zone's satisfaction
    int FinalTipsIncome = 0; // in a simulated hour, after the multiple
    int CashIncome = 0, CashIncomeNextLevel = 0; // its share of what a served passenger pays
    int TipsIncome = 0, TipsIncomeNextLevel = 0;
    int CustomerFlow = 0, CustomerFlowNextLevel = 0; // passengers in a spawn cycle
    int PowerGeneration = 0, PowerGenerationNextLevel = 0;
    int PowerConsumption = 0, PowerConsumptionNextLevel = 0;
    int MaxCrowdCount = 0, MaxCrowdCountNextLevel = 0; // passengers at its points at once
    int MaxCrowdStandCount = 0, MaxCrowdStandCountNextLevel = 0;
    float InteractionTime = 0, InteractionTimeNextLevel = 0; // real seconds
    float InteractionTimeReduction = 0, InteractionTimeReductionNextLevel = 0;
    float CustomerEfficiency = 0; // passengers that one service point handles in a simulated hour

    /// The crowd's graph sets this on all that take money from passengers.
    bool IsTradeSettlement_Cache = false;

protected:
    /// What the level rows of zones and facilities have in common.
    struct LevelRow {
        const std::vector<GameCurrencyNum>& UpgradeCost;
        int ContributeScoreToDevZone;
        const std::vector<OneOf<ConditionBase>>& UnlockConditions;
        const std::vector<OneOf<ConsumeInfo>>& ConsumeList;
        const std::vector<OneOf<BuffInfo>>& BuffList;
    };

    template <class Info> static const Info* InfoAt(const std::vector<Info>& levelData, int level)
    {
        return level >= 1 && level <= std::ssize(levelData) ? &levelData[level - 1] : nullptr;
    }

    template <class Info> static std::optional<LevelRow> RowOf(const Info* info)
    {
        if (!info)
            return std::nullopt;
        return LevelRow{info->UpgradeCost, info->ContributeScoreToDevZone, info->UnlockConditions, info->ConsumeList,
            info->BuffList};
    }

    explicit SimObjectModel(SimManager& sim) : _sim(sim) { }

    virtual std::optional<LevelRow> RowAt(int level) const = 0;
    virtual bool NeedUsedForCustomerEfficiency() const { return false; }
    virtual int ExtraPowerDemand() const { return 0; } // beyond what the next row uses

    /// The first level that a model is given: the ratings count it already.
    void InitLevel(int level);
    void ChangeLevel(int level);

    SimManager& _sim;

private:
    using ChangeHook = void (DevZoneModel::*)(int oldValue, int newValue);

    int ScoreAt(int level) const;
    void EvaluateSelfProperties();
    void EvaluateProperties_InteractionTime();
    void EvaluateProperties_Power();
    void EvaluateProperties_Income();
    template <class Kind> std::optional<decltype(Kind::Value)> ValueAt(int level) const;
    template <class Kind> void Evaluate(int& current, int& nextLevel, ChangeHook onChanged);
    void Change(int& figure, int value, ChangeHook onChanged);

    int _level = 0;
    bool _meetNextLevelUnlockCondition = false;
    Ref<InteractionPointOwner> _controller;
};

} // namespace AppLogic
