#include "fleet/ui/AircraftInfoPage.h"

#include "app/App.h"
#include "app/states/FeaturePages.h"
#include "app/utility/GameCurrencyUtility.h"
#include "config/rows/PushTimings.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "fleet/ui/AircraftCultivationGuidePage.h"
#include "fleet/ui/AircraftEditSpecialtyPage.h"
#include "fleet/ui/AircraftListPage.h"
#include "fleet/ui/AircraftStarUpPage.h"
#include "fleet/ui/FleetStates.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Text.h"
#include "platform/ui/UiTweens.h"
#include "shop/GoodsItemManager.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

void AircraftInfoPage::Created()
{
    StatePage::Created();
    BindSwitchButton(*btnPreviousAircraft, -1);
    BindSwitchButton(*btnNextAircraft, 1);
    for (const AircraftEquipmentType type : ValuesOf<AircraftEquipmentType>())
        OnClickWithSound(*ButtonOf(type).btn, [this, type] { SelectEquipment(type); });

    OnClickWithSound(*btnUnlock, [] { AircraftInfoPageState::Get().OnBtnUnlockClick(); });
    for (const Link<Button>& button : {editScheduleBtn, flightInfoBtn})
        OnClickWithSound(*button, [] { AircraftInfoPageState::Get().OnBtnClickEditFlightSchedule(); });
    OnClickWithSound(*rankUpBtn, [this] { OpenStarUpPage(); });
    aircraftFacilityUpgradeBtn->rankUpBtn->OnClick([this] { OpenStarUpPage(); });
    OnClickWithSound(*editSpecialtyBtn, [this] {
        UIPage& page = UIManager::Instance().OpenPage(UIPageId::AircraftEditSpecialtyPage);
        page.As<AircraftEditSpecialtyPage>().Init(*_aircraftModel);
        TreatTopBar(TopBar::Open);
    });
    OnClickWithSound(*cultivationGuideBtn, [this] {
        UIPage& page = UIManager::Instance().OpenPage(UIPageId::AircraftCultivationGuidePage);
        page.As<AircraftCultivationGuidePage>().Init(*_aircraftModel);
    });
}

void AircraftInfoPage::Enabled()
{
    StatePage::Enabled();
    const auto isShown = [this](int aircraftId) { return _aircraftModel && _aircraftModel->Id == aircraftId; };
    Listen<AircraftRankUpEvent>([this, isShown](const AircraftRankUpEvent& event) {
        if (isShown(event.AircraftId))
            SetData(*_aircraftModel);
    });
    Listen<AircraftEquipmentLevelUpEvent>([this, isShown](const AircraftEquipmentLevelUpEvent& event) {
        if (!isShown(event.AircraftId))
            return;
        ButtonOf(event.EquipmentType).PlayUpgradeAnim();
        SetData(*_aircraftModel);
    });
}

void AircraftInfoPage::OnOpenBefore()
{
    StatePage::OnOpenBefore();
    _selectedEquipment.reset();
}

void AircraftInfoPage::OnCloseBefore()
{
    StatePage::OnCloseBefore();
    for (const UIPageId above : {UIPageId::AircraftEditSpecialtyPage, UIPageId::AircraftCultivationGuidePage})
        UIManager::Instance().TryClosePage(above); // the top bar or the time away can lead elsewhere
}

void AircraftInfoPage::Leave()
{
    const auto* costs = _selectedEquipment ? _aircraftModel->Equipment(*_selectedEquipment).NextLevelCosts : nullptr;
    StatePage::Leave();
    if (costs && !GameCurrencyUtility::Check(*costs))
        GoodsItemManager::TriggerShopPackPushTiming(ShopPackPushTiming_NotEnoughMaterialWhenLevelUpAirplane::TypeId);
}

void AircraftInfoPage::SetData(AircraftModel& aircraft)
{
    _aircraftModel = &aircraft;
    aircraftNameText->SetText(UiUtility::GetText(aircraft.NameIdt()));
    aircraftDescText->SetText(UiUtility::GetText(aircraft.Info.DescIdt));
    aircraftQualityText->SetText(UiUtility::GetText(aircraft.QualityNameIdt()));
    aircraftQualityImg->SetSprite(AircraftManager::GetQualityIcon(aircraft.QualityType()));
    aircraftRimImg->SetColour(AircraftManager::GetQualityColor(aircraft.QualityType()));
    aircraftBackgroundImg->SetSprite(AircraftManager::GetAircraftInfoPageBg(aircraft.QualityType()));
    imgAircraftProfileIcon->SetSprite(AircraftManager::GetAircraftDefaultImage(aircraft.Id));
    btnPreviousAircraft->Object().SetActive(Neighbour(-1) != nullptr);
    btnNextAircraft->Object().SetActive(Neighbour(1) != nullptr);

    RectLockedStyleContainer->SetActive(!aircraft.IsUnlocked);
    RectUnlockedStyleContainer->SetActive(aircraft.IsUnlocked);
    RectRank->SetActive(aircraft.IsUnlocked);
    cultivationGuideBtn->Object().SetActive(aircraft.IsUnlocked);
    if (aircraft.IsUnlocked)
        SetData_Unlocked();
    else
        SetData_Locked();
}

