#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"
#include "platform/ui/pictures/Picture.h"

#include <cstdint>
#include <memory>

namespace Platform {
class Camera;
class Canvas;
class TouchController;
class UiGroup;
class VirtualCamera;
template <class T> class Task;
} // namespace Platform

namespace Vornet {
class ActorShadowsManager;
class UIManager;
class UIPreloadManager;
} // namespace Vornet

namespace AppLogic {

class AccountManager;
class AdEventManager;
class AirRouteManager;
class AircraftManager;
class AnalyticsRecordManager;
class AppLaunchPage;
class AudioInSceneManager;
class BattlePassManager;
class ChapterTaskManager;
class CurrencyGainEffectHelper;
class DoubleIncomeManager;
class EmployeeManager;
class FlightScheduleManager;
class FullScreenPopupManager;
class GachaManager;
class GachaManagerV2;
class GameAdditionalFeatureManager;
class GameLevelManager;
class GameUIHintManager;
class GoodsItemManager;
class GrowthFundManager;
class IAPManager;
class InAppReviewManager;
class LostFoundManager;
class NoviceThreeDaySignInManager;
class OnlineDurationManager;
class OrderManager;
class RTRecordingManager;
class RankManager;
class SevenDaySignInManager;
class ShopManager;
class SimInteractablePropManager;
class SimManager;
class TriggeredEventManager;
class TurntableManager;
class TutorialManager;
struct GuideEndEvent;

/// The root object: it owns every manager, starts them in their order and ticks them in their order.
class App final : public Component {
public:
    App();
    ~App() override;

    /// Throws before the main scene has been loaded; `Exists` asks.
    static App& Instance();
    static bool Exists();
    static bool IsApplicationQuit();
    static void AgreePrivacyByUser();
    static void PlayMapMusic();

    /// True from the moment the launch page has closed.
    bool InitCompleted() const { return _initCompleted; }
    bool IsFirstFrameAppBack() const { return _isFirstFrameAppBack; }
    int TotalGachaCount() const;

    AppLogic::AccountManager& AccountManager() const;
    AppLogic::SimManager& SimManager() const;
    Vornet::UIPreloadManager& UIPreloadManager() const;
    AppLogic::OrderManager& OrderManager() const;
    Vornet::UIManager& UIManager() const;
    AppLogic::AircraftManager& AircraftManager() const;
    AppLogic::FlightScheduleManager& FlightScheduleManager() const;
    AppLogic::FullScreenPopupManager& FullScreenPopupManager() const;
    AppLogic::AdEventManager& AdEventManager() const;
    AppLogic::GameAdditionalFeatureManager& GameAdditionalFeatureManager() const;
    AppLogic::BattlePassManager& BattlePassManager() const;
    AppLogic::GoodsItemManager& GoodsItemManager() const;
    AppLogic::ShopManager& ShopManager() const;
    AppLogic::ChapterTaskManager& ChapterTaskManager() const;
    AppLogic::DoubleIncomeManager& DoubleIncomeManager() const;
    AppLogic::IAPManager& IAPManager() const;
    AppLogic::AudioInSceneManager& AudioInSceneManager() const;
    AppLogic::TutorialManager& TutorialManager() const;
    AppLogic::GachaManager& GachaManager() const;
    AppLogic::GachaManagerV2& GachaManagerV2() const;
    AppLogic::RankManager& RankManager() const;
    AppLogic::AnalyticsRecordManager& AnalyticsRecordManager() const;
    AppLogic::TriggeredEventManager& TriggeredEventManager() const;
    AppLogic::GameUIHintManager& GameUIHintManager() const;
    AppLogic::InAppReviewManager& InAppReviewManager() const;
    AppLogic::GrowthFundManager& GrowthFundManager() const;
    AppLogic::SevenDaySignInManager& SevenDaySignInManager() const;
    AppLogic::OnlineDurationManager& OnlineDurationManager() const;
    AppLogic::EmployeeManager& EmployeeManager() const;
    AppLogic::TurntableManager& TurntableManager() const;
    AppLogic::AirRouteManager& AirRouteManager() const;
    AppLogic::GameLevelManager& GameLevelManager() const;
    AppLogic::LostFoundManager& LostFoundManager() const;
    AppLogic::SimInteractablePropManager& SimInteractablePropManager() const;
    AppLogic::NoviceThreeDaySignInManager& NoviceThreeDaySignInManager() const;

    // What the main scene holds
    Link<Camera> MainCamera;
    Link<Camera> UiCamera;
    Link<Picture> CameraFadeInOutImage;
    Link<Canvas> UiRootCanvas;
    Link<UiGroup> UiRootCanvasGroup;
    Link<Canvas> WorldUiRootCanvas;
    Link<UiGroup> WorldUiRootCanvasGroup;
    Link<Platform::TouchController> TouchController;
    Link<Vornet::ActorShadowsManager> ActorShadowsManager;
    Link<CurrencyGainEffectHelper> CurrencyEffectHelper;
    Link<AppLogic::RTRecordingManager> RTRecordingManager;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, MainCamera, UiCamera, CameraFadeInOutImage, UiRootCanvas, UiRootCanvasGroup, WorldUiRootCanvas,
            WorldUiRootCanvasGroup, TouchController, ActorShadowsManager, CurrencyEffectHelper, RTRecordingManager);
    }

    // The launch calls these in this order
    AppLaunchPage& InitAppLaunchUi();
    Task<void> Init();
    Task<void> StartCloseAppLaunchUi();
    Task<void> EndCloseAppLaunchUi();

    // Screen, cameras and input
    Task<void> CameraFadeIn(float fadeTime, Colour colour);
    Task<void> CameraFadeOut(float fadeTime, Colour colour);
    void SetMiniGameCamera(VirtualCamera& camera, bool isActive, uint32_t cullingMask);
    void ReplaceWorldUiRootCanvas(const SceneObject& camera);
    int ViewportPixelWidth() const;
    int ViewportPixelHeight() const;
    void SetRootCanvasInteractable(bool interactable);
    void SetTouchActive(bool active);

protected:
    void Created() override;
    void FixedStep(float seconds) override;
    void Update() override;
    void LateUpdate() override;
    void Paused(bool paused) override;
    void Quitting() override;
    void Destroyed() override;

private:
    struct Managers;

    void AddRecorderHandlers();
    void InitBeforeMap();
    void InitAfterMap();
    void InitAds();
    void DelayAdManagerInit(const GuideEndEvent&);
    void QueueStartUpPopups();
    void TickManagers(float frameTime);
    static void AddDebugPanel();

    std::unique_ptr<Managers> _managers;
    bool _initCompleted = false;
    bool _isFirstFrameAppBack = false;
};

} // namespace AppLogic
