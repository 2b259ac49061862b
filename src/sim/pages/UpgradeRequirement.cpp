/*
 * Picks the one obstacle to report before a zone or facility can rise a level, and pairs its
 * localised tip with a callback that leads to the remedy. One entry point goes through needed
 * zones, unlock conditions and power, in that order; the other looks at the cost. The callbacks
 * run later than the search, so they capture ids and enum values, not references to models.
 */
#include "sim/pages/UpgradeRequirement.h"

#include "app/states/SelectedDevZoneState.h"
#include "framework/localization/UiUtility.h"
#include "sim/SimManager.h"
#include "sim/pages/DevZoneOperatePage.h"
#include "sim/zones/DevZoneModel.h"

#include <stdexcept>

namespace AppLogic {

namespace {

std::string ZoneLevelTip(const std::string& zoneNameIdt, int level)
{
    return UiUtility::GetText("Ui_RequirementTip_DevZoneLevel", UiUtility::GetText(zoneNameIdt), level);
}

UpgradeRequirement OtherZoneRequirement(const DevZoneInfo& zone, int level)
{
    return {ZoneLevelTip(zone.IdtName, level), [id = zone.Id] { SimManager::Instance().SelectDevZone(id); }};
}

UpgradeRequirement RatingRequirement(int rating, AppStateId remedy)
{
    return {UiUtility::GetText("Ui_RequirementTip_PlayerLevel", rating),
        [remedy] { AppStateMachine::Instance().GoTo(remedy, /*pushToStack=*/false); }};
}

void SelectOwnZone()
{
    // The page is looked up when the remedy is used, and without one nothing happens.
    if (DevZoneOperatePage* page = SelectedDevZoneState::Get().RefOperatePage())
        page->OnCellClick(0);
}

void SelectPowerZone()
{
    SimManager& sim = SimManager::Instance();
    if (const auto powerZones = sim.DevZoneModels().OfType(DevZoneType::Power); !powerZones.empty())
        sim.SelectDevZone(*powerZones.front());
}

std::optional<UpgradeRequirement> Explain(const ConditionBase& condition, const SimObjectModel& model)
{
    const DevZoneModel& ownZone = model.OwnerDevZoneModel();
    // A zone counts as its own owner, so comparing addresses tells a facility from a zone.
    const bool isFacility = &model != &ownZone;

    // For a zone itself this condition falls through, and ends as none unless a later case
    // matches.
    if (const auto* own = condition.As<Condition_SelfDevZoneLevel>(); own && isFacility)
        return UpgradeRequirement{ZoneLevelTip(ownZone.NameIdt(), own->Level), SelectOwnZone};
    if (const auto* other = condition.As<Condition_DevZoneLevel>())
        return OtherZoneRequirement(*other->Id_Ref, other->Level);
    if (const auto* score = condition.As<Condition_SimLevelScore>()) {
        return RatingRequirement(
            score->TargetScore, isFacility ? AppStateId::Sim_MainPageState : AppStateId::RatingHelpState);
    }
    if (const auto* rating = condition.As<Condition_GlobalLevel>())
        return RatingRequirement(rating->Level, AppStateId::RatingHelpState);
    return std::nullopt;
}

const char* TipIdtOf(GameCurrencyType currency)
{
    switch (currency) {
    case GameCurrencyType::Cash:
        return "Ui_RequirementTip_Cash";
    case GameCurrencyType::Diamond:
        return "Ui_RequirementTip_Diamond";
    case GameCurrencyType::Gold:
        return "Ui_RequirementTip_Gold";
    default:
        throw std::out_of_range("An upgrade can't cost " + ToString(currency));
    }
}

} // namespace

std::optional<UpgradeRequirement> FindUnlockOrPowerRequirement(SimObjectModel& model)
{
    if (model.IsMaxLevel())
        return std::nullopt;

    // Needed zones come before the model's own conditions. A saved level below 1 is reported as a
    // need for level 1; null entries are skipped.
    if (const DevZoneModel& zone = model.OwnerDevZoneModel(); zone.IsWaitingForOthers()) {
        for (const DevZoneInfo* needed : zone.Info().ActiveDependent_Ref) {
            if (needed && SimManager::Instance().SavedLevel(*needed) < 1)
                return OtherZoneRequirement(*needed, 1);
        }
    }

    std::vector<const ConditionBase*> failed;
    // Only the first failure is explained, so the next one shows once that is met. A failed check
    // ends the search even when nothing explains it, and power isn't looked at.
    if (!model.CheckAndUpdateNextLvUnlockCondition(&failed))
        return failed.empty() ? std::nullopt : Explain(*failed.front(), model);
    if (!model.CheckUpgradeConsume())
        return UpgradeRequirement{UiUtility::GetText("Ui_RequirementTip_Power"), SelectPowerZone};
    return std::nullopt;
}

std::optional<UpgradeRequirement> FindCostRequirement(const SimObjectModel& model)
{
    std::vector<GameCurrencyNum> missing;
    // The test for an empty list guards `front()` below.
    if (model.CheckUpgradeCost(&missing) || missing.empty())
        return std::nullopt;

    // The type is copied out because `missing` is gone by the time the callback runs.
    const GameCurrencyType currency = missing.front().Type;
    return UpgradeRequirement{UiUtility::GetText(TipIdtOf(currency)),
        [currency] { SelectedDevZoneState::Get().OnCurrencyRequirementGoTo(currency); }};
}

} // namespace AppLogic
