/*
 * Shows the day's online rewards and passes taps on to the manager, which decides and pays. The
 * page keeps no reward state: a claim, a new day, a newly opened reward or a pack update sends a
 * message, and RefreshData then reads everything again. The progress bar is handled apart from
 * that, since after a free claim it waits for the flying stars to land. Message handlers live from
 * OnOpenBefore to OnCloseBefore.
 */
#include "liveops/online/OnlineDurationPage.h"

#include "app/App.h"
#include "app/pages/CurrencyGainEffectHelper.h"
#include "app/utility/FormatUtility.h"
#include "framework/audio/ClickSound.h"
#include "framework/localization/UiUtility.h"
#include "framework/time/AppTimeUtil.h"
#include "liveops/online/OnlineDurationManager.h"
#include "platform/ui/UiTweens.h"

namespace AppLogic {

static OnlineDurationManager& Online()
{
    return App::Instance().OnlineDurationManager();
}

static std::string Minutes(int seconds)
{
    // Dividing by 60.0 keeps the fraction: 90 seconds give 1.5, where whole numbers would give 1.
    return FormatUtility::FormatNumber(seconds / 60.0);
}

static OnlineRewardState PackState()
{
    return Online().GetRewardState(OnlineRewardType::Purchase, Online().GetOnlineDurationPurchaseReward().Id);
}

// The first currency in the pack's content stands for the whole pack. A pack must exist.
static Reward PackReward()
{
    return Online().Pack()->CurrentGoodsContent().CurrencyContent.at(0);
}

void OnlineDurationFreeRewardCell::Created()
{
    // Bound once, while _id is read at the tap, so the handler follows whatever row SetData last
    // put into the cell.
    OnClickWithSound(*_row->BtnCollect, [this] {
        SceneObject& button = _row->BtnCollect->Object();
        if (Online().TryClaimReward(OnlineRewardType::Free, _id, button))
            _onRewardClaimed(button);
    });
}

void OnlineDurationFreeRewardCell::SetData(
    const OnlineDurationFreeRewardData& data, std::function<void(SceneObject&)> onRewardClaimed)
{
    _id = data.Id;
    _onRewardClaimed = std::move(onRewardClaimed);
    _row->Show(Online().RewardOf(data.FreeReward), UiUtility::GetText("OnlineTime_TaskDes", Minutes(data.Time)),
        LookOf(Online().GetRewardState(OnlineRewardType::Free, _id)));
    // The time is copied into the function, which outlives this call. With a threshold of 300 and
    // 120 seconds played it gives 180, and it turns negative once the reward is open.
    _row->Wait->Follow([time = data.Time] { return time - Online().AccumulatedOnlineDuration(); });
}

void OnlineDurationAdReward::Created()
{
    // The result can be ignored: the reward is paid when the video ends, and the claim event
    // refreshes the page.
    _btnAdReward->OnClick([this] { Online().TryClaimReward(OnlineRewardType::WatchAd, _id, _cell->Object()); });
}

void OnlineDurationAdReward::SetData(const OnlineDurationAdRewardData* data, bool isBigReward)
{
    // Null means a step without a reward. It hides the milestone and takes no ad placement.
    _milestone->SetActive(data != nullptr);
    Init(data ? AdEventId::OnlineDurationReward : NoPlacement);
    if (!data)
        return;

    _id = data->Id;
    const OnlineRewardState state = Online().GetRewardState(OnlineRewardType::WatchAd, _id);
    _cell->Show(Online().RewardOf(data->AdReward), LookOf(state), ID);
    // The mark on the last step goes away once its reward is claimed.
    _bigReward->SetActive(isBigReward && state != OnlineRewardState::Claimed);
    _textNumber->SetText(std::to_string(data->Number));
}

void OnlineDurationPage::Created()
{
    StatePage::Created();
    _freeRewards->Init(*this);
    OnClickWithSound(*_btnPurchase, [this] { ShowPremiumPanel(); });
    OnClickWithSound(*_premiumPanel->BtnBuy->Btn, [this] {
        if (Online().TryClaimReward(OnlineRewardType::Purchase, Online().GetOnlineDurationPurchaseReward().Id))
            _premiumPanel->Close();
    });
}

void OnlineDurationPage::OnOpenBefore()
{
    StatePage::OnOpenBefore();
    // Opening again starts from an empty list, so no handler can run twice for one message.
    _subscriptions.Clear();
    _subscriptions.Add<OnlineDurationClaimRewardEvent, OnlineDurationNewDayEvent, OnlineDurationUnlockRewardEvent,
        ExtPackContainerUpdateEvent>([this] { RefreshData(); });
    // A new day empties the bar at once. A claim does not move it here, because PlayFlyExpEffect
    // does so later.
    _subscriptions.Add<OnlineDurationNewDayEvent>([this] { MoveBar(); });
    _premiumPanel->Hide();
    _refreshTime->Follow(&AppTimeUtil::GetSecondsToNextDay);
    _freeRewards->Rebuild();
    RefreshData();
    MoveBar();
    JumpToUnClaimedReward();
}

void OnlineDurationPage::OnCloseBefore()
{
    StatePage::OnCloseBefore();
    _subscriptions.Clear();
}

void OnlineDurationPage::Leave()
{
    // With the premium panel open, the first leave closes just the panel. The page itself leaves
    // when Hide reports that there was nothing to hide.
    if (!_premiumPanel->Hide())
        StatePage::Leave();
}

void OnlineDurationPage::RefreshData()
{
    _freeRewards->Refresh();
    RefreshAdReward();

    _purchaseReward->Show(PackReward(), LookOf(PackState()));
    if (PackState() != OnlineRewardState::UnClaimed) {
        _acBtnPurchase->Stop();
        // Put back to the first frame, or the button would stay frozen in mid-movement.
        _acBtnPurchase->PoseAt(0);
    } else if (!_acBtnPurchase->IsPlaying())
        _acBtnPurchase->Play();
    // An open panel is filled again, so its buy button and tip follow the pack's new state.
    if (_premiumPanel->Object().IsActive())
        ShowPremiumPanel();
}

int OnlineDurationPage::Count() const
{
    return static_cast<int>(Online().GetAllFreeRewardList().size());
}

void OnlineDurationPage::Fill(GridCell& cell, int index)
{
    // The cast holds because TemplateOf gives the same cell template for every index.
    static_cast<OnlineDurationFreeRewardCell&>(cell).SetData(
        Online().GetAllFreeRewardList().at(index), [this](SceneObject& button) { PlayFlyExpEffect(button); });
}

void OnlineDurationPage::JumpToUnClaimedReward()
{
    const auto& rows = Online().GetAllFreeRewardList();
    const auto open = std::ranges::find_if(rows, [](const auto& row) {
        return Online().GetRewardState(OnlineRewardType::Free, row.Id) == OnlineRewardState::UnClaimed;
    });
    // No jump when nothing waits, or when the first row is the one waiting, as the list then
    // already starts with it.
    if (open != rows.begin() && open != rows.end())
        _freeRewards->JumpTo(static_cast<int>(open - rows.begin()), {.Seconds = 0.5f, .Easing = Ease::InOutQuart});
}

void OnlineDurationPage::RefreshAdReward()
{
    const auto& rows = Online().GetALlAdRewardList();
    // The last row sets the length of the bar, so the table must not be empty and its highest
    // Number must come last. With Numbers 2 and 5 there are five cells, and steps 1, 3 and 4 get
    // null.
    const int steps = rows.back().Number;
    _transRewardLayout->SetCount(steps);
    for (int step = 1; step <= steps; ++step) {
        const auto row = std::ranges::find(rows, step, &OnlineDurationAdRewardData::Number);
        _transRewardLayout->At<OnlineDurationAdReward>(step - 1).SetData(
            row == rows.end() ? nullptr : &*row, step == steps);
    }
}

void OnlineDurationPage::MoveBar()
{
    const float taken = static_cast<float>(Online().FreeRewardClaimedCount())
        / static_cast<float>(Online().GetALlAdRewardList().back().Number);
    // Three claims out of 5 steps fill 0.6. The cap matters when there are more free rewards than
    // steps: 6 of 5 would give 1.2.
    _barMove = FillTo(*_slicedProcessFull, std::min(taken, 1.f), {.Seconds = 0.3f, .Easing = Ease::OutQuart});
}

// The bar grows when the stars have reached its end.
void OnlineDurationPage::PlayFlyExpEffect(SceneObject& start)
{
    const float width = _slicedProcessFull->Object().Get<UiRect>()->Size().x;
    // Aims at the present end of the fill: at 0.6 of a width of 500, the target sits at x = 300.
    _rectEXPEffectTarget->SetPosition({_slicedProcessFull->FillAmount() * width, 0});
    App::Instance().CurrencyEffectHelper->FlyItem(FlyEffectsType::Exp,
        {.Start = start, .End = _rectEXPEffectTarget->Object(), .OnDataChange = [page = Ref(*this)] {
             // The page may be destroyed while the stars are in flight, so the callback holds a
             // Ref and tests it.
             if (page)
                 page->MoveBar();
         }});
}

void OnlineDurationPage::ShowPremiumPanel()
{
    const OnlineRewardState state = PackState();
    _premiumPanel->Show(*Online().Pack(), {PackReward()});
    // Button and tip exclude each other: an open pack can be bought, otherwise the tip says that
    // it is claimed or how many minutes it takes.
    _premiumPanel->BtnBuy->Object().SetActive(state == OnlineRewardState::UnClaimed);
    _textTip->Object().SetActive(state != OnlineRewardState::UnClaimed);
    _textTip->SetText(state == OnlineRewardState::Claimed
            ? UiUtility::GetText("OnlineTime_PurchaseTips2")
            : UiUtility::GetText("OnlineTime_PurchaseTips", Minutes(Online().GetOnlineDurationPurchaseReward().Time)));
}

} // namespace AppLogic