void AircraftInfoPage::SetData_Locked()
{
    const AircraftAttributes& best = _aircraftModel->AttributeBest;
    aircraftLevelText->SetText(Fill("Lv.{0}", _aircraftModel->MaxLevel));
    attributeTicketPriceText->SetText(std::to_string(best.TicketPrice));
    attributePassengerCapacityText->SetText(std::to_string(best.PassengerCapacity));
    attributeCargoCapacityText->SetText(std::to_string(best.CargoCapacity));
}

void AircraftInfoPage::SetData_Unlocked()
{
    const AircraftModel& aircraft = *_aircraftModel;
    int ceiling = 1;
    for (const AircraftEquipmentType type : ValuesOf<AircraftEquipmentType>())
        ceiling += IsEquipmentUsable(type) ? aircraft.RankLimit[type] : 0;
    aircraftLevelText->SetText(
        Fill(aircraft.IsMaxRank() ? "Lv.{0}/{1}" : "Lv.<color=#00CD00>{0}</color>/{1}", aircraft.Level(), ceiling));

    rankStars->SetRank(aircraft.Rank);
    rankUpBtn->Object().SetActive(!aircraft.IsMaxRank());
    rankUpRedPointObj->SetActive(AircraftManager::CanRankUpAircraft(aircraft));
    ShowSpecialtyIcon(*specialtyImg, aircraft.CurrentSpecialtyData);
    specialtyText->SetText(SpecialtyName(aircraft.CurrentSpecialtyData));
    ShowFlight();

    constexpr AircraftEquipmentType First = AircraftEquipmentType::TicketPrice;
    SelectEquipment(_selectedEquipment ? *_selectedEquipment : FirstUpgradableFrom(First).value_or(First));
}

void AircraftInfoPage::ShowFlight()
{
    const std::optional<int> terminalId = _aircraftModel->AssignedTerminalId;
    editScheduleBtn->Object().SetActive(!terminalId);
    flightInfoBtn->Object().SetActive(terminalId.has_value());
    if (!terminalId)
        return;
    const std::string departure = FlightScheduleManager::GetDepartureTime(_aircraftModel->AssignedScheduleIndex);
    terminalText->SetText(UiUtility::GetText("AircraftInfo_From", TerminalShortName(*terminalId)));
    departureTimeText->SetText(UiUtility::GetText("AircraftInfo_Departs", departure));
}

AircraftFacilityBtn& AircraftInfoPage::ButtonOf(AircraftEquipmentType equipmentType) const
{
    return *aircraftFacilityBtns.at(static_cast<size_t>(equipmentType));
}

std::optional<AircraftEquipmentType> AircraftInfoPage::FirstUpgradableFrom(AircraftEquipmentType first) const
{
    const size_t count = aircraftFacilityBtns.size();
    for (size_t step = 0; step < count; ++step) {
        const auto type = static_cast<AircraftEquipmentType>((static_cast<size_t>(first) + step) % count);
        if (IsEquipmentUsable(type) && AircraftManager::CanLevelUpAircraftEquipment(_aircraftModel->Equipment(type)))
            return type;
    }
    return std::nullopt;
}

void AircraftInfoPage::SelectEquipment(AircraftEquipmentType equipmentType)
{
    // One that waits for the next star gives way to one that can be levelled now.
    if (_aircraftModel->Equipment(equipmentType).IsMaxLevel() && !_aircraftModel->IsMaxRank())
        equipmentType = FirstUpgradableFrom(equipmentType).value_or(equipmentType);

    _selectedEquipment = equipmentType;
    for (const AircraftEquipmentType type : ValuesOf<AircraftEquipmentType>())
        ButtonOf(type).UpdateState(_aircraftModel->Equipment(type), /*isSelected=*/type == equipmentType);
    aircraftFacilityUpgradeBtn->SetData(*_aircraftModel, equipmentType);
}

AircraftModel* AircraftInfoPage::Neighbour(int step) const
{
    const AircraftListPage* list = AircraftListPage::IfOpen();
    if (!list)
        return nullptr;
    const bool isOwned = _aircraftModel->IsUnlocked;
    return step < 0 ? list->GetPreviousModel(*_aircraftModel, isOwned) : list->GetNextModel(*_aircraftModel, isOwned);
}

void AircraftInfoPage::BindSwitchButton(Button& button, int step)
{
    constexpr float Nudge = 15;
    UiRect& rect = button.OwnRect();
    OnClickWithSound(button, [this, &rect, step, originX = rect.Position().x] {
        MoveX(rect, originX, originX + static_cast<float>(step) * Nudge,
            {.Seconds = 0.5f, .Shape = &_curveSwitchBtnAnim});
        if (AircraftModel* neighbour = Neighbour(step)) {
            _selectedEquipment.reset();
            AircraftInfoPageState::Get().LeafTo(*neighbour);
            SetData(*neighbour);
        }
    });
}

void AircraftInfoPage::OpenStarUpPage()
{
    UIManager::Instance().OpenPage(UIPageId::AircraftStarUpPage).As<AircraftStarUpPage>().Init(*_aircraftModel);
    TreatTopBar(TopBar::Open);
}

} // namespace AppLogic
