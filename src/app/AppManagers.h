#pragma once

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/account/InAppReviewManager.h"
#include "app/ads/AdEventManager.h"
#include "app/analytics/AnalyticsRecordManager.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "fleet/routes/AirRouteManager.h"
#include "gacha/boxes/GachaManagerV2.h"
#include "gacha/slotgroups/GachaManager.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/boosts/GameAdditionalFeatureManager.h"
#include "liveops/growthfund/GrowthFundManager.h"
#include "liveops/lostfound/LostFoundManager.h"
#include "liveops/online/OnlineDurationManager.h"
#include "liveops/rank/RankManager.h"
#include "liveops/signin/NoviceThreeDaySignInManager.h"
#include "liveops/signin/SevenDaySignInManager.h"
#include "liveops/turntable/TurntableManager.h"
#include "orders/board/OrderManager.h"
#include "orders/doubleincome/DoubleIncomeManager.h"
#include "orders/employees/EmployeeManager.h"
#include "progression/guides/TutorialManager.h"
#include "progression/maps/GameLevelManager.h"
#include "progression/quests/ChapterTaskManager.h"
#include "shop/GoodsItemManager.h"
#include "shop/IAPManager.h"
#include "shop/ShopManager.h"
#include "sim/SimManager.h"
#include "sim/litter/SimInteractablePropManager.h"
#include "sim/sounds/AudioInSceneManager.h"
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
