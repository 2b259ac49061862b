/*
 * Queues toasts and bar messages until a view is free, and opens the dialog, reward and quick-buy
 * pages. Adding a message appends it to its queue and calls `TryShow` at once; whatever finds no
 * free view is tried again by `Tick`. The queues sit in one shared state, into which the views
 * link themselves through the `Set...` functions. Dialogs and quick-buy pages bypass the queues
 * and are filled directly.
 */
#include "ui/messages/GameMessageManager.h"

#include "config/TableManager.h"
#include "config/rows/Aircraft.h"
#include "config/rows/Orders.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "framework/audio/AudioManager.h"
#include "platform/core/RunState.h"
#include "platform/scene/SceneObject.h"
#include "shop/quickbuy/QuickCashPage.h"
#include "shop/quickbuy/QuickDiamondPage.h"
#include "shop/quickbuy/QuickOrderResourcesPage.h"
#include "sim/SimEvents.h"
#include "ui/messages/BulletBar.h"
#include "ui/messages/MessageDialogPage.h"
#include "ui/messages/Toasts.h"
#include "ui/pages/UIManager.h"
#include "ui/rewards/RewardsDialogPage.h"

#include <algorithm>
#include <deque>

namespace AppLogic {

namespace {

/// Messages that wait for one toast.
template <class Toast> struct ToastQueue {
    Link<Toast> View;
    std::deque<typename Toast::Info> Waiting;

    void TryShow()
    {
        // Without a view the messages stay queued. A toast is busy until its exit clip has ended,
        // so one message never overwrites another that is still on screen.
        if (Waiting.empty() || !View || View->IsBusy())
            return;
        // The data goes in before the animation starts, so the toast never enters with the text of
        // the message before. `PlayEnterAnimation` then makes it busy, which holds back the rest
        // of the queue.
        View->SetData(std::move(Waiting.front()));
        Waiting.pop_front();
        View->PlayEnterAnimation();
    }
};

/// Messages that wait for a free bar of one list.
struct BarQueue {
    Link<BulletBarList> View;
    // Each entry is a function that writes one message into whichever bar becomes free, so one
    // queue type serves both tips and flights.
    std::deque<std::function<void(BulletBar&)>> Waiting;

