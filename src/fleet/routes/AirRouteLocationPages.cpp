/*
 * Fills the route pages from the location and region models: a list with a tab for each region,
 * its cells, the lock panel that takes their place, and a notice page for one location. A tab
 * leads to SwitchPage, which sets the displayed region, and Count and Fill then serve the grid
 * from that region. Both assign buttons hand their location to AirRouteLocationListState. Cells
 * and pages keep plain pointers to the models, so the models have to outlive what is shown.
 */
#include "fleet/routes/AirRouteLocationPages.h"

#include "app/App.h"
#include "app/utility/FormatUtility.h"
#include "app/utility/GameCurrencyUtility.h"
#include "fleet/routes/AirRouteManager.h"
#include "fleet/routes/AirRouteStates.h"
#include "framework/localization/UiUtility.h"
#include "platform/tasks/Running.h"

namespace AppLogic {
namespace {

// Empty without a current map, so callers need no check of their own.
std::span<AirRouteRegionModel* const> Regions()
{
    const AirRouteMapModel* map = App::Instance().AirRouteManager().CurrentMapModel();
    return map ? map->ContainedRegionModels : std::span<AirRouteRegionModel* const>();
}

} // namespace

void AirRouteLocationCell::Created()
{
    // Reads _refModel at the click, so a cell that was filled again assigns the location it shows
    // now.
    btnAssign->OnClick([this] { AirRouteLocationListState::Get().OnBtnAssignLocation(*_refModel); });
}

void AirRouteLocationCell::SetData(const AirRouteLocationModel& location, bool isRegionUnlock)
{
    _refModel = &location;
    Face->Show(location);
    // Has to follow Face->Show, which sets the sprite that is borrowed here.
    imgLocationIconMask->SetSprite(Face->imgLocationIcon->OwnSprite());
    textAirRouteLocationTicketPriceBuff->SetText(
        FormatUtility::FormatNumber(location.AirRouteSlotTicketPriceBonusCurrent) + "/");

    // Exactly one of three looks results: locked, in use, or free to assign. An assigned location
    // counts as in use even if its region is locked.
    const bool isLocked = !location.IsAssigned() && !isRegionUnlock;
    imgLock->SetActive(isLocked);
    imgLocationIconMask->Object().SetActive(isLocked);
    rectInUse->SetActive(location.IsAssigned());
    btnAssign->Object().SetActive(!location.IsAssigned() && isRegionUnlock);
}

void AirRouteRegionLockDisplay::SetData(const AirRouteRegionModel& region)
{
    btnUnlock->Object().SetActive(region.CurrentUnlockState == AirRouteRegionUnlockState::ReadyToUnlock);
    rectUnlockCondition->SetActive(region.CurrentUnlockState == AirRouteRegionUnlockState::Locked);
    textUnlockLevelValue->SetText(std::to_string(region.Info.UnlockSimLevelScore));
}

void AirRouteLocationListPage::Created()
{
    StatePage::Created();
    _cellSize = CellSizeOf(*CellTemplate);
    gridLocationCell->Init(*this);
    // The index fits Regions() because OnOpenBefore builds the tabs from the same span.
    Tabs().OnChosen([this](int index) { SwitchPage(Regions()[static_cast<size_t>(index)]); });
    regionLockDisplay->btnUnlock->OnClick([this] { OnBtnUnlockRegion(); });
}

void AirRouteLocationListPage::OnOpenBefore()
{
    StatePage::OnOpenBefore();
    RegionTabs->Show<Tab>(Regions(), [](Tab& tab, const AirRouteRegionModel* region) {
        tab.Text->SetText(UiUtility::GetText(region->Info.NameIdt));
    });
    Tabs().Choose(0);
    regionTabScroller->SetOffset(0);
    // On a map without regions there is no tab to choose, and this call with null clears the
    // region of an earlier opening.
    SwitchPage(Regions().empty() ? nullptr : Regions().front());
}

void AirRouteLocationListPage::SwitchPage(AirRouteRegionModel* region)
{
    _refDisplayingRegionModel = region;
    if (region) {
        region->UpdateUnlockState(); // the rating may have risen
        regionLockDisplay->SetData(*region);
    }
    // No region counts as not locked: the panel is hidden and the grid is rebuilt with a Count of
    // 0.
    const bool isLocked = region && !region->IsUnlock();
    regionLockDisplay->Object().SetActive(isLocked);
    gridLocationCell->Object().SetActive(!isLocked);
    if (!isLocked) {
        RebuildNow(*Object().Get<UiRect>());
        gridLocationCell->Rebuild();
    }
}

void AirRouteLocationListPage::OnBtnUnlockRegion()
{
    if (App::Instance().AirRouteManager().TryUnlockRegion(*_refDisplayingRegionModel))
        SwitchPage(_refDisplayingRegionModel);
}

int AirRouteLocationListPage::Count() const
{
    return _refDisplayingRegionModel ? static_cast<int>(_refDisplayingRegionModel->ContainedLocationModels.size()) : 0;
}

void AirRouteLocationListPage::Fill(GridCell& cell, int index)
{
    const AirRouteRegionModel& region = *_refDisplayingRegionModel;
    // Relies on the grid asking just for indexes below Count, which is 0 while no region is set.
    static_cast<AirRouteLocationCell&>(cell).SetData(
        *region.ContainedLocationModels.at(static_cast<size_t>(index)), region.IsUnlock());
}

void AirRouteLocationInfoPage::Created()
{
    NoticePage::Created();
    btnAssign->OnClick([this] { AirRouteLocationListState::Get().OnBtnAssignLocation(*_refModel); });
}

void AirRouteLocationInfoPage::SetData(const AirRouteLocationModel& location)
{
    _refModel = &location;
    Face->Show(location);
    ExpBar->Show(location);
    const GameCurrencyNum& cost = location.Info.SignCost;
    imgAssignCostIcon->SetSprite(GameCurrencyUtility::GetCurrencySprite(cost.Type));
    textAssignCostValue->SetText(FormatUtility::FormatNumber(static_cast<double>(cost.Num)));
    AirRouteLocationListState::Get().HoldAirRouteLocationInfo(*this);
}

void AirRouteLocationInfoPage::Leave()
{
    AirRouteLocationListState::Get().ExitAirRouteLocationInfo();
}

// The page manager closes only what it knows by id.
void AirRouteLocationInfoPage::Close()
{
    StartFor(*this, FadeAway());
}

Task<> AirRouteLocationInfoPage::FadeAway()
{
    co_await CloseAnim(CancelToken());
    // The page is switched off here, not destroyed.
    Object().SetActive(false);
}

} // namespace AppLogic
