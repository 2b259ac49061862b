/*
 * Wires the main page's buttons to MainPageState, and shows or hides them as the systems behind
 * them unlock, start or end. Created binds the clicks, Enabled subscribes to the events, and
 * OnOpenBefore asks the managers afresh, so that the page opens right whatever happened before.
 * After that an event refreshes just the buttons it concerns, while Update keeps the double-income
 * countdown going. PlayFunctionAreaAnim moves the button area away and back, together with the top
 * bar, the battle pass entry and the hint hands.
 */
#include "app/pages/MainPage.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/pages/TopInfoPage.h"
#include "app/pages/widgets/MainPageButtonBTN.h"
#include "app/states/MainPageState.h"
#include "app/utility/FormatUtility.h"
#include "config/TableManager.h"
#include "config/rows/SignIns.h"
#include "fleet/AircraftManager.h"
#include "framework/assets/GameAssetHelper.h"
#include "framework/audio/AudioManager.h"
#include "liveops/battlepass/BattlePassEntry.h"
#include "liveops/growthfund/GrowthFundManager.h"
#include "liveops/online/OnlineDurationManager.h"
#include "liveops/rank/RankManager.h"
#include "liveops/signin/NoviceThreeDaySignInManager.h"
#include "liveops/signin/SevenDaySignInManager.h"
#include "liveops/turntable/TurntableManager.h"
#include "orders/board/OrderManager.h"
#include "orders/doubleincome/DoubleIncomeManager.h"
#include "platform/host/Clock.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/Sprite.h"
#include "platform/ui/text/Label.h"
#include "shop/ExternalDisplayShopPackContainer.h"
#include "shop/GoodsItemManager.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

namespace {

constexpr float DoubleIncomeTimeInterval = 0.5f;

void Show(const Link<Button>& button, bool isShown = true)
{
    button->Object().SetActive(isShown);
}

void CheckAircraftUpgrades(const AccountManager::CurrencyChangedEvent& change)
{
    using enum GameCurrencyType;
    // Only these three lead to a new check of the aircraft's red point; a change of Diamond, say,
    // passes by.
    if (change.Type == Gold || change.Type == Widget || change.Type == AdvancedWidget)
        App::Instance().AircraftManager().SetHasAnyAircraftCanUpgradeRedPoint();
}

} // namespace

void MainPage::Created()
{
    UIPage::Created();
    BindButtons();
    ShowNoviceSignInIcon();
    GameMessageManager::SetBulletBarLists(*_bulletBarListTips, *_bulletBarListFlight);
    _coreShopPackContainer->Init();
}

void MainPage::BindButtons()
{
    using Entry = void (MainPageState::*)();
    // Makes a click handler from a method of MainPageState. The state is fetched at the click and
    // not when the button is bound, so the handler holds no reference to it.
    const auto enter = [](Entry entry) {
        return [entry] {
            AudioManager::PlaySound(AudioClipName::ClickUI);
            (MainPageState::Get().*entry)();
        };
    };
    // As `enter`, but afterwards no entry of the system bar is left highlighted.
    const auto enterAndUnHighlight = [this, enter](Entry entry) {
        return [this, click = enter(entry)] {
            click();
            CloseAllButtonsHighLight();
        };
    };

    _btnShopSystem->SetButtonClick(enter(&MainPageState::OnBtnShopClick));
    _btnAircraftSystem->SetButtonClick(enterAndUnHighlight(&MainPageState::OnBtnAircraftClick));
    _btnScheduleSystem->SetButtonClick(enterAndUnHighlight(&MainPageState::OnBtnScheduleClick));
    _btnGachaSystem->SetButtonClick(enterAndUnHighlight(&MainPageState::OnBtnGachaClick));
    _btnComingSoon->SetButtonClick([this] { OnBtnComingSoonClick(); });

    _btnOrderSystem->OnClick(enterAndUnHighlight(&MainPageState::OnBtnOrderClick));
    _btnSetting->OnClick(enter(&MainPageState::OnSettingBtnClick));
    _btnLevelSwitch->OnClick(enter(&MainPageState::OnBtnLevelSwitchClick));
    _dataStatisticsSystemBtn->OnClick(enter(&MainPageState::OnBtnDataStatisticClick));
    _btnSevenDaySignIn->OnClick(enter(&MainPageState::OnBtnSevenDaySignInClick));
    _btnOnlineDuration->OnClick(enter(&MainPageState::OnBtnOnlineDurationClick));
    _btnRank->OnClick(enter(&MainPageState::OnBtnRankClick));
    _btnTurntable->OnClick(enter(&MainPageState::OnBtnTurntableClick));
    _btnDoubleIncomePage->OnClick(enter(&MainPageState::OnBtnDoubleIncomeClick));
    _btnGrowthFund->OnClick(enter(&MainPageState::OnBtnGrowthFundClick));
    _btnNoviceThreeDaySignIn->OnClick(enter(&MainPageState::OnBtnNoviceThreeDaySignInClick));
}

