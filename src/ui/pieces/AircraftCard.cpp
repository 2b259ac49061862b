/*
 * Fills an aircraft card for a list or as a prize. Both ways go through `ShowFace`, which sets
 * every part anew, so that a reused card keeps nothing of the aircraft before; what is special to
 * one way must therefore be set after it.
 */
#include "ui/pieces/AircraftCard.h"

#include "app/utility/GameItemUtility.h"
#include "fleet/AircraftManager.h"
#include "framework/localization/UiUtility.h"
#include "platform/ui/GreyEffect.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/CellList.h"

namespace AppLogic {

void AircraftCard::Show(const AircraftModel& aircraft)
{
    ShowFace(aircraft, /*showsProgress=*/aircraft.IsUnlocked);
    _drain->Factor = aircraft.IsUnlocked ? 0 : 1;
}

void AircraftCard::ShowAsPrize(const AircraftModel& aircraft, bool isDuplicate)
{
    ShowFace(aircraft, /*showsProgress=*/false);
    _drain->Factor = 0;
    // A duplicate without a refund gets no mark, just like a first copy.
    if (const GameCurrencyNum* refund = isDuplicate ? GameItemUtility::RefundOf(aircraft.Id) : nullptr) {
        _refund->SetSprite(refund->GetCurrencySprite());
        _refund->Object().Parent()->SetActive(true);
    }
}

void AircraftCard::ShowFace(const AircraftModel& aircraft, bool showsProgress)
{
    _rim->SetColour(AircraftManager::GetQualityColor(aircraft.QualityType()));
    _ground->SetSprite(AircraftManager::GetAircraftListCellBg(aircraft.QualityType()));
    _quality->SetSprite(AircraftManager::GetQualityIcon(aircraft.QualityType()));
    _picture->SetSprite(AircraftManager::GetAircraftDefaultImage(aircraft.Id));

    _name->SetText(UiUtility::GetText(aircraft.NameIdt()));
    // Name and level exclude each other: the level shows with progress, the name without.
    _name->Object().SetActive(!showsProgress);
    _level->SetText(UiUtility::GetText("AircraftCard_Level", aircraft.Level()));
    _level->Object().SetActive(showsProgress);
    // Keeps a rank outside the range of its quality from drawing too many stars: with a maximum of
    // 5, rank 7 shows 5 and rank -1 none.
    const int stars = std::clamp(aircraft.Rank, 0, AircraftManager::GetMaxRank(aircraft.QualityType()));
    _stars->SetCount(showsProgress ? static_cast<size_t>(stars) : 0);
    const bool showsSpecialty = showsProgress && aircraft.HasSpecialty();
    _specialty->Object().SetActive(showsSpecialty);
    // The specialty's data is read only when `HasSpecialty` has confirmed it.
    if (showsSpecialty)
        _specialty->SetSprite(AircraftManager::GetSpecialtyIcon(aircraft.CurrentSpecialtyData->Id));

    _refund->Object().Parent()->SetActive(false);
    SetNew(false);
    SetCanImprove(false);
    SetChosen(false);
}

void AircraftCard::SetNew(bool isNew)
{
    _new->SetActive(isNew);
}

void AircraftCard::SetCanImprove(bool canImprove)
{
    _canImprove->SetActive(canImprove);
}

void AircraftCard::SetChosen(bool isChosen)
{
    _chosen->SetActive(isChosen);
}

} // namespace AppLogic
