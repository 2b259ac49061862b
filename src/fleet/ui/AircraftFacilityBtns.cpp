#include "fleet/ui/AircraftFacilityBtns.h"

#include "app/App.h"
#include "app/utility/FormatUtility.h"
#include "app/utility/GameCurrencyUtility.h"
#include "fleet/AircraftManager.h"
#include "framework/audio/AudioManager.h"
#include "liveops/rank/RankManager.h"
#include "orders/board/OrderManager.h"
#include "platform/core/Text.h"
#include "records/RecordTransaction.h"

namespace AppLogic {

bool IsEquipmentUsable(AircraftEquipmentType equipmentType)
{
    return equipmentType != AircraftEquipmentType::CargoCapacity || App::Instance().OrderManager().IsUnlock();
}

int AttributeOf(const AircraftAttributes& attributes, AircraftEquipmentType equipmentType)
{
    const PerEquipment<int> figures{{attributes.TicketPrice, attributes.PassengerCapacity, attributes.CargoCapacity}};
    return figures[equipmentType];
}

void AircraftFacilityBtn::UpdateState(const AircraftEquipmentModel& equipment, bool isSelected)
{
    const AircraftEquipmentType type = equipment.EquipmentType;
    const bool isUsable = IsEquipmentUsable(type);
    btn->SetInteractable(isUsable);
    lockedPanel->SetActive(!isUsable);
    selectedOutline->SetActive(isUsable && isSelected);
    if (!isUsable)
        return;

    levelText->SetText(Fill("lv.{0}/{1}", equipment.Level, equipment.MaxLevel()));
    upgradeIcon->SetActive(AircraftManager::CanLevelUpAircraftEquipment(equipment));
    const int current = AttributeOf(equipment.BelongedAircraft.AttributeCurrent, type);
    const int gain = AttributeOf(equipment.AttributeNextLevel, type) - AttributeOf(equipment.AttributeCurrent, type);
    currAttributeText->SetText(FormatUtility::FormatNumber(current));
    nextAttributeText->SetText(FormatUtility::FormatNumber(current + gain));

    const bool showsNext = isSelected && !equipment.IsMaxLevel();
    nextAttributeIcon->SetActive(showsNext);
    nextAttributeText->Object().SetActive(showsNext);
}

void AircraftFacilityBtn::PlayUpgradeAnim()
{
    _pop = Scale(currAttributeText->Object(), 1.0f, 1.4f, {.Seconds = 0.5f, .Shape = &upgradeAnimCurve});
}

void AircraftFacilityUpgradeBtn::Created()
{
    facilityUpgradeBtn->OnClick([this] { OnUpgradeBtnClick(); });
}

void AircraftFacilityUpgradeBtn::SetData(AircraftModel& aircraft, AircraftEquipmentType equipmentType)
{
    _aircraft = &aircraft;
    _equipmentType = equipmentType;

    const AircraftEquipmentModel& equipment = aircraft.Equipment(equipmentType);
    const bool isCapped = equipment.IsMaxLevel();
    maxLevelTips->SetActive(isCapped && aircraft.IsMaxRank());
    rankUpTips->SetActive(isCapped && !aircraft.IsMaxRank());
    rankUpBtn->Object().SetActive(isCapped && !aircraft.IsMaxRank());
    facilityUpgradeBtn->Object().SetActive(!isCapped);
    facilityUpgradeCostInfoPanel->SetActive(!isCapped);
    if (isCapped)
        return;
    if (!equipment.NextLevelCosts || equipment.NextLevelCosts->empty())
        throw std::logic_error("设施升级消耗资源量配置错误");
    Costs->Show(*equipment.NextLevelCosts);
    UpgradeGrey->Factor = GameCurrencyUtility::Check(*equipment.NextLevelCosts) ? 0 : 1;
}

void AircraftFacilityUpgradeBtn::OnUpgradeBtnClick()
{
    const AircraftEquipmentType type = _equipmentType; // the page may select another as it hears of the level
    const std::vector<GameCurrencyNum>& costs = *_aircraft->Equipment(type).NextLevelCosts;
    const bool isStreak = _streak.GoesOn();
    if (!GameCurrencyUtility::Check(costs)) {
        if (!isStreak)
            JumpToSourceOfShortage(costs);
        return;
    }

    RecordTransaction transaction(ETransactionName::AircraftUpgrade, /*isEssential=*/true); // with its points
    if (App::Instance().AircraftManager().LevelUpAircraftEquipment(*_aircraft, type, /*needCost=*/true)) {
        AudioManager::PlaySound(AudioClipName::AircraftLevelUp);
        objFXUIUILevelUp->Play();
        App::Instance().RankManager().OnLevelUpAircraft(*facilityUpgradeBtn, static_cast<int>(type));
    }
    SetData(*_aircraft, _equipmentType);
}

} // namespace AppLogic
