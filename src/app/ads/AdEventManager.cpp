/*
 * Decides how a placement's reward is paid for and hands it out. A request stores its callback
 * under the placement; no-ads and tickets then apply it at once, while a video applies it after
 * the SDK's callback and a wait for a valid level. Every way of paying goes through
 * `ApplyAdEventReward`, which takes the callback off the map, so a request pays once at most.
 * Apart from that, a timer refreshes the buttons on display.
 */
#include "app/ads/AdEventManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/sdk/SdkAdManager.h"
#include "config/TableManager.h"
#include "config/rows/AdEvents.h"
#include "framework/console/GameConsole.h"
#include "framework/messages/MessageSystem.h"
#include "platform/core/Log.h"
#include "platform/tasks/Running.h"
#include "records/RecordTransaction.h"
#include "sim/SimManager.h"
#include "ui/messages/GameMessageManager.h"

#include <imgui.h>

#include <algorithm>

namespace AppLogic {

static constexpr int NoVideoMessageId = 6310;

void AdEventManager::Init()
{
    // A row without a ticket cost costs 1. `GetAdEventModel` hands out pointers into this list, so
    // adding rows later could leave them dangling.
    for (const AdEventInfo& row : TableManager::Tables().TbAdEvent.DataList())
        _adEventModelList.push_back({row.Id, &row, row.AdTicketCost.value_or(1)});
    GameConsole::AddDebug("广告点", [this] { DrawDebugPanel(); });
}

void AdEventManager::Update(float frameTime)
{
    _timer += frameTime;
    // The excess over one second is dropped, not carried over: frames of 0.4 s give 0.4, 0.8, 1.2,
    // so the buttons refresh every 1.2 s.
    if (_timer <= 1)
        return;

    _timer = 0;
    // From the back, and checked: a button may leave the list while it changes its look.
    for (size_t index = _adEventBtnsInDisplay.size(); index-- > 0;) {
        if (index < _adEventBtnsInDisplay.size())
            _adEventBtnsInDisplay[index]->UpdateState();
    }
}

const AdEventModel* AdEventManager::GetAdEventModel(AdEventId id) const
{
    const auto model = std::ranges::find(_adEventModelList, id, &AdEventModel::Id);
    return model == _adEventModelList.end() ? nullptr : &*model;
}

int AdEventManager::GetAdTicketCost(AdEventId id) const
{
    const AdEventModel* model = GetAdEventModel(id);
    return model ? model->AdTicketCost : 0;
}

bool AdEventManager::IsSdkAdVideoReady() const
{
    return SdkAdManager::IsRewardVideoReady();
}

// The order sets the priority: no-ads first, then tickets, then video. With a cost of 2, owning 2
// gives `AdTicket` even if a video is ready, while owning 1 leaves it to the video. An id without
// a row throws, unless no-ads has already answered; `CallAdEvent` checks for the row beforehand.
AdEventState AdEventManager::GetAdEventState(AdEventId id) const
{
    const AccountManager& account = App::Instance().AccountManager();
    if (account.IsNoAds())
        return AdEventState::NoAds;

    const AdEventModel* model = GetAdEventModel(id);
    if (!model)
        throw std::out_of_range("TbAdEvent: no row " + ToString(id));
    if (account.GetCurrency(GameCurrencyType::AdTicket) >= model->AdTicketCost)
        return AdEventState::AdTicket;
    return IsSdkAdVideoReady() ? AdEventState::Ready : AdEventState::SDKLoading;
}

// `outError` is written on success too, as `None`. Only a missing video shows a toast; an unknown
// placement just returns false.
bool AdEventManager::TryCallAdEvent(AdEventId id, std::function<void()> onVideoRewardGrant, AdEventError* outError)
{
    const AdEventError error = CallAdEvent(id, std::move(onVideoRewardGrant));
    if (outError)
        *outError = error;
    if (error == AdEventError::NoVideoReady)
        GameMessageManager::AddHintToast({.DescriptionIdt = "Ui_HintToast_NoVideo", .MessageId = NoVideoMessageId});
    return error == AdEventError::None;
}

AdEventError AdEventManager::CallAdEvent(AdEventId id, std::function<void()> onVideoRewardGrant)
{
    if (!GetAdEventModel(id))
        return AdEventError::UnknownPlacement;

    _sid = id;
    // Stored before the state is chosen, because `ApplyAdEventReward` finds the callback only in
    // this map. A new request for the same placement replaces the old callback.
    _inProcessAdEvents[id] = std::move(onVideoRewardGrant);
    switch (GetAdEventState(id)) {
    case AdEventState::SDKLoading:
        _inProcessAdEvents.erase(id);
        return AdEventError::NoVideoReady;
    case AdEventState::Ready:
        // The id is captured because `_sid` may already belong to another request when the video
        // ends.
        SdkAdManager::ShowRewardVideo(GetVid(id), [this, id] { OnVideoWatched(id); });
        break;
    case AdEventState::AdTicket: {
        // No save holds the spent ticket without its reward.
        RecordTransaction transaction(ETransactionName::AdEventApplyReward, /*isEssential=*/true);
        App::Instance().AccountManager().CostCurrency(GameCurrencyType::AdTicket, GetAdTicketCost(id));
        ApplyAdEventReward(id);
        break;
    }
    case AdEventState::NoAds:
        ApplyAdEventReward(id);
        break;
    }
    return AdEventError::None;
}

void AdEventManager::OnVideoWatched(AdEventId id)
{
    MessageSystem::Send(AdWatchedEvent{});
    Start(PayForVideo(id));
    AnalyticsManager::OnGetVideoReward(id, /*isFake=*/false);
}

// The callback stays in the map while this waits, so the reward is not applied before the level is
// valid.
Task<> AdEventManager::PayForVideo(AdEventId id)
{
    co_await SimManager::UntilLevelIsValid();
    ApplyAdEventReward(id);
}

void AdEventManager::ApplyAdEventReward(AdEventId id)
{
    // Taken out before it is called, so a callback that requests the same placement again leaves
    // its new entry untouched. When nothing is pending, neither a reward nor a message follows.
    const auto pending = _inProcessAdEvents.extract(id);
    if (!pending)
        return;

    {
        RecordTransaction transaction(ETransactionName::AdEventApplyReward, /*isEssential=*/true);
        if (pending.mapped())
            pending.mapped()();
    }
    // Sent after the block above has ended its transaction. On the ticket path the outer
    // transaction of `CallAdEvent` is still open here.
    MessageSystem::Send(AdVideoRewardAcquireEvent{});
}

void AdEventManager::CallAdEventDisplayManually(AdEventId id)
{
    if (!App::Instance().AccountManager().CanSkipAd())
        AnalyticsManager::OnRewardVideoBtnShow(id);
}

// A button registers again at each refresh; the check keeps it from being listed, and so polled,
// twice. `button.ID` must already be set, as the display is reported under it.
void AdEventManager::RegisterAdEventBtnInDisplay(AdEventBtnCtrl& button)
{
    if (std::ranges::find(_adEventBtnsInDisplay, &button) != _adEventBtnsInDisplay.end())
        return;

    _adEventBtnsInDisplay.push_back(&button);
    CallAdEventDisplayManually(button.ID);
}

// The count is reset only if the button was really listed. It belongs to the placement, so two
// buttons with the same ID share it.
void AdEventManager::UnRegisterAdEventBtnInDisplay(AdEventBtnCtrl& button)
{
    if (std::erase(_adEventBtnsInDisplay, &button) > 0)
        AnalyticsManager::ResetPageAdShowCount(button.ID);
}

void AdEventManager::DrawDebugPanel()
{
    ImGui::Columns(4, nullptr, false);
    for (const AdEventModel& model : _adEventModelList) {
        if (ImGui::Selectable(GetVid(model.Id).c_str(), model.Id == _debugSelection))
            _debugSelection = model.Id;
        ImGui::NextColumn();
    }
    ImGui::Columns(1);

    ImGui::Text("广告点: %s", GetVid(_debugSelection).c_str());
    // Goes past `TryCallAdEvent`, so no toast appears. The payment is real: in the ticket state
    // tickets are spent, though the callback only logs.
    if (ImGui::Button("触发此广告点"))
        _debugResult = CallAdEvent(_debugSelection, [] { Log::Info("模拟奖励发放"); });
    if (_debugResult != AdEventError::None)
        ImGui::TextColored(
            {1, 0, 0, 1}, _debugResult == AdEventError::NoVideoReady ? "SDK未准备好" : "广告点初始化失败");
}

} // namespace AppLogic
