#pragma once

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/account/InAppReviewManager.h"
#include "app/ads/AdEventManager.h"
#include "app/analytics/AnalyticsRecordManager.h"
#include "fleet/AirRouteManager.h"
#include "fleet/AircraftManager.h"
#include "fleet/FlightScheduleManager.h"
#include "gacha/GachaManager.h"
#include "gacha/GachaManagerV2.h"
#include "liveops/BattlePassManager.h"
#include "liveops/GameAdditionalFeatureManager.h"
#include "liveops/GrowthFundManager.h"
#include "liveops/LostFoundManager.h"
#include "liveops/NoviceThreeDaySignInManager.h"
#include "liveops/OnlineDurationManager.h"
#include "liveops/RankManager.h"
#include "liveops/SevenDaySignInManager.h"
#include "liveops/TurntableManager.h"
#include "orders/DoubleIncomeManager.h"
#include "orders/EmployeeManager.h"
#include "orders/OrderManager.h"
#include "progression/ChapterTaskManager.h"
#include "progression/GameLevelManager.h"
#include "progression/TutorialManager.h"
#include "shop/GoodsItemManager.h"
#include "shop/IAPManager.h"
#include "shop/ShopManager.h"
#include "sim/AudioInSceneManager.h"
#include "sim/SimInteractablePropManager.h"
#include "sim/SimManager.h"
#include "ui/hints/GameUIHintManager.h"
#include "ui/pages/UIManager.h"
#include "ui/pages/UIPreloadManager.h"
#include "ui/popups/FullScreenPopupManager.h"
#include "ui/popups/TriggeredEventManager.h"

namespace AppLogic {

/// Every manager, in order of construction. Only the root object's own files include this.
struct App::Managers {
    AppLogic::AccountManager AccountManager;
    AppLogic::SimManager SimManager;
    Vornet::UIPreloadManager UIPreloadManager;
    AppLogic::OrderManager OrderManager;
    Vornet::UIManager UIManager;
    AppLogic::AircraftManager AircraftManager;
    AppLogic::FlightScheduleManager FlightScheduleManager;
    AppLogic::FullScreenPopupManager FullScreenPopupManager;
    AppLogic::AdEventManager AdEventManager;
    AppLogic::GameAdditionalFeatureManager GameAdditionalFeatureManager;
    AppLogic::BattlePassManager BattlePassManager;
    AppLogic::GoodsItemManager GoodsItemManager;
    AppLogic::ShopManager ShopManager;
    AppLogic::ChapterTaskManager ChapterTaskManager;
    AppLogic::DoubleIncomeManager DoubleIncomeManager;
    AppLogic::IAPManager IAPManager;
    AppLogic::AudioInSceneManager AudioInSceneManager;
    AppLogic::TutorialManager TutorialManager;
    AppLogic::GachaManager GachaManager;
    AppLogic::GachaManagerV2 GachaManagerV2;
    AppLogic::RankManager RankManager;
    AppLogic::AnalyticsRecordManager AnalyticsRecordManager;
    AppLogic::TriggeredEventManager TriggeredEventManager;
    AppLogic::GameUIHintManager GameUIHintManager;
    AppLogic::InAppReviewManager InAppReviewManager;
    AppLogic::GrowthFundManager GrowthFundManager;
    AppLogic::SevenDaySignInManager SevenDaySignInManager;
    AppLogic::OnlineDurationManager OnlineDurationManager;
    AppLogic::EmployeeManager EmployeeManager;
    AppLogic::TurntableManager TurntableManager;
    AppLogic::AirRouteManager AirRouteManager;
    AppLogic::GameLevelManager GameLevelManager;
    AppLogic::LostFoundManager LostFoundManager;
    AppLogic::SimInteractablePropManager SimInteractablePropManager;
    AppLogic::NoviceThreeDaySignInManager NoviceThreeDaySignInManager;
};

} // namespace AppLogic
