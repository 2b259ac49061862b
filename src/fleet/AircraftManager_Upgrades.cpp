/*
 * Changes what the player owns: unlocks aircraft, raises ranks and equipment levels, swaps
 * specialties and settles exchange offers. An upgrade checks the state, opens a RecordTransaction,
 * checks and takes the price, writes the archive entry, lets the model read itself again, then
 * refreshes the hint and sends an event. The archive is the source and the models are derived from
 * it, so an archive change without the matching Update call leaves the model stale. Most refusals
 * just return, but a rank or level request for an aircraft that isn't owned throws.
 */
#include "fleet/AircraftManager.h"

#include "app/App.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/utility/GameCurrencyUtility.h"
#include "framework/console/GameConsole.h"
#include "framework/messages/MessageSystem.h"
#include "orders/board/OrderManager.h"
#include "platform/core/Log.h"
#include "platform/core/Text.h"
#include "records/RecordTransaction.h"
#include "ui/hints/GameUIHintManager.h"

#include <algorithm>

namespace AppLogic {
namespace {

bool CanPay(const std::vector<GameCurrencyNum>* costs, const char* errorWhenMissing)
{
    // A missing list means there is no table entry for the present rank or level. Callers test for
    // the maximum first, so null is treated as a data error and not as free.
    if (!costs)
        throw std::logic_error(errorWhenMissing);
    return GameCurrencyUtility::Check(*costs);
}

/// Pays line by line, and reports each. Fragments without a source aren't reported.
void Pay(const std::vector<GameCurrencyNum>& costs, std::string_view widgetSource, std::string_view fragmentSource = {})
{
    using enum GameCurrencyType;
    for (const GameCurrencyNum& cost : costs) {
        // Nothing here tests the balance, so the whole list has to pass Check beforehand.
        GameCurrencyUtility::Cost(cost);
        if (cost.Type == Gold)
            AnalyticsManager::OnGoldConsume("aircraft_levelup_gold", cost.Num);
        else if (cost.Type == Widget || cost.Type == AdvancedWidget)
            AnalyticsManager::OnWidgetConsume(widgetSource, cost.Type, cost.Num);
        else if (!fragmentSource.empty() && IsAircraftFragment(cost.Type))
            AnalyticsManager::OnFragmentConsume(fragmentSource, cost.Num, cost.Type);
    }
}

void PayForExchange(const AircraftExchangeData& offer)
{
    Pay({offer.ExchangeRequireType}, /*widgetSource=*/{}, "aircraft_exchange");
}

} // namespace

bool AircraftManager::CanRankUpAircraft(const AircraftModel& aircraft)
{
    return !aircraft.IsMaxRank() && CanPay(aircraft.NextRankCosts, "升星消耗的数据为空");
}

bool AircraftManager::CanLevelUpAircraftEquipment(const AircraftEquipmentModel& equipment)
{
    return !equipment.IsMaxLevel() && CanPay(equipment.NextLevelCosts, "升级消耗的数据为空");
}

bool AircraftManager::CanUpgrade(const AircraftModel& aircraft)
{
    if (!aircraft.IsUnlocked)
        return false;
    // Cargo equipment counts only once OrderManager is unlocked, so before that an affordable
    // cargo upgrade alone doesn't light the hint.
    return CanRankUpAircraft(aircraft) || CanLevelUpAircraftEquipment(aircraft.TicketPriceEquipment)
        || CanLevelUpAircraftEquipment(aircraft.PassengerCapacityEquipment)
        || (App::Instance().OrderManager().IsUnlock() && CanLevelUpAircraftEquipment(aircraft.CargoCapacityEquipment));
}

void AircraftManager::UnlockAircraft(int aircraftId)
{
    AircraftModel* aircraft = GetAircraftModel(aircraftId);
    if (!aircraft) {
        Log::Error(Fill("[飞机养成] 解锁Id为{0}的飞机失败，不存在此Id的飞机，请检查数据表配置", aircraftId));
        return;
    }
    // A repeated call ends here, so there is no second archive entry and no second event.
    if (aircraft->IsUnlocked)
        return;

    {
        RecordTransaction transaction(ETransactionName::AircraftUnlock, /*isEssential=*/true);
        // The entry must be in the list before the Update calls, because they ask the manager for
        // the saved state by id.
        _aircraftArchiveList.push_back(
            {.Id = aircraftId, .NeverCheckByPlayer = true, .CurrentSpecialtyId = aircraft->Info.DefaultSpecialtyId});
        aircraft->UpdateIsUnlocked();
        aircraft->UpdateRank();
        aircraft->UpdateAllEquipment();
        aircraft->UpdateSpecialty();
        aircraft->UpdateNeverCheckByPlayer();
    }
    // Sent after the block above has closed its transaction. When ExchangeForAircraft is the
    // caller, its outer transaction is still open here.
    MessageSystem::Send(AircraftUnlockEvent{aircraftId});
    _hasNewAircraftToBeView = true;
}

bool AircraftManager::RankUpAircraft(AircraftModel& aircraft, bool needCost)
{
    AircraftArchive* archive = FindArchive(aircraft.Id);
    if (!archive)
        throw std::logic_error(Fill("[飞机养成] 尝试升星Id为{0}的飞机失败，未拥有此ID飞机", aircraft.Id));
    // Holds for free upgrades too, as needCost only switches the price check and the payment.
    if (aircraft.IsMaxRank()) {
        MLog::Log(Fill("[飞机养成] Id为{0}的飞机已达最大星级，驳回升星请求", aircraft.Id));
        return false;
    }

    RecordTransaction transaction(ETransactionName::AircraftUpgrade, /*isEssential=*/true);
    if (needCost) {
        if (!CanRankUpAircraft(aircraft)) {
            MLog::Log(Fill("[飞机养成] 升星Id为{0}的飞机失败，未满足其对应的消耗", aircraft.Id));
            return false;
        }
        // Has to come before UpdateRank, which points NextRankCosts at the price of the following
        // rank.
        Pay(*aircraft.NextRankCosts, "aircraft_starup_widget", "aircraft_rankup");
    }
    ++archive->Rank;
    aircraft.UpdateRank();
    // A new rank brings new level caps: equipment stuck at 10 of 10 can be upgraded again if the
    // next cap is 20.
    SetHasAnyAircraftCanUpgradeRedPoint();
    MessageSystem::Send(AircraftRankUpEvent{aircraft.Id, aircraft.Rank});
    return true;
}

bool AircraftManager::LevelUpAircraftEquipment(
    AircraftModel& aircraft, AircraftEquipmentType equipmentType, bool needCost)
{
    if (!IsAircraftUnlocked(aircraft.Id))
        throw std::logic_error(Fill("[飞机养成] 升级Id为{0}的飞机装备失败，未拥有此ID飞机", aircraft.Id));
    const AircraftEquipmentModel& equipment = aircraft.Equipment(equipmentType);
    if (equipment.IsMaxLevel()) {
        MLog::Log(
            Fill("[飞机养成] Id为{0}的飞机上，{1}装备已满级，驳回升级请求", aircraft.Id, ToString(equipmentType)));
        return false;
    }

    RecordTransaction transaction(ETransactionName::AircraftUpgrade, /*isEssential=*/true);
    if (needCost) {
        if (!CanLevelUpAircraftEquipment(equipment)) {
            MLog::Log(Fill(
                "[飞机养成] 升级Id为{0}的飞机的{1}装备失败，未满足其对应的消耗", aircraft.Id, ToString(equipmentType)));
            return false;
        }
        Pay(*equipment.NextLevelCosts, "aircraft_levelup_widget");
    }
    RaiseEquipmentLevel(aircraft, equipmentType);
    return true;
}

// The shared last step of paid, free and bulk levelling. The caller must hold the transaction,
// have checked the cap and know that the aircraft is owned, since the archive is used without a
// null test.
void AircraftManager::RaiseEquipmentLevel(AircraftModel& aircraft, AircraftEquipmentType equipmentType)
{
    const int level = ++FindArchive(aircraft.Id)->EquipmentLevels[equipmentType];
    aircraft.UpdateEquipment(equipmentType);
    // Sums the equipments' shares, so it has to follow UpdateEquipment.
    aircraft.UpdateAttribute();
    SetHasAnyAircraftCanUpgradeRedPoint();
    MessageSystem::Send(AircraftEquipmentLevelUpEvent{aircraft.Id, equipmentType, level});
}

bool AircraftManager::ChangeAircraftSpecialty(int aircraftId, int targetSpecialtyId, bool needCost)
{
    AircraftArchive* archive = FindArchive(aircraftId);
    // Choosing the present specialty again ends here, before anything is paid.
    if (!archive || archive->CurrentSpecialtyId == targetSpecialtyId)
        return false;

    RecordTransaction transaction(ETransactionName::AircraftChangeSpecialty, /*isEssential=*/true);
    if (needCost) {
        if (!GameCurrencyUtility::Check(ChangeSpecialtyCost()))
            return false;
        GameCurrencyUtility::Cost(ChangeSpecialtyCost());
    }
    archive->CurrentSpecialtyId = targetSpecialtyId;
    GetAircraftModel(aircraftId)->UpdateSpecialty();
    return true;
}

bool AircraftManager::ExchangeForAircraft(const AircraftExchangeData& offer, const AircraftModel& aircraft)
{
    // Ownership is tested before the payment, since UnlockAircraft just returns for an owned
    // aircraft and the price would be gone.
    if (aircraft.IsUnlocked || aircraft.QualityType() != offer.ExchangeType
        || !GameCurrencyUtility::Check(offer.ExchangeRequireType))
        return false;

    // Spans payment and unlock; UnlockAircraft opens its own transaction inside this one.
    RecordTransaction transaction(ETransactionName::AircraftUnlock, /*isEssential=*/true);
    PayForExchange(offer);
    UnlockAircraft(aircraft.Id);
    return true;
}

bool AircraftManager::ExchangeForDiamonds(const AircraftExchangeData& offer)
{
    if (!GameCurrencyUtility::Check(offer.ExchangeRequireType))
        return false;

    RecordTransaction transaction(ETransactionName::AddCurrency, /*isEssential=*/true);
    PayForExchange(offer);
    GameCurrencyUtility::Add({GameCurrencyType::Diamond, offer.ExchangeDiamondValue});
    return true;
}

void AircraftManager::SetAircraftInfoChecked(int aircraftId)
{
    AircraftArchive* archive = FindArchive(aircraftId);
    if (!archive)
        return;
    archive->NeverCheckByPlayer = false;
    GetAircraftModel(aircraftId)->UpdateNeverCheckByPlayer();
    MessageSystem::Send(AircraftClearNewFlagEvent{aircraftId});
}

void AircraftManager::SetHasAnyAircraftCanUpgradeRedPoint()
{
    // Sets the hint either way, so it also goes out when no aircraft can be upgraded any more.
    App::Instance().GameUIHintManager().SetPermanentStateHint(
        CanUpgradeHintId, std::ranges::any_of(_models, CanUpgrade));
}

void AircraftManager::TryTriggerGetNewAircraftUIHint()
{
    GameUIHintManager& hints = App::Instance().GameUIHintManager();
    if (_hasNewAircraftToBeView && hints.IsOneTimeHintReady(NewAircraftHintId))
        hints.TriggerOneTimeHint(NewAircraftHintId);
}

} // namespace AppLogic
