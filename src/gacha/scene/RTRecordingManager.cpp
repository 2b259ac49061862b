/*
 * Films one group at a time into a texture that is kept for the next recording. Init creates the
 * texture, and until then StartRecording does nothing. _focused marks the group being filmed:
 * StartRecording sets it and wakes the group and the camera, and EndRecording puts both back to
 * sleep.
 */
#include "gacha/scene/RTRecordingManager.h"

#include "gacha/scene/GachaBoxController.h"
#include "platform/graphics/Camera.h"
#include "platform/scene/Layers.h"
#include "platform/scene/SceneObject.h"

namespace AppLogic {

Task<> RTRecordingGroupGachaBox::PlayFall()
{
    return Box->PlayFall(/*untilProgress=*/0.86f);
}

void RTRecordingGroupGachaBox::PlayLoop()
{
    Box->PlayLoop();
}

void RTRecordingGroupGachaBox::SetBoxOpen(bool isOpen)
{
    Box->SetBoxOpen(isOpen);
}

void RTRecordingManager::Init()
{
    RecordingCameraBrain->Object().SetActive(false);
    RecordingCameraBrain->CullingMask = 1 << Layers::GachaCinematic;
    // The size is provisional, as StartRecording sets the one that is asked for.
    _currentRT.emplace(PixelSize{300, 300});
}

RTRecordingGroupBase* RTRecordingManager::FindGroup(RTRecordingGroupID groupID) const
{
    for (const Link<RTRecordingGroupBase>& group : Groups) {
        if (group->GroupID == groupID)
            return group.Get();
    }
    return nullptr;
}

void RTRecordingManager::StartRecording(RTRecordingGroupID groupID, int pixelWidth, int pixelHeight)
{
    // A repeated call for the group being filmed leaves the size as it is; ResizeRT changes it.
    if (!_currentRT || (_focused && _focused->GroupID == groupID))
        return;
    // Comes before the search, so an id without a group still ends the running recording.
    EndRecording();
    _focused = FindGroup(groupID);
    if (!_focused)
        return;

    ResizeRT(pixelWidth, pixelHeight);
    const VirtualCamera& view = *_focused->VCamera;
    RecordingCameraBrain->Target = *_currentRT;
    RecordingCameraBrain->Lens = view.Lens;
    // Lens and place are copied once, so later changes to the group's camera do not reach the
    // recording.
    RecordingCameraBrain->Object().SetPlace(view.Object().Position(), view.Object().Rotation());
    RecordingCameraBrain->Object().SetActive(true);
    _focused->Object().SetActive(true);
}

void RTRecordingManager::ResizeRT(int pixelWidth, int pixelHeight)
{
    if (_currentRT)
        _currentRT->Resize({pixelWidth, pixelHeight});
}

void RTRecordingManager::EndRecording()
{
    if (!_focused)
        return;
    std::exchange(_focused, {})->Object().SetActive(false);
    RecordingCameraBrain->Target = {};
    RecordingCameraBrain->Object().SetActive(false);
    _currentRT->Release();
}

} // namespace AppLogic
