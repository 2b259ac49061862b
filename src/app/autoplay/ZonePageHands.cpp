/*
 * Buys levels through the zones' pages: `BuyLevel` opens the zone, chooses the cell and presses
 * the button, in that order. The page shown may be the build or the operate page and can change
 * during a wait, so each step asks the selected zone's state for it again. `BuyLevel` leaves the
 * page open, which spares the next purchase in that zone a tap on the map.
 */
#include "app/autoplay/ZonePageHands.h"

#include "app/autoplay/Hands.h"
#include "app/states/SelectedDevZoneState.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Finger.h"
#include "sim/SimManager.h"
#include "sim/pages/DevZoneBuildPage.h"
#include "sim/pages/DevZoneCells.h"
#include "sim/pages/DevZoneOperatePage.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/DevZoneModel.h"

#include <algorithm>

namespace AppLogic {

namespace {

SelectedDevZoneState& ZoneState()
{
    return SelectedDevZoneState::Get();
}

DevZonePage* ShownPage()
{
    if (DevZoneOperatePage* page = ZoneState().RefOperatePage())
        return page;
    return ZoneState().RefBuildPage();
}

bool IsNearerToTheLeft(const DevZoneModel& from, const DevZoneModel& to)
{
    const auto group = SimManager::Instance().SwitchGroupOf(from);
    const auto count = std::ssize(group);
    // The group is a circle that both zones must belong to. Of five, from index 0 to 4 takes 4
    // steps right, and 8 > 5 means left; from 4 to 1 takes 2, so right. Halfway round goes right.
    const auto stepsRight = (std::ranges::find(group, &to) - std::ranges::find(group, &from) + count) % count;
    return stepsRight * 2 > count;
}

} // namespace

Task<bool> ZonePageHands::BuyLevel(Ref<SimObjectModel> model)
{
    if (!co_await OpenZone(model->OwnerDevZoneModel().Id()) || !co_await ChooseCell(model->Id()))
        co_return false;

    // Asked again after the waits, since the button buys for whichever model the page has
    // selected.
    const DevZonePage* page = ShownPage();
    if (!page || page->SelectedModel() != model.Get() || model->OwnerDevZoneModel().IsUpgrading()
        || !model->CheckUpgrade())
        co_return false;

    const int level = model->Level();
    co_await PressBuy();
    // A purchase may raise the level at once or set the zone upgrading; either counts.
    co_return model->Level() > level || model->OwnerDevZoneModel().IsUpgrading();
}

Task<bool> ZonePageHands::OpenZone(int devZoneId)
{
    const SimManager& sim = SimManager::Instance();
    const Ref<DevZoneModel> zone = sim.DevZoneModels().Get(devZoneId);
    if (const DevZoneModel* shown = ZoneState().SelectedDevZone(); shown && shown != zone.Get()) {
        // Group 0 means no group, so two zones that both have 0 don't lead to each other.
        const bool leadsThere = shown->Info().SwitchGroup && shown->Info().SwitchGroup == zone->Info().SwitchGroup;
        if (!leadsThere && !co_await ClosePage())
            co_return false;
    }
    if (!ShownPage())
        co_await Hands::TapOnMap(zone->RefController()->Object().Position(), [] { return ShownPage() != nullptr; });

    // A full circle of presses at most. The page is read anew each time, as a press changes its
    // zone.
    for (size_t taps = 0; ShownPage() && taps < sim.SwitchGroupOf(*zone).size(); ++taps) {
        const DevZonePage& page = *ShownPage();
        if (page.RefDevZoneModel == zone)
            break;
        const bool isLeft = IsNearerToTheLeft(*page.RefDevZoneModel, *zone);
        if (!co_await Hands::Press(isLeft ? page.btnSwitchLeft : page.btnSwitchRight))
            break;
    }
    co_return ZoneState().SelectedDevZone() == zone.Get();
}

Task<bool> ZonePageHands::ChooseCell(int id)
{
    const DevZonePage* shown = ShownPage();
    // Already selected, so no press is needed. On the build page this is the only way to succeed.
    if (shown && shown->SelectedModel()->Id() == id)
        co_return true;

    const DevZoneOperatePage* page = ZoneState().RefOperatePage();
    const std::optional<int> index = page ? page->CellIndexOf(id) : std::nullopt;
    if (!index)
        co_return false;
    // Only visible cells can be found below, so the grid must jump first.
    if (!page->SimObjectGrid->IsVisible(*index))
        page->SimObjectGrid->JumpTo(*index);

    const auto cell = std::ranges::find(page->SimObjectGrid->VisibleCells(), *index, &GridCell::Index);
    co_return co_await Hands::Press(dynamic_cast<SimObjectCell&>(**cell).BtnClick);
}

Task<bool> ZonePageHands::PressBuy()
{
    if (const DevZoneOperatePage* page = ZoneState().RefOperatePage())
        co_return co_await Hands::Press(page->BtnUpgrade);
    if (const DevZoneBuildPage* page = ZoneState().RefBuildPage())
        co_return co_await Hands::Press(page->btnBuild);
    co_return false;
}

Task<bool> ZonePageHands::ClosePage()
{
    // The page is asked for anew at each try, since work that ends swaps it
    return Hands::Tap([] {
        const DevZonePage* page = ShownPage();
        // With no page shown this succeeds at once, so `Play` can call it on every idle turn.
        return !page || Finger::Press(page->btnBgClose->Object());
    });
}

} // namespace AppLogic
