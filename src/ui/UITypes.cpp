#include "ui/UITypes.h"

#include "platform/content/Types.h"
#include "ui/hints/UIHintViews.h"
#include "ui/messages/BulletBar.h"
#include "ui/messages/GameMessageUIConfig.h"
#include "ui/messages/MessageDialogPage.h"
#include "ui/messages/NetWorkWaitingPage.h"
#include "ui/messages/Toasts.h"
#include "ui/pages/PageAnimStates.h"
#include "ui/pages/UIConfig.h"
#include "ui/pieces/AircraftCard.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/CountDown.h"
#include "ui/pieces/PriceButton.h"
#include "ui/pieces/TabBar.h"
#include "ui/pieces/TrackStop.h"
#include "ui/rewards/RewardCell.h"
#include "ui/rewards/RewardLook.h"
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
    types.Add<UIConfig, GameMessageUIConfig, GameItemUIConfig>();

    types.Add<PageOpenState, PageCloseState>();
    types.Add<SimpleAnimation, NumberRoller, SliderEffectScaleY, BgScrollerImage, CommonPopPage>();
    types.Add<ButtonEffect_Scale, ButtonEffect_ScaleConfigAsset, ButtonEffect_Graying>();
    types.Add<UIHintPermanent, UIHintBubble>();
    types.Add<AircraftCard, CellList, CountDown, PriceButton, TabBar, Tab, TrackStop, RewardCell, RewardRow>();

    types.Add<HintToastPage, HintToast, AccomplishedToastPage, AccomplishedToast, BulletBarList, BulletBar>();
    types.Add<MessageDialogPage, NetWorkWaitingPage>();
    types.Add<RewardsDialogPage, RewardsDialogPageGrid, RewardsDialogPageCell_Currency, RewardsDialogPageCell_Aircraft,
        RewardsDialogPageCell_Assistant, RewardsDialogPageCell_BattlePass, RewardsDialogPageCell_GrowthFund,
        RewardsDialogPageCell_NoAds, RewardsDialogPageCell_SevenDaySignIn>();
}

} // namespace AppLogic
