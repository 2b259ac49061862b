#pragma once

#include "app/Prelude.h"
#include "platform/graphics/Camera.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Running.h"

#include <string_view>

namespace AppLogic {

/// The root of a draw scene. A metre in it is as long as 100 units of a page.
class GachaScene : public Component {
public:
    Link<VirtualCamera> vCam;
    Link<SceneObject> Background; // a metre square, which is stretched over the screen

    template <class F> void Fields(F& f) { FIELDS(f, vCam, Background); }

protected:
    void Update() override { ResizeBG(); }
    void Enabled() override { ResizeBG(); }

private:
    void ResizeBG();
};

/// A draw scene far from the map, the camera's way there and back, and the one routine that runs in it.
class GachaStage {
public:
    static constexpr Colour Ink{0.141f, 0.106f, 0.22f, 1};
    static constexpr float FadeSeconds = 0.125f;

    static Task<> FadeIn();
    static Task<> FadeOut();

    void Build(std::string_view address);
    GachaScene& Scene() const { return *_scene; }

    bool IsShown() const;
    void Show() const;
    void Hide() const;

    /// Starts a routine in place of the one that runs.
    void Run(Task<> routine);
    /// Ends the routine, and lifts the cover if it was in a fade.
    void Stop() const;

private:
    Link<GachaScene> _scene;
    Running<> _routine;
};

} // namespace AppLogic
