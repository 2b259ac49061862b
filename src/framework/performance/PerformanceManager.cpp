/*
 * Holds one shared record of the applied quality, frame rate, cameras and detail level, and runs
 * it through three steps on each update. The smoothed frame rate is measured first because the
 * choice of detail level reads it; the draw interval comes last and depends on the cameras, the
 * input and the demand rendering switch. Quality and frame rate pass through one helper, which
 * drops an index that is applied already and saves a changed one. Saved indices are brought into
 * range at start-up, before they reach the graphics.
 */
#include "framework/performance/PerformanceManager.h"

#include "framework/performance/PerformanceConfig.h"
#include "framework/utility/GameSettingsPrefs.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Graphics.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "platform/host/Input.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <utility>

namespace Vornet {

using namespace Platform;

namespace {

constexpr std::string_view QualitySetting = "PerformanceManager.QualityLevel";
constexpr std::string_view FrameRateSetting = "PerformanceManager.TargetFPSIndex";
constexpr float SmoothingFactor = 0.2f; // weight of the newest sample
constexpr float SmoothFpsUpdateInterval = 0.1f;
constexpr float PoorFps = 30;
constexpr double IdleSeconds = 8;

/// What a camera looks at.
struct View {
    float Size;
    Vec3 Position;
    Quat Rotation;

    template <class AnyCamera> static View Of(const AnyCamera& camera)
    {
        return {camera.Lens.Zoom(), camera.Object().Position(), camera.Object().Rotation()};
    }

    bool IsStill(const View& last) const
    {
        // Zoom is compared relative to the larger of the two sizes, so the tolerance of one
        // millionth holds at any scale. A dot product above 0.999999 lets a turn of up to about
        // 0.16 degrees pass as still.
        return std::abs(Size - last.Size) <= 1e-6f * std::max(std::abs(Size), std::abs(last.Size))
            && glm::distance(Position, last.Position) <= 0.005f && glm::dot(Rotation, last.Rotation) > 0.999999f;
    }
};

struct Governor {
    PerformanceManager::LodTargets Targets;
    Ref<Camera> CurrentCamera;
    Ref<VirtualCamera> CurrentVirtualCamera;
    std::optional<int> QualityLevelIndex;
    std::optional<int> TargetFpsIndex;

    float SmoothedFps = 0;
    float SmoothFpsUpdateCounter = 0;
    // Starting at 0 means that a camera below the first threshold triggers no call to the targets
    // at first.
    int LodLevel = 0;
    int SceneLodLevel = 0;

    bool IsDemandRenderingEnable = true;
    std::optional<View> LastView, LastVirtualView;
    double LastInputTime = 0;