    void TryShow()
    {
        if (Waiting.empty() || !View)
            return;
        // An inactive list drops its backlog, so the player doesn't get a burst of old messages on
        // return. A list that isn't linked yet keeps its messages instead.
        if (!View->Object().IsActive())
            return Waiting.clear();

        const size_t waitingBefore = Waiting.size();
        // One pass fills as many free bars as it can, oldest message first. With three messages
        // and two free bars, two are shown and one waits for a later pass.
        for (const Link<BulletBar>& bar : View->BulletBars()) {
            if (Waiting.empty() || bar->IsBusy())
                continue;
            Waiting.front()(*bar);
            Waiting.pop_front();
            bar->PlayEnterAnimation();
        }
        // Compares sizes so that the sound plays once per pass, however many bars were filled, and
        // not at all when every bar was busy.
        if (Waiting.size() < waitingBefore)
            AudioManager::PlaySound(AudioClipName::ItemFlyCommon);
    }
};

struct MessageQueues {
    ToastQueue<HintToast> Hints;
    ToastQueue<AccomplishedToast> Accomplishments;
    BarQueue Tips, Flights;
};

MessageQueues& Queues()
{
    return RunState<MessageQueues>();
}

void OnTipSettlementEvent(const TipSettlementEvent& e)
{
    GameMessageManager::AddTipMessage(e.SettlementAmount);
}

void OnAircraftActionEarningEvent(const AircraftActionEarningEventData& e)
{
    const Tables& tables = TableManager::Tables();
    // A terminal without a row gives number 0, while the aircraft's row is used without a check,
    // so its id has to exist in the table.
    const auto* terminal = tables.TbTerminalScheduleConfig.GetOrDefault(e.TerminalId);
    GameMessageManager::AddAircraftActionMessage(
        terminal ? terminal->TerminalNumber : 0, tables.TbAircraft.Get(e.AircraftId).NameIdt, e.FinalCash);
}

// Returns the page if it is open and opens it otherwise, so callers can fill the result in both
// cases.
template <class Page> Page& Opened(UIPageId id)
{
    UIPage* open = UIManager::Instance().GetPage(id);
    return (open ? *open : UIManager::Instance().OpenPage(id)).As<Page>();
}

} // namespace

void GameMessageManager::Init()
{
    MessageSystem::Register(&OnTipSettlementEvent);
    MessageSystem::Register(&OnAircraftActionEarningEvent);
    UIManager::Instance().OpenPage(UIPageId::AccomplishedToastPage);
    UIManager::Instance().OpenPage(UIPageId::HintToastPage);
    AddDebugPanel();
}

void GameMessageManager::Tick()
{
    // Views don't report when they become free, so each queue is polled here. Without this, a
    // message that found its view busy would wait until another of its kind was added.
    Queues().Tips.TryShow();
    Queues().Flights.TryShow();
    Queues().Accomplishments.TryShow();
    Queues().Hints.TryShow();
}

void GameMessageManager::AddHintToast(HintToastInfo newInfo)
{
    ToastQueue<HintToast>& hints = Queues().Hints;
    const std::optional<int> id = newInfo.MessageId;
    // `IsBusy` is needed because a hidden toast still holds the id of its last message. With id 7
    // on screen another 7 is dropped; once the toast has left, 7 can be shown again.
    if (id && hints.View && hints.View->IsBusy() && hints.View->CurrentMessageId() == id)
        return;
    // Two empty optionals compare equal, so this one test also limits messages without an id to a
    // single waiting one.
    if (std::ranges::any_of(hints.Waiting, [id](const HintToastInfo& waiting) { return waiting.MessageId == id; }))
        return;

    hints.Waiting.push_back(std::move(newInfo));
    hints.TryShow();
}

void GameMessageManager::AddAccomplishedToast(AccomplishedToastInfo newInfo)
{
    Queues().Accomplishments.Waiting.push_back(std::move(newInfo));
    Queues().Accomplishments.TryShow();
}

void GameMessageManager::AddTipMessage(int value)
{
    Queues().Tips.Waiting.push_back([value](BulletBar& bar) { bar.SetTip(value); });
    Queues().Tips.TryShow();
}

void GameMessageManager::AddAircraftActionMessage(int terminalNumber, std::string aircraftNameIdt, int cash)
{
    // The lambda copies the name and numbers, since it may run long after this call has returned.
    Queues().Flights.Waiting.push_back(
        [=](BulletBar& bar) { bar.SetAircraftAction(terminalNumber, cash, aircraftNameIdt); });
    Queues().Flights.TryShow();
}

void GameMessageManager::OpenMessageDialogPage(MessageDialogInfo info)
{
    auto& page = Opened<MessageDialogPage>(UIPageId::MessageDialogPage);
    // The text has to be set first, because the alignment depends on how many lines the new
    // content takes.
    page.Init(std::move(info));
    page.UpdateTextAlignment();
}

void GameMessageManager::OpenRewardsDialogPage(const RewardsDisplayData& info)
{
    UIManager& pages = UIManager::Instance();
    // The same filler serves both ways: it is handed to the opening call, or run on the existing
    // page when that call returns false.
    const auto fill = [&](UIPage& page) { page.As<RewardsDialogPage>().Init(info); };
    if (!pages.TryOpenPage(UIPageId::RewardsDialogPage, /*needAnim=*/true, /*isModal=*/false, fill))
        fill(*pages.GetPage(UIPageId::RewardsDialogPage));
}

void GameMessageManager::OpenQuickCashPage(int64_t requireCashAmount)
{
    Opened<QuickCashPage>(UIPageId::QuickCashPage).SetData(requireCashAmount);
}

void GameMessageManager::OpenQuickDiamondPage(int64_t requireDiamondAmount)
{
    Opened<QuickDiamondPage>(UIPageId::QuickDiamondPage).Init(requireDiamondAmount);
}

void GameMessageManager::OpenQuickOrderResourcesPage(std::vector<GameCurrencyNum> requireOrderResources)
{
    Opened<QuickOrderResourcesPage>(UIPageId::QuickOrderResourcesPage).SetData(std::move(requireOrderResources));
}

void GameMessageManager::SetHintToast(HintToast& toast)
{
    // Linking shows nothing by itself; messages that were queued earlier appear with the next
    // `TryShow`.
    Queues().Hints.View = toast;
}

void GameMessageManager::SetAccomplishedToast(AccomplishedToast& toast)
{
    Queues().Accomplishments.View = toast;
}

void GameMessageManager::SetBulletBarLists(BulletBarList& tips, BulletBarList& flights)
{
    Queues().Tips.View = tips;
    Queues().Flights.View = flights;
}

} // namespace AppLogic
