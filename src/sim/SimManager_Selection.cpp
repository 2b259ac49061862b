/*
 * Moves the selection between zones and keeps one world bubble over the unbuilt zone with the
 * lowest UnlockProcessBarPriority. Selecting goes through SelectedDevZoneState, which is entered
 * if inactive and switched otherwise. For the bubble, one field holds the open element and another
 * the zone it was last set up for.
 */
#include "sim/SimManager.h"
#include "app/states/SelectedDevZoneState.h"
#include "framework/audio/AudioManager.h"
#include "platform/scene/SceneObject.h"
#include "sim/pages/DevZoneOperatePage.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/DevZoneBubble.h"
#include "sim/zones/DevZoneModel.h"
#include "ui/pages/UIManager.h"

#include <algorithm>

namespace AppLogic {

void SimManager::SelectDevZone(DevZoneModel& devZoneModel, int facilityId, bool pushToStack)
{
    SelectedDevZoneState& state = SelectedDevZoneState::Get();
    if (state.IsActive())
        state.SwitchSelectedDevZone(devZoneModel);
    else
        state.GoToSelf(pushToStack, SelectedDevZoneState::StateParam::New(devZoneModel));

    // Fetched after the state was entered or switched. It can be null, and then facilityId is
    // dropped; -1 asks for no facility.
    DevZoneOperatePage* page = state.RefOperatePage();
    if (facilityId != -1 && page)
        page->TrySelectTargetFacility(facilityId);
}

void SimManager::SelectDevZone(int devZoneId, int facilityId, bool pushToStack)
{
    SelectDevZone(_devZoneModels.Get(devZoneId), facilityId, pushToStack);
}

DevZoneModel* SimManager::TryGetAdjoinDevZoneModel(const DevZoneModel& devZoneModel, bool isLeft) const
{
    const std::span<DevZoneModel* const> group = SwitchGroupOf(devZoneModel);
    const auto found = std::ranges::find(group, &devZoneModel);
    if (found == group.end())
        return nullptr;
    // Going left adds size - 1, as the index is unsigned. In a group of 4, left from 0 gives (0 +
    // 3) % 4 = 3. A group of one returns the zone itself.
    const size_t step = isLeft ? group.size() - 1 : 1;
    return group[(found - group.begin() + step) % group.size()];
}

void SimManager::PlayDevZoneSound(const DevZoneModel& zone)
{
    if (zone.Info().Type == DevZoneType::Arrival)
        AudioManager::PlaySound(AudioClipName::DevZone_ArrivalSound);
}

int SimManager::GetUnlockProcessBarShowDevZoneID() const
{
    int id = -1;
    int lowestPriority = std::numeric_limits<int>::max();
    for (const DevZoneModel* zone : _devZoneModels.List()) {
        // Strictly lower, so of equal priorities the first in the list wins. With every zone
        // built, the id stays -1.
        if (!zone->IsBuilt() && zone->Info().UnlockProcessBarPriority < lowestPriority) {
            id = zone->Id();
            lowestPriority = zone->Info().UnlockProcessBarPriority;
        }
    }
    return id;
}

void SimManager::TryShowUnlockProcessBar()
{
    const DevZone* zone = _devZoneControllers.Find(GetUnlockProcessBarShowDevZoneID());
    if (!zone) {
        CloseUnlockProcessBar();
        return;
    }
    // Stores the new id and tests the old one, so repeated calls for one zone leave the bubble
    // alone.
    if (std::exchange(_lastShowProcessDevZoneID, zone->DevZoneId) == zone->DevZoneId)
        return;

    SceneObject& place = zone->DevZoneTransform();
    if (!_worldUIDevZoneUnlockProcess) {
        WorldUIElement& bubble = UIManager::Instance().OpenWorldUI(WorldUIId::DevZoneUnlockProcess, place);
        _worldUIDevZoneUnlockProcess = bubble.As<DevZoneUnlockProcess>();
    }
    _worldUIDevZoneUnlockProcess->Object().SetPosition(place.Position());
    _worldUIDevZoneUnlockProcess->SetData(zone->RefModel());
}

void SimManager::CloseUnlockProcessBar()
{
    if (DevZoneUnlockProcess* bubble = _worldUIDevZoneUnlockProcess.Get())
        UIManager::Instance().CloseWorldUI(*bubble);
    _worldUIDevZoneUnlockProcess.Reset();
    // Otherwise the same zone would pass for a repeat, and its bubble would not open again.
    _lastShowProcessDevZoneID = 0;
}

} // namespace AppLogic
