#pragma once

#include "platform/core/Enums.h"

namespace Vornet {

/// Every screen of the game. A page's class and its template bear the id's name.
NAMED_ENUM(UIPageId, int, MainPage, PrivacyPopupPage, AppLaunchPage, SimLevelSwitchPage, TopInfoPage, DevZoneBuildPage,
    DevZoneOperatePage, OrderPage, RefreshOrderPopUpPage, FlightSchedulePage, AdditionalFeaturePopPage,
    AircraftListPage, AircraftInfoPage, AircraftCultivationGuidePage, AircraftStarUpPage, AircraftEditSpecialtyPage,
    ShopPage, GachaPage, GrowthFundPage, NetWorkWaitingPage, HintToastPage, AccomplishedToastPage, MessageDialogPage,
    RewardsDialogPage, GetOrderResourcePopUpPage = 30, OfflineEarningsPage, DataStatisticsPage,
    DataStatisticsPopTipsPage, DoubleIncomePage, EmployeeInfoPage, AirRoutePage, AirRouteLocationListPage,
    AirRouteLocationLevelUpPage, GlobalRatingUpPage, BattlePassPage, ChapterTaskPage = 45, GoodsItemPopCommomPage,
    Tutorial_DisableUIInput = 50, Tutorial_Dialog, Tutorial_Mask, Tutorial_Input, SettingPage, QuickDiamondPage,
    SevenDaySignInPage, OnlineDurationPage, RankPage, RankRewardTipsPopPage, RankRewardResultPage, ChangeNamePop,
    PlayerInfoPage, RankPointsPage, AircraftExchangePage, TurntablePage, GameLevelSwitchPage, GameLevelTransitionPage,
    CloudLoadPage, RatingHelpPage, AdditionalFeatureInvestPage, GachaPageV2, GachaResultPageV2, GachaPopTipsPage,
    QuickCashPage, QuickOrderResourcesPage, CloudSaveChoosePage, CommonPopPage, ConfirmDeletePop, CDKeyPop,
    LostFoundPage, NoviceThreeDaySignInPage, DailySpecialOffersPage);

/// Every kind of bubble that floats over the map.
NAMED_ENUM(WorldUIId, int, CrowdEmojiBubble, CrowdInteractionBubble, DevZoneUpgradeTime, BattlePassStar,
    OrderResourceBubble, TerminalNumberDisplay, TurntableWheelBubble, EmployeeActorBubble, SimActorLinesBubble,
    DevZoneUnlockProcess, LostFoundBubble, TrashBubble);

} // namespace Vornet
