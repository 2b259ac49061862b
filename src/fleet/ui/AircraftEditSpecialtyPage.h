#pragma once

#include "fleet/ui/FleetPieces.h"
#include "platform/ui/GreyEffect.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/PriceButton.h"

namespace AppLogic {

/// One specialty to choose.
class AircraftSpecialtyBtn final : public Component {
public:
    Link<Button> btn;
    Link<SceneObject> activatedIcon, selectedIcon;
    Link<Picture> terminalIcon;
    Link<Label> terminalNameText;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, btn, activatedIcon, selectedIcon, terminalIcon, terminalNameText);
    }

    void Show(const AircraftSpecialtyData* specialty, bool isCurrent, bool isSelected);
};

/// Changes an aircraft's specialty for diamonds.
class AircraftEditSpecialtyPage final : public NoticePage {
public:
    Link<PriceButton> switchSpecialtyBtn;
    Link<GreyEffect> switchSpecialtyBtnUIEffect;
    std::vector<Link<AircraftSpecialtyBtn>> specialtyBtns; // button i stands for the specialty i + 1
    Link<Label> currTerminalScheduleText, terminalText, newTerminalText, bonusText, newBonusText;
    Link<Picture> currTerminalScheduleIcon, currTerminalIcon, newTerminalIcon;

    template <class F> void Fields(F& f)
    {
        NoticePage::Fields(f);
        FIELDS(
            f, switchSpecialtyBtn, switchSpecialtyBtnUIEffect, specialtyBtns, currTerminalScheduleText, terminalText);
        FIELDS(
            f, newTerminalText, bonusText, newBonusText, currTerminalScheduleIcon, currTerminalIcon, newTerminalIcon);
    }

    void Init(AircraftModel& aircraft);

private:
    void Created() override;
    void SetData();
    void OnSwitchSpecialtyBtnClick();

    AircraftModel* _aircraftModel = nullptr;
    const AircraftSpecialtyData* _selectedSpecialty = nullptr; // stays from one opening to the next
};

} // namespace AppLogic
