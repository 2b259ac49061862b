#pragma once

#include <functional>

namespace Platform {
class Camera;
class VirtualCamera;
} // namespace Platform

namespace Vornet {

/// Governs what drawing costs: quality level and frame rate, coarser detail when the camera is far, and only every
/// second frame while the view is still and the player idle.
class PerformanceManager {
public:
    /// Who hears of a new level of detail. The renderers lie above this room, so the game hands them in.
    struct LodTargets {
        std::function<void(int)> Characters;
        std::function<void(int)> SceneMeshes;
    };

    static void Init();
    static void Update(); // each frame while a map runs

    static void SetLodTargets(LodTargets targets);
    static void SetCurrentCamera(Platform::Camera* camera);
    static void SetCurrentVirtualCamera(Platform::VirtualCamera* camera);

    static int CurrQualityLevelIndex(); // throws before `Init`
    static void SetQualityLevel(int index); // 0 low to 2 high
    static void SetTargetFPS(int index); // into the configured list

    static float SmoothedFPS();
    static int CurrentLodLevel();
    static void SwitchSceneMeshLod(int lod);

    static bool IsDemandRenderingEnable();
    static void SetDemandRenderingEnable(bool enable);
};

} // namespace Vornet