void MainPage::OnBtnComingSoonClick()
{
    CloseAllButtonsHighLight();
    // Played here because this click doesn't go through `enter`.
    AudioManager::PlaySound(AudioClipName::ClickUI);
    GameMessageManager::AddHintToast({.DescriptionIdt = "Function_General_Name"});
}

void MainPage::ShowNoviceSignInIcon()
{
    const int premiumTrack = TableManager::Tables().TbNoviceThreeDaySignInConfig->PremiumGoodsID;
    // When the shop doesn't know these goods, the picture keeps the sprite it has.
    if (const GoodsItemModel* goods = App::Instance().GoodsItemManager().TryGetGoodsItemModel(premiumTrack))
        _imgNoviceThreeDaySignIn->SetSprite(GameAssetHelper::FindAsset<Sprite>(goods->Info.ExternalDisplayIconPath));
}

void MainPage::Enabled()
{
    UIPage::Enabled();
    // A new rating counts here too, because the refresh asks again whether double income is
    // unlocked. The order button has a listener of its own for the same event.
    Listen<DoubleIncomeActiveStateChangeEvent, GlobalRatingChangeEvent>([this] { RefreshDoubleIncomeBtnState(); });
    // This and the next three only ever show their button, since an unlock needs no second look.
    // The turntable's is worked out anew each time, as its cycle also ends.
    Listen<OnlineDurationSystemUnlockEvent>([this] { Show(_btnOnlineDuration); });
    Listen<SevenDaySignInSystemUnlockEvent>([this] { Show(_btnSevenDaySignIn); });
    Listen<RankManager::RankSystemUnlockEventData>([this] { Show(_btnRank); });
    Listen<GrowthFundSystemUnlockEvent>([this] { Show(_btnGrowthFund); });
    Listen<TurntableManager::TurntableSystemUnlockEventData, TurntableManager::TurntableCycleStartEvent,
        TurntableManager::TurntableCloseEvent>([this] { SetTurntableBtnState(); });
    Listen<AccountManager::CurrencyChangedEvent>(&CheckAircraftUpgrades);
    Listen<GlobalRatingChangeEvent>([this] { UpdateOrderBtn(); });
    Listen<NoviceThreeDaySignInSystemUnlockEvent, NoviceThreeDaySignInPurchaseEvent,
        NoviceThreeDaySignInClaimRewardEvent>([this] { UpdateNoviceSignInBtn(); });
}

void MainPage::OnOpenBefore()
{
    UIPage::OnOpenBefore();
    const App& app = App::Instance();
    _coreShopPackContainer->RefreshData();
    RefreshDoubleIncomeBtnState();
    Show(_btnOnlineDuration, app.OnlineDurationManager().IsUnlock());
    Show(_btnSevenDaySignIn, app.SevenDaySignInManager().IsUnlock());
    Show(_btnRank, app.RankManager().IsUnlock());
    Show(_btnGrowthFund, app.GrowthFundManager().IsSystemUnlock());
    SetTurntableBtnState();
    UpdateOrderBtn();
    UpdateNoviceSignInBtn();
}

