#include "app/AppManagers.h"

namespace AppLogic {

// clang-format off
AccountManager& App::AccountManager() const { return _managers->AccountManager; }
SimManager& App::SimManager() const { return _managers->SimManager; }
UIPreloadManager& App::UIPreloadManager() const { return _managers->UIPreloadManager; }
OrderManager& App::OrderManager() const { return _managers->OrderManager; }
UIManager& App::UIManager() const { return _managers->UIManager; }
AircraftManager& App::AircraftManager() const { return _managers->AircraftManager; }
FlightScheduleManager& App::FlightScheduleManager() const { return _managers->FlightScheduleManager; }
FullScreenPopupManager& App::FullScreenPopupManager() const { return _managers->FullScreenPopupManager; }
AdEventManager& App::AdEventManager() const { return _managers->AdEventManager; }
GameAdditionalFeatureManager& App::GameAdditionalFeatureManager() const { return _managers->GameAdditionalFeatureManager; }
BattlePassManager& App::BattlePassManager() const { return _managers->BattlePassManager; }
GoodsItemManager& App::GoodsItemManager() const { return _managers->GoodsItemManager; }
ShopManager& App::ShopManager() const { return _managers->ShopManager; }
ChapterTaskManager& App::ChapterTaskManager() const { return _managers->ChapterTaskManager; }
DoubleIncomeManager& App::DoubleIncomeManager() const { return _managers->DoubleIncomeManager; }
IAPManager& App::IAPManager() const { return _managers->IAPManager; }
AudioInSceneManager& App::AudioInSceneManager() const { return _managers->AudioInSceneManager; }
TutorialManager& App::TutorialManager() const { return _managers->TutorialManager; }
GachaManager& App::GachaManager() const { return _managers->GachaManager; }
GachaManagerV2& App::GachaManagerV2() const { return _managers->GachaManagerV2; }
RankManager& App::RankManager() const { return _managers->RankManager; }
AnalyticsRecordManager& App::AnalyticsRecordManager() const { return _managers->AnalyticsRecordManager; }
TriggeredEventManager& App::TriggeredEventManager() const { return _managers->TriggeredEventManager; }
GameUIHintManager& App::GameUIHintManager() const { return _managers->GameUIHintManager; }
InAppReviewManager& App::InAppReviewManager() const { return _managers->InAppReviewManager; }
GrowthFundManager& App::GrowthFundManager() const { return _managers->GrowthFundManager; }
SevenDaySignInManager& App::SevenDaySignInManager() const { return _managers->SevenDaySignInManager; }
OnlineDurationManager& App::OnlineDurationManager() const { return _managers->OnlineDurationManager; }
EmployeeManager& App::EmployeeManager() const { return _managers->EmployeeManager; }
TurntableManager& App::TurntableManager() const { return _managers->TurntableManager; }
AirRouteManager& App::AirRouteManager() const { return _managers->AirRouteManager; }
GameLevelManager& App::GameLevelManager() const { return _managers->GameLevelManager; }
LostFoundManager& App::LostFoundManager() const { return _managers->LostFoundManager; }
SimInteractablePropManager& App::SimInteractablePropManager() const { return _managers->SimInteractablePropManager; }
NoviceThreeDaySignInManager& App::NoviceThreeDaySignInManager() const { return _managers->NoviceThreeDaySignInManager; }
// clang-format on

} // namespace AppLogic
