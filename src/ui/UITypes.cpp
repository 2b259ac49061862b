#include "ui/UITypes.h"

#include "app/ads/AdEventBtnCtrlBasic.h"
#include "platform/content/Types.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/Template.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "shop/GoodsUIContainer.h"
#include "ui/bubbles/CollectableBubbles.h"
#include "ui/bubbles/CrowdEmojiBubble.h"
#include "ui/bubbles/CrowdInteractionBubble.h"
#include "ui/bubbles/DevZoneBubble.h"
#include "ui/bubbles/ShortcutBubbles.h"
#include "ui/bubbles/SimActorLinesBubble.h"
#include "ui/bubbles/TerminalBubbles.h"
#include "ui/bubbles/TutorialEmojiBubble.h"
#include "ui/hints/UIHintViews.h"
#include "ui/messages/BulletBar.h"
#include "ui/messages/GameMessageUIConfig.h"
#include "ui/messages/MessageDialogPage.h"
#include "ui/messages/NetWorkWaitingPage.h"
#include "ui/messages/Toasts.h"
#include "ui/pages/UIConfig.h"
#include "ui/quickbuy/QuickBuyConfig.h"
#include "ui/quickbuy/QuickCashPage.h"
#include "ui/quickbuy/QuickDiamondPage.h"
#include "ui/quickbuy/QuickOrderResourcesPage.h"
#include "ui/rewards/RewardsDialogPage.h"
#include "ui/widgets/BgScrollerImage.h"
#include "ui/widgets/ButtonEffect.h"
#include "ui/widgets/CommonPopPage.h"
#include "ui/widgets/NumberRoller.h"
#include "ui/widgets/SimpleAnimation.h"
#include "ui/widgets/SliderEffectScaleY.h"

namespace AppLogic {

void RegisterUITypes(Types& types)
{
    types.Add<UIConfig, GameMessageUIConfig, QuickBuyConfig>();

    types.Add<SimpleAnimation, NumberRoller, SliderEffectScaleY, BgScrollerImage, CommonPopPage>();
    types.Add<ButtonEffect_Scale, ButtonEffect_ScaleConfigAsset, ButtonEffect_Graying>();
    types.Add<UIHintPermanent, UIHintBubble>();

    types.Add<HintToastPage, HintToast, AccomplishedToastPage, AccomplishedToast, BulletBarList, BulletBar>();
    types.Add<MessageDialogPage, NetWorkWaitingPage>();
    types.Add<QuickCashPage, QuickDiamondPage, QuickOrderResourcesPage, OrderResourcesItem>();
    types.Add<RewardsDialogPage, RewardsDialogPageGrid, RewardsDialogPageCell_Currency, RewardsDialogPageCell_Aircraft,
        RewardsDialogPageCell_Assistant, RewardsDialogPageCell_BattlePass, RewardsDialogPageCell_GrowthFund,
        RewardsDialogPageCell_NoAds, RewardsDialogPageCell_SevenDaySignIn>();

    types.Add<CrowdEmojiBubble, CrowdInteractionBubble, SimActorLinesBubble, TutorialEmojiBubble>();
    types.Add<DevZoneUpgradeTime, DevZoneUnlockProcess, DevZoneNameCanvas>();
    types.Add<OrderResourceBubble, TerminalNumberDisplay, BattlePassStar, TrashBubble>();
    types.Add<TurntableWheelBubble, EmployeeActorBubble, LostFoundBubble>();
}

} // namespace AppLogic
