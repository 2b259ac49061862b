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
#include "framework/localization/LocalizationText.h"
#include "liveops/battlepass/BattlePassEntry.h"
#include "platform/content/Types.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/Template.h"
#include "platform/ui/GreyEffect.h"
#include "platform/ui/Layout.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/TextInput.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/UiParticles.h"
#include "platform/ui/text/Label.h"
#include "shop/ExternalDisplayShopPackContainer.h"
#include "ui/messages/BulletBar.h"
#include "ui/widgets/NumberRoller.h"
#include "ui/widgets/SimpleAnimation.h"

namespace AppLogic {

void RegisterAppPageTypes(Types& types)
{
    types.Add<MainPage, MainPageButtonBTN, UITipHand, ManagerMainPageTip, PostponeMainPageTip>();
    types.Add<TopInfoPage, ResourceBar, BroadcastScrollBanner>();
    types.Add<GlobalRatingUpPage, ProcessPoint, RatingHelpPage>();
    types.Add<SettingPage, OptionSingleCell, OptionSwitch2Cell, OptionSwitch3Cell, LanguageBtn>();
    types.Add<ConfirmDeletePop, CloudSaveChoosePage, PrivacyPopupPage>();
}

} // namespace AppLogic
