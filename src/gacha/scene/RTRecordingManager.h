#pragma once

#include "app/Prelude.h"
#include "gacha/scene/GachaBoxController.h"
#include "platform/core/Enums.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/RenderTexture.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

#include <optional>
#include <vector>

namespace AppLogic {

NAMED_ENUM(RTRecordingGroupID, int, GachaBox);

/// Something to film, which is active only while it is filmed.
class RTRecordingGroupBase : public Component {
public:
    RTRecordingGroupID GroupID{};
    Link<VirtualCamera> VCamera; // on an inactive object, or the main camera would follow it too

    template <class F> void Fields(F& f) { FIELDS(f, GroupID, VCamera); }
};

class RTRecordingGroupGachaBox final : public RTRecordingGroupBase {
public:
    template <class F> void Fields(F& f)
    {
        RTRecordingGroupBase::Fields(f);
        FIELDS(f, Box);
    }

    Task<> PlayFall();
    void PlayLoop();
    void SetBoxOpen(bool isOpen);

private:
    Link<GachaBoxController> Box;
};

/// Films one of its groups into a texture.
class RTRecordingManager final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, RecordingCameraBrain, Groups); }

    void Init();
    /// Ends the recording of another group first. Nothing before `Init`, or for an id without a group.
    void StartRecording(RTRecordingGroupID groupID, int pixelWidth, int pixelHeight);
    void ResizeRT(int pixelWidth, int pixelHeight);
    void EndRecording();

    bool IsRecording() const { return static_cast<bool>(_focused); }
    RenderTexture* CurrentRT() { return _currentRT ? &*_currentRT : nullptr; }
    template <class T> T* TryGetGroup(RTRecordingGroupID groupID) const { return dynamic_cast<T*>(FindGroup(groupID)); }

private:
    RTRecordingGroupBase* FindGroup(RTRecordingGroupID groupID) const;

    Link<Camera> RecordingCameraBrain;
    std::vector<Link<RTRecordingGroupBase>> Groups;

    Link<RTRecordingGroupBase> _focused;
    std::optional<RenderTexture> _currentRT;
};

} // namespace AppLogic
