/*
 * Holds the level, the state and the running totals of one zone. Level and state are taken from
 * the manager at the start and again in UpdateModel_LevelChange. Changes of properties come in as
 * old and new values, and the hooks move the totals by the difference, send a merged event and
 * pass some of them on to the manager. Upgrade times and satisfaction aren't stored but worked out
 * at each call, from the zone's archive and its facilities.
 */
#include "sim/zones/DevZoneModel.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "framework/messages/MergeMessageSystem.h"
#include "framework/time/AppTimeUtil.h"
#include "sim/SimConfig.h"
#include "sim/SimEvents.h"
#include "sim/SimManager.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/FacilityModel.h"

#include <algorithm>

namespace AppLogic {
namespace {

float CashMultipleOf(SatisfactionType satisfaction)
{
    const SimConfig& config = SimConfig::Instance();
    if (satisfaction == SatisfactionType::Satisfied)
        return config.CashMultiple_Satisfied;
    // Whatever is neither Satisfied nor Angry gets the multiple for Passed.
    return satisfaction == SatisfactionType::Angry ? config.CashMultiple_Angry : config.CashMultiple_Passed;
}

} // namespace

DevZoneModel::DevZoneModel(SimManager& sim, const DevZoneInfo& info, const DevZoneUpgradeInfo& upgradeInfo)
    : SimObjectModel(sim), _info(info), _upgradeInfo(upgradeInfo)
{
    InitLevel(_sim.SavedLevel(_info));
    UpdateState();
}

DevZone* DevZoneModel::RefController() const
{
    // The cast isn't checked, so a zone's model must never be given a controller of another type.
    return static_cast<DevZone*>(Controller());
}

const std::vector<SimObjectUiPropertyType>& DevZoneModel::GetSelfPropertyDisplayWhenSelected() const
{
    return _info.SimobjectUiPropertyList;
}

void DevZoneModel::UpdateModel_LevelChange()
{
    ChangeLevel(_sim.SavedLevel(_info));
    UpdateState();
}

void DevZoneModel::UpdateState()
{
    // The state is a copy. IsUpgrading and the other tests are only as fresh as the last call of
    // this method.
    _currentState = _sim.GetDevZoneCurrentState(Id());
}

bool DevZoneModel::IsUpgrading() const
{
    return _currentState == DevZoneState::UnderConstruction || _currentState == DevZoneState::Upgrading;
}

bool DevZoneModel::IsWaitingForOthers() const
{
    // Being inactive isn't enough: a zone whose dependencies are met is no longer waiting.
    return _currentState == DevZoneState::Inactive && !_sim.IsMeetDevZoneDependent(_info);
}

void DevZoneModel::AddFacility(FacilityModel& facility)
{
    // Only the address is kept, so the facility must live for as long as this list is used.
    _facilityModelList.push_back(&facility);
}

// The facilities that it comes with start drawing power when it is built.
int DevZoneModel::ExtraPowerDemand() const
{
    if (IsBuilt())
        return 0;
    int demand = 0;
    for (const FacilityModel* facility : _facilityModelList)
        demand += facility->DefaultPowerConsume();
    return demand;
}

double DevZoneModel::UpgradeTimeSpent() const
{
    // Read without a null check, so callers have to make sure first that the zone is upgrading.
    const DevZoneArchive& archive = *_sim.GetDevZoneArchive(Id()); // only an archive can say "upgrading"
    // Time gained by acceleration counts like time that has passed: 100 seconds since the start
    // and 30 gained make 130.
    return archive.AcceleratedUpgrade + (AppTimeUtil::GetNow() - archive.LastStartUpgradeTimeStamp);
}

float DevZoneModel::GetUpgradeTimeRemain() const
{
    // At the highest level there is no next level to read the time from, so this has to come
    // before NextLevelInfo is used.
    if (!IsUpgrading() || IsMaxLevel())
        return 0;
    // Of 200 seconds with 130 spent, 70 remain. Work that is overdue gives 0 and not a negative
    // time.
    return static_cast<float>(std::max(0.0, NextLevelInfo()->UpgradeTime - UpgradeTimeSpent()));
}

float DevZoneModel::GetUpgradeProgress() const
{
    // Covers zones that aren't upgrading as well as finished work, and so keeps UpgradeTimeSpent
    // from being called without an archive.
    if (GetUpgradeTimeRemain() <= 0)
        return 1;
    // 130 of 200 seconds give 0.65. The divisor is kept at 1 or more, so it can't be zero.
    return Clamp01(static_cast<float>(UpgradeTimeSpent() / std::max(NextLevelInfo()->UpgradeTime, 1)));
}

int DevZoneModel::MaxUpgradeAccelerateTimesLimit() const
{
    return SimConfig::Instance().DevZoneUpgradeAccelerateTimesLimit;
}

int DevZoneModel::NearestUpgradeAcceleratedTimes() const
{
    const DevZoneArchive* archive = _sim.GetDevZoneArchive(Id());
    return archive ? archive->NearestUpgradingStateAcceleratedCount : 0;
}

int DevZoneModel::UpgradeAccelerateTimesRemain() const
{
    // A count above the limit, as after the limit was lowered, gives 0.
    return std::max(0, MaxUpgradeAccelerateTimesLimit() - NearestUpgradeAcceleratedTimes());
}

double DevZoneModel::UpgradeAccelerateCoolDownRemain() const
{
    const DevZoneArchive* archive = _sim.GetDevZoneArchive(Id());
    const double sinceLast = archive ? AppTimeUtil::GetNow() - archive->LastUpgradeAccelerateTimeStamp : 0;
    // With a cooldown of 60 and the last use 45 ago, 15 are left; after it has run out, the result
    // stays 0.
    return std::max(0.0, SimConfig::Instance().DevZoneUpgradeAccelerateCd - sinceLast);
}

bool DevZoneModel::IsNeedSatisfaction() const
{
    const DevZoneLevelInfo* level = CurrentLevelInfo();
    // A level without conditions of either kind asks for nothing, and CurrentSatisfaction then
    // answers Passed without counting.
    return level && (!level->PassingConditions.empty() || !level->SatisfactoryConditions.empty());
}

SatisfactionType DevZoneModel::CurrentSatisfaction() const
{
    if (!IsNeedSatisfaction())
        return SatisfactionType::Passed;
    const DevZoneLevelInfo& level = *CurrentLevelInfo();
    // Tested first, so the passing conditions only decide between Passed and Angry.
    if (Satisfaction_SatisfiedCount() == std::ssize(level.SatisfactoryConditions))
        return SatisfactionType::Satisfied;
    // All passing conditions must hold. With none of them, 0 equals 0 and the zone passes.
    const bool passes = Satisfaction_PassCount() == std::ssize(level.PassingConditions);
    return passes ? SatisfactionType::Passed : SatisfactionType::Angry;
}

int DevZoneModel::Satisfaction_SatisfiedCount() const
{
    // The test for being built comes first because the current level is read without a null check.
    return IsBuilt() ? GetSatisfactoryConditionsCompliantCount(CurrentLevelInfo()->SatisfactoryConditions) : 0;
}

int DevZoneModel::Satisfaction_PassCount() const
{
    return IsBuilt() ? GetSatisfactoryConditionsCompliantCount(CurrentLevelInfo()->PassingConditions) : 0;
}

int DevZoneModel::GetSatisfactoryConditionsCompliantCount(std::span<const SatisfactionlevelInfo> conditions) const
{
    return static_cast<int>(std::ranges::count_if(conditions, [&](const SatisfactionlevelInfo& condition) {
        // Each condition is counted by itself, so one facility can help to meet several of them.
        return GetTargetSatisfactionCompliantCount(condition) >= condition.TargetCount;
    }));
}

int DevZoneModel::GetTargetSatisfactionCompliantCount(const SatisfactionlevelInfo& condition) const
{
    // Facilities above the wanted level count too. If level 3 is asked for, built ones of that
    // type at levels 2, 3 and 5 give 2.
    return static_cast<int>(std::ranges::count_if(_facilityModelList, [&](const FacilityModel* facility) {
        return facility->Info().Type == condition.TargetFacilityType && facility->IsBuilt()
            && facility->Level() >= condition.TargetLevel;
    }));
}

float DevZoneModel::GetCurrCashMultiple()
{
    // Below this rating satisfaction has no effect on cash, and the multiple is 1.
    const bool countsYet =
        App::Instance().AccountManager().GlobalRating() >= SimConfig::Instance().SatisfactionUnlockLevel;
    // Also stored in the member, which therefore shows the result of the last call and doesn't
    // follow later changes by itself.
    CurrCashMultiple = countsYet ? CashMultipleOf(CurrentSatisfaction()) : 1;
    return CurrCashMultiple;
}

template <class Number> void DevZoneModel::MoveTotal(Number& total, Number oldValue, Number newValue)
{
    // Returns before the event too, so listeners aren't told of a change that moved nothing.
    if (newValue == oldValue)
        return;
    // Only the difference is added, so one total can take in many sources: at 50, a change from 10
    // to 14 makes 54. It stays right only if each old value is the one that was counted before.
    total += newValue - oldValue;
    MergeMessageSystem<DevZoneDataChangeEvent>::Send({this});
}

void DevZoneModel::OnLevelChanged(int oldLevel, int newLevel)
{
    MoveTotal(TotalLevel, oldLevel, newLevel);
    // The counter gets the difference, which is negative when the level falls.
    _sim.ChangeSimLevelUpgradeCounter(newLevel - oldLevel);
}

void DevZoneModel::OnScoreChanged(int scoreDelta)
{
    _sim.OnDevZoneRatingChange(Id(), scoreDelta);
}

void DevZoneModel::OnPropertiesChanged_CustomerEfficiency(float oldValue, float newValue)
{
    MoveTotal(TotalCustomerEfficiency, oldValue, newValue);
}

void DevZoneModel::OnPropertiesChanged_PowerGeneration(int oldValue, int newValue)
{
    MoveTotal(TotalPowerGeneration, oldValue, newValue);
    // Called even when both values are equal, as the early return in MoveTotal ends only that
    // method. The same goes for the other hooks that report to the manager after it.
    _sim.OnUpdatePowerGeneration(oldValue, newValue);
}

void DevZoneModel::OnPropertiesChanged_PowerConsumption(int oldValue, int newValue)
{
    MoveTotal(TotalPowerConsumption, oldValue, newValue);
    _sim.OnUpdateElectricityConsumption(oldValue, newValue);
}

void DevZoneModel::OnPropertiesChanged_MaxCrowdCount(int oldValue, int newValue)
{
    MoveTotal(TotalCapacity, oldValue, newValue);
}

void DevZoneModel::OnPropertiesChanged_MaxCrowdStandCount(int oldValue, int newValue)
{
    // Shares its total with OnPropertiesChanged_MaxCrowdCount, so TotalCapacity holds both kinds
    // of places, while only the standing ones are reported to the manager.
    MoveTotal(TotalCapacity, oldValue, newValue);
    _sim.OnUpdateMaxStandCount(oldValue, newValue);
}

void DevZoneModel::OnPropertiesChanged_CustomerFlow(int oldValue, int newValue)
{
    MoveTotal(TotalCustomerFlow, oldValue, newValue);
}

void DevZoneModel::OnPropertiesChanged_CashIncome(int oldValue, int newValue)
{
    MoveTotal(TotalSettlementAmount, oldValue, newValue);
}

void DevZoneModel::OnPropertiesChanged_TipsIncome(int oldValue, int newValue)
{
    MoveTotal(TotalTips, oldValue, newValue);
}

void DevZoneModel::OnPropertiesChanged_FinalTipsIncome(int oldValue, int newValue)
{
    // Goes to the manager alone. TotalTips follows the plain tips income above, so it doesn't move
    // here and no event is sent.
    _sim.OnUpdateTip(oldValue, newValue);
}

} // namespace AppLogic
