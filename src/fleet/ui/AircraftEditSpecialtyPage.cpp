/*
 * Lets the player pick another specialty for an aircraft and compares its bonus with the present
 * one. _selectedSpecialty holds the choice: the buttons set it, SetData redraws the page from it
 * and the model, and the switch button applies it at a price. Init must come before any click,
 * since the handlers read _aircraftModel. Specialties are compared by pointer, so equal means the
 * same data object.
 */
#include "fleet/ui/AircraftEditSpecialtyPage.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/utility/FormatUtility.h"
#include "app/utility/GameCurrencyUtility.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "fleet/ui/AircraftInfoPage.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Text.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {
namespace {

// The buff counts only if the specialty is the one required: a factor of 0.5 gives (1 + 0.5) *
// 100, shown as 150%. With no specialty or no requirement the result is 100%.
std::string BonusText(const AircraftSpecialtyData* specialty, const AircraftSpecialtyData* required)
{
    if (!specialty || specialty != required)
        return "100%";
    return Fill("<color=#0E8C14>{0}%</color>", FormatUtility::FormatNumber((1 + specialty->BuffFactor) * 100));
}

} // namespace

void AircraftSpecialtyBtn::Show(const AircraftSpecialtyData* specialty, bool isCurrent, bool isSelected)
{
    ShowSpecialtyIcon(*terminalIcon, specialty);
    terminalNameText->SetText(SpecialtyName(specialty));
    activatedIcon->SetActive(isCurrent);
    selectedIcon->SetActive(isSelected);
}

void AircraftEditSpecialtyPage::Created()
{
    NoticePage::Created();
    OnClickWithSound(*switchSpecialtyBtn->Btn, [this] { OnSwitchSpecialtyBtnClick(); });
    for (int id = 0; const Link<AircraftSpecialtyBtn>& button : specialtyBtns) {
        // Ids follow the order of the buttons, from 1. SetData counts the same way, and the two
        // must agree for a button to select what it shows.
        OnClickWithSound(*button->btn, [this, specialtyId = ++id] {
            _selectedSpecialty = AircraftManager::GetAircraftSpecialtyData(specialtyId);
            SetData();
        });
    }
}

void AircraftEditSpecialtyPage::Init(AircraftModel& aircraft)
{
    _aircraftModel = &aircraft;
    switchSpecialtyBtn->Show(AircraftManager::ChangeSpecialtyCost());
    SetData();
}

void AircraftEditSpecialtyPage::SetData()
{
    const AircraftSpecialtyData* current = _aircraftModel->CurrentSpecialtyData;
    // Until a button is clicked, the current specialty counts as selected.
    if (!_selectedSpecialty)
        _selectedSpecialty = current;

    const std::optional<int> terminalId = _aircraftModel->AssignedTerminalId;
    // An aircraft without a terminal has no required specialty, so both bonuses read 100%.
    const AircraftSpecialtyData* required =
        terminalId ? App::Instance().FlightScheduleManager().GetTerminalSpecialtyData(*terminalId) : nullptr;
    ShowSpecialtyIcon(*currTerminalScheduleIcon, required);
    currTerminalScheduleText->SetText(
        terminalId ? UiUtility::GetText("AircraftSpecialty_Terminal", TerminalShortName(*terminalId)) : "");

    ShowSpecialtyIcon(*currTerminalIcon, current);
    terminalText->SetText(SpecialtyName(current));
    bonusText->SetText(BonusText(current, required));
    ShowSpecialtyIcon(*newTerminalIcon, _selectedSpecialty);
    newTerminalText->SetText(SpecialtyName(_selectedSpecialty));
    newBonusText->SetText(BonusText(_selectedSpecialty, required));

    for (int id = 0; const Link<AircraftSpecialtyBtn>& button : specialtyBtns) {
        const AircraftSpecialtyData* specialty = AircraftManager::GetAircraftSpecialtyData(++id);
        button->Show(specialty, /*isCurrent=*/specialty == current, /*isSelected=*/specialty == _selectedSpecialty);
    }
    // 1 while the selection is the current specialty, when a click on the switch does nothing.
    switchSpecialtyBtnUIEffect->Factor = _selectedSpecialty == current ? 1 : 0;
}

void AircraftEditSpecialtyPage::OnSwitchSpecialtyBtnClick()
{
    // SetData leaves the selection null only if the current specialty is null too, so past this
    // check it can be dereferenced.
    if (_selectedSpecialty == _aircraftModel->CurrentSpecialtyData)
        return;
    const App& app = App::Instance();
    const GameCurrencyNum price = AircraftManager::ChangeSpecialtyCost();
    // The page is given the shortfall: with a price of 100 and 30 in hand, 70.
    if (!GameCurrencyUtility::Check(price))
        return GameMessageManager::OpenQuickDiamondPage(price.Num - app.AccountManager().GetCurrency(price.Type));

    app.AircraftManager().ChangeAircraftSpecialty(_aircraftModel->Id, _selectedSpecialty->Id, /*needCost=*/true);
    SetData();
    // An open info page shows the same aircraft's data and has to be told of the change.
    if (auto* info = app.UIManager().GetPage<AircraftInfoPage>(UIPageId::AircraftInfoPage))
        info->SetData(*_aircraftModel);
}

} // namespace AppLogic
