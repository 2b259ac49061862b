/*
 * Enters the app's pages, and the widgets, cells and pop-ups that go with them, in the Types
 * registry through one function. The types are passed as template arguments, which is why their
 * headers are included here although no object is made.
 */
#include "app/pages/PageTypes.h"

#include "app/pages/GlobalRatingUpPage.h"
#include "app/pages/MainPage.h"
#include "app/pages/RatingHelpPage.h"
#include "app/pages/TopInfoPage.h"
#include "app/pages/settings/CloudSaveChoosePage.h"
#include "app/pages/settings/ConfirmDeletePop.h"
#include "app/pages/settings/OptionCells.h"
#include "app/pages/settings/PrivacyPopupPage.h"
#include "app/pages/settings/SettingPage.h"
#include "app/pages/widgets/BroadcastScrollBanner.h"
#include "app/pages/widgets/MainPageButtonBTN.h"
#include "app/pages/widgets/MainPageTips.h"
#include "app/pages/widgets/ProcessPoint.h"
#include "app/pages/widgets/ResourceBar.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterAppPageTypes(Types& types)
{
    // UITipHand.h is not in the list above; it comes in through RatingHelpPage.h at the least.
    types.Add<MainPage, MainPageButtonBTN, UITipHand, ManagerMainPageTip, PostponeMainPageTip>();
    types.Add<TopInfoPage, ResourceBar, BroadcastScrollBanner>();
    types.Add<GlobalRatingUpPage, ProcessPoint, RatingHelpPage>();
    types.Add<SettingPage, OptionSingleCell, OptionSwitch2Cell, OptionSwitch3Cell, LanguageBtn>();
    types.Add<ConfirmDeletePop, CloudSaveChoosePage, PrivacyPopupPage>();
}

} // namespace AppLogic
