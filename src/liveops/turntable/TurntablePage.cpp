/*
 * Shows the wheel, turns clicks on the spin buttons into payments and plays the spin for a prize
 * that the manager has already granted. OnSpinClick asks the manager to spin, PlaySpin turns the
 * wheel, OnWheelStopped reveals the prize, and EndSpin clears up and shows what was won. _spin
 * holds the result all that time and is what blocks further clicks and leaving. Manager events
 * refresh the page, but a cycle that starts during a spin gets its new wheel in EndSpin.
 */
#include "liveops/turntable/TurntablePage.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/ads/AdEventBtnCtrlBasic.h"
#include "app/ads/AdEventManager.h"
#include "app/pages/CurrencyGainEffectHelper.h"
#include "app/states/FeatureJumps.h"
#include "app/utility/FormatUtility.h"
#include "config/TableManager.h"
#include "framework/audio/AudioManager.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "shop/GoodsItemManager.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/CountDown.h"
#include "ui/pieces/PriceButton.h"
#include "ui/rewards/RewardUtility.h"

#include <cmath>

namespace AppLogic {

namespace {

constexpr float SpinSeconds = 4, FourTurns = 1440;
constexpr CellSize ProcessCellSize{.Width = 272, .Height = 280};

TurntableManager& Wheel()
{
    return App::Instance().TurntableManager();
}

int DiamondCost()
{
    return TableManager::Tables().TbTurntableConfig->Costs;
}

} // namespace

void TurntablePage::Created()
{
    StatePage::Created();
    // Wraps a click handler: the sound plays on every click, but the action is dropped while a
    // spin is shown. The action is captured by copy because the handler outlives this method.
    const auto atRest = [this](auto action) {
        return [this, action] {
            AudioManager::PlaySound(AudioClipName::ClickUI);
            if (!IsTurntableRotating())
                action();
        };
    };
    const auto spin = [&](WheelPayment payment) { return atRest([this, payment] { OnSpinClick(payment); }); };

    _btnDiamond->Btn->OnClick(spin(WheelPayment::Diamonds));
    _btnTicket->Btn->OnClick(spin(WheelPayment::RaffleTickets));
    _btnFreeUse->OnClick(spin(WheelPayment::Free));
    _btnAd->OnBtnClick = spin(WheelPayment::Ad);
    _btnTicketPack->OnClick(atRest(&TurntablePageState::OnBtnTicketPackClick));
    _btnTip->OnClick(atRest([this] { _turntableTipPanel->Show(Wheel().CurrentTurntableWheelRewardInfo().DescIDT); }));
    _processRewards->Init(*this);
}

void TurntablePage::OnOpenBefore()
{
    StatePage::OnOpenBefore();
    using Manager = TurntableManager;
    // Cleared first, so that a page opened again doesn't react twice to one event.
    _subscriptions.Clear();
    // FinishOnceWheelEvent comes before the wheel starts to turn, so this leaves the spin count
    // and the reward row alone. PlaySpin updates them when its flying effect reports back.
    _subscriptions.Add<Manager::FinishOnceWheelEvent, Manager::RaffleTicketsChangedEvent,
        Manager::TurntableDailyWheelReset, ExtPackContainerUpdateEvent>([this] { Refresh(); });
    _subscriptions.Add<Manager::TurntableClaimedProcessRewardEvent>([this] {
        Refresh();
        RefreshProcessReward();
    });
    _subscriptions.Add<Manager::TurntableCycleStartEvent>([this] { OnCycleStart(); });

    _btnDiamond->Show({GameCurrencyType::Diamond, DiamondCost()});
    _btnTicket->Show({GameCurrencyType::TurntableRaffleTicket, 1});
    _runningLeftTime->Follow([] {
        return Wheel().CurrentPhase() == TurntablePhase::Running ? static_cast<double>(Wheel().SecondsToNextPhase())
                                                                 : 0;
    });
    _turntableTipPanel->Object().SetActive(false);
    // Rewards unlocked before the page opened shouldn't pop now, so the flags go down before
    // OnCycleStart fills the cells.
    Wheel().CloseAllProcessRewardAnim();
    OnCycleStart();
}

void TurntablePage::OnCloseBefore()
{
    StatePage::OnCloseBefore();
    _subscriptions.Clear();
    // Closing in mid-spin skips the rest of the animation and shows the prize at once.
    if (IsTurntableRotating())
        EndSpin();
}

// The first call closes an open tip panel and the next one leaves the page. During a spin neither
// happens.
void TurntablePage::Leave()
{
    if (IsTurntableRotating())
        return;
    if (_turntableTipPanel->Object().OwnActive())
        _turntableTipPanel->Object().SetActive(false);
    else
        StatePage::Leave();
}

void TurntablePage::OnCycleStart()
{
    // Building now would swap the slots of a turning wheel, so during a spin the flag stays up and
    // EndSpin does it.
    _hasGroupChanged = true;
    if (!IsTurntableRotating())
        BuildWheel();
    _processRewards->Rebuild();
    Refresh();
    RefreshProcessReward();
}

void TurntablePage::BuildWheel()
{
    _hasGroupChanged = false;
    _rectWheel->SetLocalEuler(Vec3(0));
    size_t index = 0;
    _slots->Show<TurntableWheelReward>(Wheel().CurrentTurntableWheelRewardInfo().TurntableItemList,
        [&](TurntableWheelReward& slot, const TurntableItemInfo& item) {
            // Laid out against the wheel's angle: of 8 slots, slot 3 sits at 135 degrees and comes
            // under the pointer when the wheel stands at -135.
            slot.Object().SetLocalEuler({0, 0, -AngleOf(index++)});
            slot.SetData(item);
        });
}

float TurntablePage::AngleOf(size_t slot) const
{
    return -360.0f / static_cast<float>(_slots->Count()) * static_cast<float>(slot);
}

void TurntablePage::Refresh()
{
    const int64_t tickets = Wheel().GetRaffleTickets();
    const bool isFree = Wheel().CanPay(WheelPayment::Free);
    // One of three buttons shows: free first, then the ad when no tickets are left, else the
    // ticket button, even at 0 tickets.
    const bool isByAd = !isFree && tickets == 0 && Wheel().CanPay(WheelPayment::Ad);
    _textTicketLeft->SetText(FormatUtility::FormatNumber(static_cast<double>(tickets)));
    _btnFreeUse->Object().SetActive(isFree);
    _btnAd->Object().SetActive(isByAd);
    _btnTicket->Object().SetActive(!isFree && !isByAd);
}

void TurntablePage::RefreshProcessReward()
{
    _textWheelCount->SetText(std::to_string(Wheel().GetTurntableWheelCount()));
    // Without rewards the index to jump to would be -1.
    if (Count() > 0)
        _processRewards->JumpTo(
            Wheel().GetFirstUnClaimedProcessRewardIndex(), {.Seconds = 0.5f, .Easing = Ease::InOutQuad});
    _processRewards->Refresh();
}

void TurntablePage::OnSpinClick(WheelPayment payment)
{
    const App& app = App::Instance();
    if (Wheel().CurrentPhase() != TurntablePhase::Running) {
        GameMessageManager::AddHintToast({.DescriptionIdt = "Turntable_End"});
    } else if (payment == WheelPayment::Ad) {
        if (Wheel().CanPay(payment))
            app.AdEventManager().TryCallAdEvent(AdEventId::TurntableRaffleTicket, [] { Wheel().OnWheelAdsReward(); });
    } else if (const std::optional<WheelResultData> result = Wheel().Spin(payment)) {
        PlaySpin(*result);
    } else if (payment == WheelPayment::Diamonds) {
        // Passes on what is missing: a cost of 100 with 30 in hand gives 70.
        GameMessageManager::OpenQuickDiamondPage(
            DiamondCost() - app.AccountManager().GetCurrency(GameCurrencyType::Diamond));
    }
}

void TurntablePage::PlaySpin(const WheelResultData& result)
{
    _spin = result;
    App::Instance().CurrencyEffectHelper->FlyItem(FlyEffectsType::Exp,
        {.Start = _rectWheel.Get(), .End = _textWheelCount->Object(), .OnDataChange = [page = Ref(*this)] {
             // The effect may land after the page has closed or gone, so both are checked first.
             if (page && page->IsWorking())
                 page->RefreshProcessReward();
         }});

    // For slot 3 of 8 the target below is -135 - 1440 = -1575. On the next spin fmod drops the
    // full turns but keeps the stopping place, so -1575 becomes -135 and the wheel starts where it
    // stood without unwinding.
    const Vec3 from{0, 0, std::fmod(_rectWheel->LocalEuler().z, 360.0f)};
    const Vec3 to{0, 0, AngleOf(static_cast<size_t>(result.Pos)) - FourTurns};
    _ticking = TurnEuler(*_transPointer, Vec3(0), {0, 0, 30}, {.Seconds = SpinSeconds, .Shape = &pointerRotateCurve});
    _turning = TurnEuler(*_rectWheel, from, to, {.Seconds = SpinSeconds, .Shape = &wheelRotateCurve}).OnEnd([this] {
        OnWheelStopped();
    });
}

void TurntablePage::OnWheelStopped()
{
    _finalReward->Object().SetActive(true);
    _finalReward->SetData(*_spin->TurntableRewardData);
    _revealing =
        Scale(_finalReward->Object(), 1, 1.4f, {.Seconds = 0.5f, .Shape = &_finalRewardAnimCurve}).OnEnd([this] {
            EndSpin();
        });
}

void TurntablePage::EndSpin()
{
    // Needs a result in _spin. It is copied out and cleared first, so the page counts as at rest
    // during all that follows.
    const WheelResultData result = *std::exchange(_spin, std::nullopt);
    for (const TweenSlot* tween : {&_turning, &_ticking, &_revealing})
        tween->Stop();
    _transPointer->SetLocalEuler(Vec3(0));
    _finalReward->Object().SetActive(false);
    if (_hasGroupChanged)
        BuildWheel();

    if (result.TurntableRewardData->IsBig == 1)
        result.ShowInDialog();
    else
        RewardUtility::PlayClaimEffect(result.Granted, _rectWheel.Get());
}

int TurntablePage::Count() const
{
    return static_cast<int>(Wheel().ProcessRewardModels().size());
}

CellSize TurntablePage::SizeOf(int) const
{
    return ProcessCellSize;
}

void TurntablePage::Fill(GridCell& cell, int index)
{
    dynamic_cast<TurntableProcessRewardCell&>(cell).SetData(Wheel().ProcessRewardModels()[static_cast<size_t>(index)]);
}

} // namespace AppLogic
