/*
 * Raises the levels of zones and facilities, at once or after a building time. A facility gains
 * its level in one call; a zone with a building time waits in _upgradingDevZoneModels until
 * TickDevZonePart sees no time left, or diamonds finish it early. Both ways end in
 * ApplyDevZoneUpgrade. Throughout, the archive record is written first, then the model is
 * refreshed, then the scene, and only then are events sent, so listeners meet the new state.
 */
#include "sim/SimManager.h"
#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/ads/AdEventManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/states/SelectedDevZoneState.h"
#include "app/utility/GameCurrencyUtility.h"
#include "crowd/CrowdManager.h"
#include "framework/audio/AudioManager.h"
#include "framework/messages/MessageSystem.h"
#include "framework/time/AppTimeUtil.h"
#include "progression/guides/TutorialManager.h"
#include "records/RecordTransaction.h"
#include "sim/SimConfig.h"
#include "sim/SimEvents.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/Facility.h"
#include "sim/zones/FacilityModel.h"
#include "ui/messages/GameMessageManager.h"

namespace AppLogic {
namespace {

// Brings the visible zone and its facilities in line with their models, so the models must be
// refreshed first. Either kind may have no controller, and is then passed over.
void UpdateSceneOf(const DevZoneModel& zone)
{
    if (DevZone* controller = zone.RefController())
        controller->UpdateByModel();
    for (const FacilityModel* facility : zone.FacilityModelList()) {
        if (Facility* controller = facility->RefController())
            controller->UpdateByModel();
    }
}

// Reads the maximum from the model, so it must follow UpdateModel_LevelChange; earlier, the last
// level would miss its extra particle.
void Celebrate(DevZone& zone)
{
    zone.PlayUpgradeParticle();
    if (zone.RefModel().IsMaxLevel())
        zone.PlayReachMaxLvParticle();
    zone.PlayZoneUpgradeAnim();
}

/// This zone's open page takes the form that fits its new state. Another zone's stays: a tap may be on its way.
void ShowOnOpenPage(DevZoneModel& zone)
{
    SelectedDevZoneState& state = SelectedDevZoneState::Get();
    if (state.IsActive() && state.SelectedDevZone() == &zone)
        state.SwitchSelectedDevZone(zone);
}

} // namespace

// Callers pay before they touch the record or the model, so the cost is read from the same state
// that was checked.
void SimManager::PayUpgrade(const SimObjectModel& model) const
{
    if (DebugUpgradeMode)
        return;
    for (const GameCurrencyNum& cost : model.UpgradeCost()) {
        GameCurrencyUtility::Cost(cost);
        // Only these three currencies are reported; a cost of another type is still paid.
        if (cost.Type == GameCurrencyType::Cash)
            AnalyticsManager::OnCashConsume("airport_levelup_cash", cost.Num);
        else if (cost.Type == GameCurrencyType::Diamond)
            AnalyticsManager::OnGemConsume("facility_diamond", cost.Num);
        else if (cost.Type == GameCurrencyType::Gold)
            AnalyticsManager::OnGoldConsume("airport_levelup_gold", cost.Num);
    }
}

bool SimManager::CanUpgradeSimObject(const SimObjectModel& simObjectModel, UpgradeFailures* outFailures) const
{
    // Null for a facility, which therefore never counts as busy here. A busy zone is refused
    // before CheckUpgrade runs, so outFailures gets no entry for it.
    const auto* zone = dynamic_cast<const DevZoneModel*>(&simObjectModel);
    const bool isBusy = zone && (zone->IsUpgrading() || zone->IsWaitingForOthers());
    return !isBusy && simObjectModel.CheckUpgrade(outFailures);
}

bool SimManager::TryUpgradeSimObject(SimObjectModel& simObjectModel, UpgradeFailures* outFailures)
{
    if (auto* facility = dynamic_cast<FacilityModel*>(&simObjectModel))
        return TryUpgradeFacility(*facility, /*isCost=*/true, /*checkCondition=*/true, outFailures);
    return TryStartUpgradeDevZone(simObjectModel.OwnerDevZoneModel(), outFailures);
}

bool SimManager::TryUpgradeFacility(
    FacilityModel& facility, bool isCost, bool checkCondition, UpgradeFailures* outFailures)
{
    // With isCost false the upgrade is also free: PayUpgrade is skipped below.
    if (!facility.CheckUpgrade(outFailures, isCost, checkCondition))
        return false;

    {
        RecordTransaction transaction(ETransactionName::FacilityUpgrade, /*isEssential=*/true);
        if (isCost)
            PayUpgrade(facility);
        // Level() + 1 has to be read before the model is refreshed. The assignment replaces the
        // whole record, or creates it for a facility that had none.
        _facilityArchiveMap[facility.Id()] = {.FacilityId = facility.Id(), .Level = facility.Level() + 1};
        facility.UpdateModel_LevelChange();
        if (Facility* controller = facility.RefController()) {
            controller->UpdateByModel();
            controller->PlayUpgradeParticle();
            controller->PlayFacilityUpgradeAnim();
        }
        // A facility's new level may meet conditions elsewhere, so all of them are checked again
        // before the event goes out.
        UpdateAllSimObjectUnlockCondition();
        MessageSystem::Send(FacilityUpgradeEvent{&facility});
    }
    AnalyticsManager::OnAreaItemLeUp(false, facility.OwnerDevZoneModel().Id(), facility.Id(), facility.Level());
    AudioManager::PlaySound(AudioClipName::StartBuilding);
    return true;
}

bool SimManager::TryStartUpgradeDevZone(int devZoneId)
{
    DevZoneModel* zone = _devZoneModels.Find(devZoneId);
    return zone && TryStartUpgradeDevZone(*zone);
}

bool SimManager::TryStartUpgradeDevZone(DevZoneModel& zone, UpgradeFailures* outFailures)
{
    if (!CanUpgradeSimObject(zone, outFailures))
        return false;

    RecordTransaction transaction(ETransactionName::DevZoneUpgrade, /*isEssential=*/true);
    PayUpgrade(zone);
    // Used only if the zone has no record yet; try_emplace leaves an existing one as it is.
    // StartUpgradeDevZone and ApplyDevZoneUpgrade look the record up with at(), which throws
    // without this entry.
    const DevZoneArchive firstArchive{.DevZoneId = zone.Id(), .State = zone.CurrentState(), .Level = zone.Level()};
    DevZoneArchive& archive = _devZoneArchiveMap.try_emplace(zone.Id(), firstArchive).first->second;
    archive.LastStartUpgradeTimeStamp = AppTimeUtil::GetNow();
    // Seconds gained during an earlier upgrade must not shorten this one.
    archive.AcceleratedUpgrade = 0;

    // An UpgradeTime below 1 completes within this call, and the zone never joins the waiting
    // list.
    if (zone.NextLevelInfo()->UpgradeTime < 1)
        ApplyDevZoneUpgrade(zone);
    else
        StartUpgradeDevZone(zone);
    return true;
}

void SimManager::StartUpgradeDevZone(DevZoneModel& zone)
{
    if (DevZone* controller = zone.RefController())
        _crowd->ClearCrowd(*controller);
    // IsBuilt still answers for the time before this upgrade, as the model is refreshed two steps
    // later. A first build thus becomes UnderConstruction, and later ones Upgrading.
    _devZoneArchiveMap.at(zone.Id()).State = zone.IsBuilt() ? DevZoneState::Upgrading : DevZoneState::UnderConstruction;
    _upgradingDevZoneModels.push_back(&zone);
    zone.UpdateModel_LevelChange();
    UpdateSceneOf(zone);
    ShowOnOpenPage(zone);
}

void SimManager::TickDevZonePart()
{
    // By index, since a finished zone leaves the list, and whoever hears of it may finish others
    for (size_t i = _upgradingDevZoneModels.size(); i-- > 0;) {
        // Counting down, an erase shifts only entries already visited. The size is tested again
        // because it can shrink by more than one: if finishing entry 2 of 3 empties the list,
        // indices 1 and 0 are skipped.
        if (i < _upgradingDevZoneModels.size() && _upgradingDevZoneModels[i]->GetUpgradeTimeRemain() <= 0)
            ApplyDevZoneUpgrade(*_upgradingDevZoneModels[i]);
    }
}

// Needs an existing record. Reached from the tick, from an upgrade without building time and from
// a paid completion.
void SimManager::ApplyDevZoneUpgrade(DevZoneModel& zone)
{
    // Comes before the events, so that a listener can't cause the tick to finish this zone twice.
    // For a zone that never waited, nothing is erased.
    std::erase(_upgradingDevZoneModels, &zone);
    {
        RecordTransaction transaction(ETransactionName::DevZoneUpgradeComplete, /*isEssential=*/true);
        DevZoneArchive& archive = _devZoneArchiveMap.at(zone.Id());
        archive.State = DevZoneState::Operational;
        // Counts from the recorded level and stops at the maximum: with a maximum of 5, level 4
        // becomes 5 and 5 stays 5.
        archive.Level = std::min(zone.MaxLevel(), archive.Level + 1);
        archive.NearestUpgradingStateAcceleratedCount = 0;
    }

    zone.UpdateModel_LevelChange();
    UpdateSceneOf(zone);
    if (DevZone* controller = zone.RefController())
        Celebrate(*controller);
    // Other zones may wait for this one, so their states are settled before any listener hears of
    // the upgrade.
    UpdateAllSimObjectUnlockCondition();
    UpdateIncomeData(); // an offer for the time away, which is paid by it, may be on show
    MessageSystem::Send(DevZoneUpgradeEvent{&zone});
    MessageSystem::Send(GlobalDevZoneLevelChanged{zone.Id(), zone.Level()});
    ShowOnOpenPage(zone);
    AnalyticsManager::OnAreaItemLeUp(true, zone.Id(), zone.Id(), zone.Level());
    AudioManager::PlaySound(AudioClipName::CompleteBuilding);
}

void SimManager::UpdateAllSimObjectUnlockCondition()
{
    for (DevZoneModel* zone : _devZoneModels.List()) {
        // Kept to tell whether UpdateState changes anything. Only a changed zone gets the full
        // scene update; the rest just refresh their art state.
        const DevZoneState oldState = zone->CurrentState();
        zone->UpdateState(); // the zone that it waited for may have been built
        zone->CheckAndUpdateNextLvUnlockCondition();
        if (zone->CurrentState() != oldState)
            UpdateSceneOf(*zone);
        else if (DevZone* controller = zone->RefController())
            controller->UpdateArtStateControl();
    }
    for (FacilityModel* facility : _facilityModels.List())
        facility->CheckAndUpdateNextLvUnlockCondition();
    // Comes last, as the choice of zone depends on which ones are built by now.
    TryShowUnlockProcessBar();
}

void SimManager::DebugLevelAllDevZoneAndFacilityUntilMax()
{
    RecordTransaction transaction(ETransactionName::Debug, /*isEssential=*/true);
    _isRaisingEverything = true;
    // Every zone is about to be operational, so none may be left for the tick to finish.
    _upgradingDevZoneModels.clear();
    for (DevZoneModel* zone : _devZoneModels.List()) {
        // Creates the record if there is none, which is why the id is filled in by hand.
        DevZoneArchive& archive = _devZoneArchiveMap[zone->Id()];
        archive.DevZoneId = zone->Id();
        archive.State = DevZoneState::Operational;
        archive.Level = zone->MaxLevel();
        archive.NearestUpgradingStateAcceleratedCount = 0;
        zone->UpdateModel_LevelChange();
        for (FacilityModel* facility : zone->FacilityModelList()) {
            _facilityArchiveMap[facility->Id()] = {.FacilityId = facility->Id(), .Level = facility->MaxLevel()};
            facility->UpdateModel_LevelChange();
        }
        UpdateSceneOf(*zone);
    }
    _isRaisingEverything = false;

    // Done once after the loop instead of once for each zone and facility.
    ReEvaluateAllSimGlobalRatingProvide();
    App::Instance().AccountManager().EvaluateGlobalRating(/*sendRatingChangeEvent=*/true);
    UpdateAllSimObjectUnlockCondition();
    if (DevZoneModel* shown = SelectedDevZoneState::Get().SelectedDevZone())
        ShowOnOpenPage(*shown);
    // A second loop, so that no listener sees some zones raised and others not yet.
    for (DevZoneModel* zone : _devZoneModels.List()) {
        MessageSystem::Send(DevZoneUpgradeEvent{zone});
        MessageSystem::Send(GlobalDevZoneLevelChanged{zone->Id(), zone->Level()});
        for (FacilityModel* facility : zone->FacilityModelList())
            MessageSystem::Send(FacilityUpgradeEvent{facility});
    }
}

bool SimManager::TryAccelerateDevZoneUpgrade(int devZoneId)
{
    const Ref<DevZoneModel> zone = _devZoneModels.Find(devZoneId);
    if (!zone || !zone->IsUpgrading() || zone->UpgradeAccelerateTimesRemain() < 1
        || zone->UpgradeAccelerateCoolDownRemain() > 0)
        return false;

    // The result is that of TryCallAdEvent; the time is gained only in the callback. Holding a Ref
    // lets the callback test the zone again.
    return App::Instance().AdEventManager().TryCallAdEvent(AdEventId::DevZoneUpgradeAccelerate, [this, zone] {
        if (zone && zone->IsUpgrading()) // the work may have ended during the video
            OnAccelerateAdReward(*zone);
    });
}

void SimManager::OnAccelerateAdReward(const DevZoneModel& zone)
{
    // Based on the time left when the reward arrives, not when the player asked for it.
    const float seconds = GetDevZoneUpgradeAccelerateTime(zone.GetUpgradeTimeRemain());
    DoAccelerateDevZoneUpgrade(zone.Id(), seconds, /*countAccelerated=*/true);
    MessageSystem::Send(DevZoneUpgradeAcceleratedEvent{});
}

float SimManager::GetDevZoneUpgradeAccelerateTime(float remainTime) const
{
    return SimFormulas::AccelerateSeconds(remainTime, SimConfig::Instance().DevZoneUpgradeAccelerateRangeDatas);
}

// Changes the record alone. The zone is finished by the next TickDevZonePart that finds no time
// left.
void SimManager::DoAccelerateDevZoneUpgrade(int devZoneId, float seconds, bool countAccelerated)
{
    const auto found = _devZoneArchiveMap.find(devZoneId);
    if (found == _devZoneArchiveMap.end())
        return;
    DevZoneArchive& archive = found->second;
    archive.AcceleratedUpgrade += seconds;
    // When not counted, the seconds are still added, but the count and the time of the last
    // acceleration stay as they were.
    if (countAccelerated) {
        ++archive.NearestUpgradingStateAcceleratedCount;
        archive.LastUpgradeAccelerateTimeStamp = AppTimeUtil::GetNow();
    }
}

int SimManager::EvaluateDevZoneUpgradeCompleteAtOnceCost(float upgradeTimeRemain) const
{
    // Free during the welcome guide, though CompleteDevZoneUpgradeAtOnce still runs its check and
    // payment with 0.
    if (TutorialManager::IsGuideRunning(WelcomeGuide))
        return 0;
    return SimFormulas::CompleteAtOnceCost(
        upgradeTimeRemain, SimConfig::Instance().DevZoneUpgradeCompleteAtOnceCostFactor);
}

bool SimManager::CompleteDevZoneUpgradeAtOnce(int devZoneId)
{
    DevZoneModel* zone = _devZoneModels.Find(devZoneId);
    if (!zone || !zone->IsUpgrading() || zone->IsMaxLevel())
        return false;

    AccountManager& account = App::Instance().AccountManager();
    // Worked out once, so that the amount checked, the shortfall shown and the amount paid agree
    // while the remaining time runs down.
    const int cost = EvaluateDevZoneUpgradeCompleteAtOnceCost(zone->GetUpgradeTimeRemain());
    if (!account.CheckCurrencyCost(GameCurrencyType::Diamond, cost)) {
        // Asks for the missing part only: at a cost of 50 with 20 in hand, 30. Nothing has been
        // paid, and the zone goes on building.
        GameMessageManager::OpenQuickDiamondPage(cost - account.GetCurrency(GameCurrencyType::Diamond));
        return false;
    }

    // One transaction, so that no save holds the payment without the level
    RecordTransaction transaction(ETransactionName::DevZoneUpgradeComplete, /*isEssential=*/true);
    account.CostCurrency(GameCurrencyType::Diamond, cost);
    AnalyticsManager::OnGemConsume("speedup_building", cost);
    // Also takes the zone off the waiting list, so the tick won't complete it again.
    ApplyDevZoneUpgrade(*zone);
    return true;
}

} // namespace AppLogic