void MainPage::Update()
{
    // Scaled time: while the game's time stands still, so does this timer. At 60 frames a second
    // and normal speed the label is written about every 30th frame.
    _updateTimer += FrameTime().Scaled;
    if (_updateTimer >= DoubleIncomeTimeInterval) {
        _updateTimer = 0;
        UpdateDoubleIncomeTime();
    }
}

// The opposite animation is stopped before the wanted one plays, so that a quick change of mind
// doesn't leave two of them moving the same area. With isHide true, In stops and Out plays; with
// false it is the other way round.
void MainPage::PlayFunctionAreaAnim(bool isHide)
{
    // When the area comes back, no entry may still look selected from before.
    if (!isHide)
        CloseAllButtonsHighLight();
    (isHide ? _functionAreaInAnimation : _functionAreaOutAnimation)->Stop();
    (isHide ? _functionAreaOutAnimation : _functionAreaInAnimation)->Play();
    // The top bar may be closed, and is then left out.
    if (TopInfoPage* topBar = TopInfoPage::IfOpen())
        topBar->SetCenteredState(isHide);
    _battlePassEntry->SetData(/*forceHide=*/isHide);
    // The flag is turned round here: this method takes whether to show, the two calls above
    // whether to hide.
    SetTipHandsState(!isHide);
}

void MainPage::CloseAllButtonsHighLight()
{
    // Each child of this container must carry a MainPageButtonBTN, so nothing else may be put in
    // it.
    for (const SceneObject* entry : _systemBtnTrans->Children())
        entry->Get<MainPageButtonBTN>()->SetSelectState(false);
}

void MainPage::SetTipHandsState(bool isShow)
{
    for (const Link<SceneObject>& hand : _objMainPageTipHands)
        hand->SetActive(isShow);
}

void MainPage::RefreshDoubleIncomeBtnState()
{
    const DoubleIncomeManager& doubleIncome = App::Instance().DoubleIncomeManager();
    const bool isActive = doubleIncome.IsActive();
    Show(_btnDoubleIncomePage, doubleIncome.IsUnlock());
    _objDoubleTip->SetActive(isActive);
    // Written at once, as the timer in Update could leave the old time standing for up to half a
    // second.
    UpdateDoubleIncomeTime();
    // While the buff runs, the button keeps still. Its scale is set back to 1 because the stop may
    // come in the middle of the animation.
    if (isActive) {
        _acDoubleIncomeBtn->Stop();
        _btnDoubleIncomePage->Object().SetLocalScale(Vec3(1));
    } else if (_acDoubleIncomeBtn->IsWorking()) {
        _acDoubleIncomeBtn->Play();
    }
}

void MainPage::UpdateDoubleIncomeTime()
{
    _leftDoubleTime->SetText(FormatUtility::FormatTime(App::Instance().DoubleIncomeManager().BuffActiveTime()));
}

void MainPage::SetTurntableBtnState()
{
    const TurntableManager& wheel = App::Instance().TurntableManager();
    // Both must hold. A valid wheel whose phase isn't Running has no button, so it goes away
    // between cycles.
    Show(_btnTurntable, wheel.IsBaseFunctionValid() && wheel.CurrentPhase() == TurntablePhase::Running);
}

void MainPage::UpdateOrderBtn()
{
    Show(_btnOrderSystem, App::Instance().OrderManager().IsUnlock());
}

void MainPage::UpdateNoviceSignInBtn()
{
    const NoviceThreeDaySignInManager& signIn = App::Instance().NoviceThreeDaySignInManager();
    // Shown from the unlock or the purchase, whichever comes first, until the last reward is
    // claimed. A player who has bought it before the unlock sees it; one who has claimed
    // everything doesn't, bought or not.
    Show(_btnNoviceThreeDaySignIn, (signIn.IsUnlock() || signIn.IsPurchased()) && !signIn.AllRewardIsClaimed());
}

} // namespace AppLogic