    void MeasureFrameRate();
    void ChooseLod();
    void ChooseDrawInterval();
};

Governor& TheGovernor()
{
    return RunState<Governor>();
}

/// False when the index is applied already. The first one is what the game starts with, not a choice to be saved.
bool Apply(std::optional<int>& applied, int index, std::string_view setting)
{
    if (applied == index)
        return false;
    if (applied)
        GameSettingsPrefs::SetInt(setting, index);
    applied = index;
    return true;
}

void Governor::MeasureFrameRate()
{
    const float seconds = FrameTime().Unscaled;
    SmoothFpsUpdateCounter += seconds;
    if (SmoothFpsUpdateCounter >= SmoothFpsUpdateInterval) {
        SmoothFpsUpdateCounter = 0;
        // Moves a fifth of the way to the newest frame's rate: at a steady 60 the value goes 0,
        // 12, 21.6. The counter was below the interval before this frame, so `seconds` is above
        // zero here and can be divided by.
        SmoothedFps += SmoothingFactor * (1 / seconds - SmoothedFps);
    }
}

void Governor::ChooseLod()
{
    if (!CurrentCamera)
        return;

    const PerformanceConfig& config = PerformanceConfig::Instance();
    const auto& thresholds = config.SwitchLodFromCameraSize;
    int lod = 0;
    // Counts the thresholds reached and stops at the first one that isn't, which is why the list
    // must ascend. With the single threshold 12, a size of 11.9 gives level 0 and 12 gives level
    // 1.
    while (lod < std::ssize(thresholds) && CurrentCamera->Lens.OrthographicSize >= thresholds[lod])
        ++lod;
    // Targets hear only of changes. The frame rate below is therefore consulted only when the zoom
    // moves to another level.
    if (lod == LodLevel)
        return;

    LodLevel = lod;
    if (Targets.Characters)
        Targets.Characters(SmoothedFps <= PoorFps ? 1 : lod);
    // The meshes have no more coarser levels than there are suffixes. With one suffix, zoom level
    // 2 becomes 1, so going from 1 to 2 leaves the scene as it is and the switch below is skipped.
    const int sceneLod = std::min(lod, static_cast<int>(config.MeshLodAssetSuffix.size()));
    if (std::exchange(SceneLodLevel, sceneLod) != sceneLod)
        PerformanceManager::SwitchSceneMeshLod(sceneLod);
}

void Governor::ChooseDrawInterval()
{
    // Comes before the camera check, so that switching demand rendering off restores drawing on
    // each frame even without a camera.
    if (!IsDemandRenderingEnable)
        return Graphics::Current().SetDrawInterval(1);
    if (!CurrentCamera || !CurrentVirtualCamera)
        return;

    const View view = View::Of(*CurrentCamera);
    const View virtualView = View::Of(*CurrentVirtualCamera);
    // Both views are stored together, so testing `LastView` covers the two. The first frame has
    // nothing to compare with and counts as movement, which starts the idle time.
    const bool isStill = LastView && view.IsStill(*LastView) && virtualView.IsStill(*LastVirtualView);
    LastView = view;
    LastVirtualView = virtualView;

    Host& host = Host::Current();
    const double now = host.Clock().RealSeconds();
    if (!isStill || host.Input().IsAnyHeld())
        LastInputTime = now;
    // If the last movement or input was at second 100, each frame is drawn until just before 108,
    // and every second one from then on.
    Graphics::Current().SetDrawInterval(now - LastInputTime < IdleSeconds ? 1 : 2);
}

} // namespace

void PerformanceManager::Init()
{
    const int bestQuality = static_cast<int>(Graphics::QualityNames.size()) - 1;
    const int quality = GameSettingsPrefs::GetInt(QualitySetting, Graphics::Current().QualityLevel());
    SetQualityLevel(std::clamp(quality, 0, bestQuality));

    const int fastest = static_cast<int>(PerformanceConfig::Instance().TargetFPSList.size()) - 1;
    // With three rates `fastest` is 2, so a saved 5 becomes 2. The outer `max` also copes with an
    // empty list, where `fastest` is -1 and `std::clamp` would get its bounds in the wrong order;
    // the index is then 0 and the lookup in `SetTargetFPS` throws.
    SetTargetFPS(std::max(std::min(GameSettingsPrefs::GetInt(FrameRateSetting, fastest), fastest), 0));
}

void PerformanceManager::Update()
{
    // Sending the level through the setter records and saves a change made elsewhere; an unchanged
    // level returns at once.
    SetQualityLevel(Graphics::Current().QualityLevel()); // the console changes it there
    Governor& governor = TheGovernor();
    governor.MeasureFrameRate();
    governor.ChooseLod();
    governor.ChooseDrawInterval();
}

void PerformanceManager::SetLodTargets(LodTargets targets)
{
    TheGovernor().Targets = std::move(targets);
}

void PerformanceManager::SetCurrentCamera(Camera* camera)
{
    TheGovernor().CurrentCamera = camera;
}

void PerformanceManager::SetCurrentVirtualCamera(VirtualCamera* camera)
{
    TheGovernor().CurrentVirtualCamera = camera;
}

int PerformanceManager::CurrQualityLevelIndex()
{
    return TheGovernor().QualityLevelIndex.value();
}

void PerformanceManager::SetQualityLevel(int index)
{
    if (Apply(TheGovernor().QualityLevelIndex, index, QualitySetting))
        Graphics::Current().SetQualityLevel(index);
}

void PerformanceManager::SetTargetFPS(int index)
{
    // Looked up before `Apply`, so that an index outside the list throws before it is recorded or
    // saved.
    const int rate = PerformanceConfig::Instance().TargetFPSList.at(index);
    if (Apply(TheGovernor().TargetFpsIndex, index, FrameRateSetting))
        Graphics::Current().SetTargetFrameRate(rate);
}

float PerformanceManager::SmoothedFPS()
{
    return TheGovernor().SmoothedFps;
}

int PerformanceManager::CurrentLodLevel()
{
    return TheGovernor().LodLevel;
}

void PerformanceManager::SwitchSceneMeshLod(int lod)
{
    // A target that was not handed in is skipped. A direct call leaves `SceneLodLevel` alone, so
    // `ChooseLod` goes on comparing with the level it chose itself.
    if (const auto& switchLod = TheGovernor().Targets.SceneMeshes)
        switchLod(lod);
}

bool PerformanceManager::IsDemandRenderingEnable()
{
    return TheGovernor().IsDemandRenderingEnable;
}

void PerformanceManager::SetDemandRenderingEnable(bool enable)
{
    TheGovernor().IsDemandRenderingEnable = enable;
}

} // namespace Vornet
