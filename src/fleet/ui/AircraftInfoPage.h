#pragma once

#include "fleet/ui/AircraftFacilityBtns.h"
#include "framework/messages/Listening.h"
#include "ui/pages/NoticePage.h"

namespace AppLogic {

/// One aircraft: where an owned one is improved, and what another could become.
class AircraftInfoPage final : public Listening<StatePage> {
public:
    Link<Label> aircraftNameText, aircraftLevelText, aircraftQualityText, aircraftDescText;
    Link<Picture> aircraftBackgroundImg, aircraftRimImg, aircraftQualityImg, imgAircraftProfileIcon;
    Link<Button> btnPreviousAircraft, btnNextAircraft;

    // Not owned
    Link<SceneObject> RectLockedStyleContainer;
    Link<Label> attributeTicketPriceText, attributePassengerCapacityText, attributeCargoCapacityText;
    Link<Button> btnUnlock;

    // Owned
    Link<SceneObject> RectUnlockedStyleContainer, RectRank, rankUpRedPointObj;
    Link<AircraftRankStars> rankStars;
    Link<Button> cultivationGuideBtn, rankUpBtn, editSpecialtyBtn, editScheduleBtn, flightInfoBtn;
    Link<Picture> specialtyImg;
    Link<Label> specialtyText, terminalText, departureTimeText;
    std::vector<Link<AircraftFacilityBtn>> aircraftFacilityBtns; // in the order of the equipments
    Link<AircraftFacilityUpgradeBtn> aircraftFacilityUpgradeBtn;

    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, aircraftNameText, aircraftLevelText, aircraftQualityText, aircraftDescText, aircraftBackgroundImg);
        FIELDS(f, aircraftRimImg, aircraftQualityImg, imgAircraftProfileIcon, btnPreviousAircraft, btnNextAircraft);
        FIELDS(f, RectLockedStyleContainer, attributeTicketPriceText, attributePassengerCapacityText);
        FIELDS(f, attributeCargoCapacityText, btnUnlock, RectUnlockedStyleContainer, RectRank, rankUpRedPointObj);
        FIELDS(f, rankStars, cultivationGuideBtn, rankUpBtn, editSpecialtyBtn, editScheduleBtn, flightInfoBtn);
        FIELDS(f, specialtyImg, specialtyText, terminalText, departureTimeText, aircraftFacilityBtns);
        FIELDS(f, aircraftFacilityUpgradeBtn, _curveSwitchBtnAnim);
    }

    void SetData(AircraftModel& aircraft);
    const AircraftModel* ShownAircraft() const { return _aircraftModel; }
    AircraftFacilityBtn& ButtonOf(AircraftEquipmentType equipmentType) const;

private:
    void Created() override;
    void Enabled() override;
    void OnOpenBefore() override;
    void OnCloseBefore() override;
    void Leave() override;

    void SetData_Locked();
    void SetData_Unlocked();
    void ShowFlight();

    std::optional<AircraftEquipmentType> FirstUpgradableFrom(AircraftEquipmentType first) const;
    void SelectEquipment(AircraftEquipmentType equipmentType);

    AircraftModel* Neighbour(int step) const;
    void BindSwitchButton(Button& button, int step);
    void OpenStarUpPage();

    Curve _curveSwitchBtnAnim;

    AircraftModel* _aircraftModel = nullptr;
    std::optional<AircraftEquipmentType> _selectedEquipment;
};

} // namespace AppLogic
