/*
 * Lists the chores of automatic play, each pairing a question about the game's state with a
 * coroutine of taps. The questions read the managers and change nothing; the taps go through
 * Hands, so the game changes only as it would for a player. OnPage and OnMap build the two common
 * shapes, a button behind a main page entry and a button on bubbles in the scene. Features that
 * need more steps have a coroutine of their own. AllChores puts them in order, and some chores
 * rely on an earlier one having been done.
 */
#include "app/autoplay/Chores.h"

#include "app/App.h"
#include "app/autoplay/FleetHands.h"
#include "app/autoplay/Hands.h"
#include "config/TableManager.h"
#include "gacha/boxes/GachaManagerV2.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "liveops/battlepass/BattlePassStar.h"
#include "liveops/growthfund/GrowthFundManager.h"
#include "liveops/lostfound/LostFoundActors.h"
#include "liveops/lostfound/LostFoundManager.h"
#include "liveops/online/OnlineDurationManager.h"
#include "liveops/rank/RankManager.h"
#include "liveops/signin/SevenDaySignInManager.h"
#include "liveops/turntable/TurntableManager.h"
#include "orders/board/OrderManager.h"
#include "orders/board/OrderResourceBubble.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/controls/Finger.h"
#include "progression/guides/OpeningTutorialCinematicController.h"
#include "progression/maps/GameLevelManager.h"
#include "progression/quests/ChapterTaskManager.h"
#include "sim/SimManager.h"
#include "sim/litter/SimInteractablePropManager.h"
#include "sim/litter/TrashBubble.h"

#include <algorithm>

namespace AppLogic {
namespace {

using Question = std::function<bool()>;

App& Game()
{
    return App::Instance();
}

// The two texts are views and must outlive the coroutine. The callers in AllChores pass literals.
Task<> OpenAndPress(std::string_view entry, std::string_view button, Question isDue)
{
    // If the entry can't be pressed, the page behind it isn't open and the button is not tried.
    if (co_await Hands::Press(entry))
        co_await Hands::PressWhile(button, std::move(isDue));
}

/// A button on the page behind one of the main page's entries.
Chore OnPage(std::string_view feature, const Question& isDue, std::string_view entry, std::string_view button)
{
    // The same question decides whether the chore is due and when to stop pressing. The bound copy
    // stays intact for later runs, as each call gets its own.
    return {feature, isDue, std::bind_front(OpenAndPress, entry, button, isDue)};
}

// Hands out references to the scene objects and not the bubbles, because pressing needs the
// object. Inactive bubbles are left out.
template <class Bubble> std::vector<Ref<SceneObject>> BubblesThat(bool (*pays)(const Bubble&))
{
    std::vector<Ref<SceneObject>> bubbles;
    for (const Bubble* bubble : Host::Current().Scenes().All<Bubble>(Inactive::No)) {
        if (pays(*bubble))
            bubbles.emplace_back(bubble->Object());
    }
    return bubbles;
}

// Takes the list by value so that it lives in the coroutine across the waits. Bubbles that appear
// meanwhile are left to the next run.
Task<> PressEach(std::vector<Ref<SceneObject>> bubbles, std::string_view button)
{
    for (const Ref<SceneObject>& bubble : bubbles) {
        // Goes home before each bubble, since the press before may have opened something over the
        // map.
        if (co_await Hands::GoHome())
            co_await Hands::PressOnMap(bubble, button);
    }
}

/// The button of every bubble of one kind that has something to give.
template <class Bubble> Chore OnMap(std::string_view feature, bool (*pays)(const Bubble&), std::string_view button)
{
    // Searches again in both lambdas, as the bubbles may have changed between the question and the
    // taps.
    return {feature, [=] { return !BubblesThat(pays).empty(); }, [=] { return PressEach(BubblesThat(pays), button); }};
}

bool IsOpeningOnShow()
{
    const OpeningTutorialCinematicController* opening = SimManager::Instance().OpeningTutorialCinematic();
    return opening && opening->IsPlaying();
}

/// Whoever is home again has seen it to its end.
Task<> WatchOpening()
{
    // There is nothing to tap, but the statement is needed to make this a coroutine that returns a
    // finished task.
    co_return;
}

// Asks the manager and not the bubble, so either all litter bubbles count or none does.
bool HasLitter(const TrashBubble&)
{
    return !Game().SimInteractablePropManager().TrashModels().empty();
}

bool HasCargo(const OrderResourceBubble& bubble)
{
    return bubble.CanCollect();
}

// A star's object can be in the scene without being in its zone's list, so the list decides. Stars
// are compared by address, and a count above 0 converts to true.
bool IsStillLying(const BattlePassStar& star)
{
    return std::ranges::count(
        Game().BattlePassManager().GetBattlePassStars(star.DevZoneId()), &star, &Ref<BattlePassStar>::Get);
}

bool HasSeasonReward()
{
    const BattlePassManager& passes = Game().BattlePassManager();
    return passes.IsUnlock() && passes.HasRewardsToClaimForCurrentBattlePass();
}

bool HasTaskToCollect()
{
    const ChapterModel* chapter = Game().ChapterTaskManager().CurrChapterModel();
    // There may be no current chapter, in which case nothing is due.
    return chapter && chapter->CountTasks(ChapterTaskPhase::WaitingComplete) > 0;
}

bool HasChapterToFinish()
{
    const ChapterModel* chapter = Game().ChapterTaskManager().CurrChapterModel();
    return chapter && chapter->AreAllTasksComplete();
}

bool HasAirportPrize()
{
    const GameLevelManager& airports = Game().GameLevelManager();
    // Airports without Info are skipped, as the claim check needs it.
    return std::ranges::any_of(airports.Models(),
        [&](const GameLevelModel& airport) { return airport.Info && airports.CanClaimReward(*airport.Info); });
}

// Due only once this airport's prize is claimed, which is why that chore stands before this one.
// On map 3 it asks for the prize of 3 and the way to 4.
bool IsReadyToMoveOn()
{
    const int mapId = SimManager::Instance().TargetLevelId();
    return Game().GameLevelManager().IsRewardClaimed(mapId) && Game().GameLevelManager().CanGoTo(mapId + 1);
}

Task<> MoveOn()
{
    if (co_await Hands::Press("MainPage/_btnLevelSwitch"))
        co_await Hands::Press("GameLevelSwitchPage/_btnGo");
}

bool HasOrderToDeliver()
{
    const OrderManager& orders = Game().OrderManager();
    return orders.IsUnlock() && std::ranges::any_of(orders.Slots(), [](const OrderSlotModel& slot) {
        // Slots that ask for a video are never delivered, so they don't count as ready.
        return slot.IsReadyToDeliver() && !slot.NeedsVideo;
    });
}

// Holds back while an order can be delivered, so a free refresh isn't spent when there is still
// something to hand in.
bool NeedsFreshOrders()
{
    const OrderManager& orders = Game().OrderManager();
    return !HasOrderToDeliver() && orders.CanRefreshOrders() && orders.FreeRefreshesLeftToday() > 0;
}

Task<> AskForFreshOrders()
{
    if (!co_await Hands::Press("BtnOrderSystem"))
        co_return;
    // Asks again after each refresh and stops when an order can be delivered, the free refreshes
    // run out or the button can't be pressed.
    while (NeedsFreshOrders() && co_await Hands::Press("OrderPage/_btnRefresh"))
        co_await Hands::Press("RefreshOrderPopUpPage/_btnExchange");
}

bool HasDayToSignIn()
{
    const SevenDaySignInManager& calendar = Game().SevenDaySignInManager();
    return calendar.IsUnlock() && std::ranges::any_of(SevenDaySignInManager::Days(), [&](const auto& day) {
        return calendar.GetSignInRewardState(day, SignInRewardType::Free) == SignInRewardState::UnClaimed;
    });
}

bool HasDailyGift()
{
    return Game().SevenDaySignInManager().GetSignInLoopRewardState() == SignInRewardState::UnClaimed;
}

bool HasOnlineGift()
{
    const OnlineDurationManager& online = Game().OnlineDurationManager();
    return online.IsUnlock()
        && std::ranges::any_of(TableManager::Tables().TbOnlineDurationFreeReward.DataList(), [&](const auto& gift) {
               return online.GetRewardState(OnlineRewardType::Free, gift.Id) == OnlineRewardState::UnClaimed;
           });
}

// Captures the tab by value because the question outlives this call.
Question HasFundTarget(size_t tab)
{
    return [tab] {
        const GrowthFundManager& funds = Game().GrowthFundManager();
        const auto isFreeToClaim = [&](const GrowthFundTargetGroupModel& group) {
            // A group may have no free target, and one that needs an ad is not for this player.
            const auto& target = group.FreeTargetModel;
            return target && !target->IsAds && funds.GetTargetState(*target) == GrowthFundTargetState::WaitingClaim;
        };
        // The tab is an index into the funds and must exist, as at() throws otherwise. The unlock
        // check comes first, so a locked system never gets that far.
        return funds.IsSystemUnlock()
            && std::ranges::any_of(funds.Funds().at(tab).GetAllTargetGroupModel(), isFreeToClaim);
    };
}

Task<> ClaimFromFund(size_t tab)
{
    // Fails while the page shows too few tabs, so the index is never used out of range.
    const auto tryChoose = [tab] {
        const std::vector<SceneObject*> tabs = Finger::FindAll("GrowthFundPage/SeasonTabs/Tab");
        return tab < tabs.size() && Finger::Press(*tabs[tab]);
    };
    // The tab has to be chosen before claiming, because both funds use the same cell name.
    if (co_await Hands::Press("btnGrowthFund") && co_await Hands::Tap(tryChoose))
        co_await Hands::PressWhile("GrowthFundPage/cellFree", HasFundTarget(tab));
}

Chore OfFund(size_t tab)
{
    return {"growth fund", HasFundTarget(tab), [tab] { return ClaimFromFund(tab); }};
}

bool HasRankMilestone()
{
    return Game().RankManager().IsUnlock() && Game().RankManager().IsCanTaskReward();
}

bool IsWheelRunning()
{
    return Game().TurntableManager().CurrentPhase() == TurntablePhase::Running;
}

// Both payments need a running wheel; only the means of paying differs.
Question CanSpinWith(WheelPayment payment)
{
    return [payment] { return IsWheelRunning() && Game().TurntableManager().CanPay(payment); };
}

bool HasPrizeForSpins()
{
    return IsWheelRunning()
        && std::ranges::count(Game().TurntableManager().ProcessRewardModels(), TurntableProcessRewardState::UnClaimed,
            &TurntableProcessRewardModel::State);
}

bool IsSomethingLost()
{
    return Game().LostFoundManager().CurrentState() == LostFoundSystemState::WaitingForPlayerClick;
}

// Opens the tip, starts the search and accepts it, then goes home because the item lies on the
// map. Any failed press ends the chore, and the next round can try again.
Task<> FindLostThing()
{
    if (!co_await Hands::Press("LostFoundTip/_mainBtn") || !co_await Hands::Press("_transNotStartRoot")
        || !co_await Hands::Press("LostFoundPage/_btnAccept") || !co_await Hands::GoHome())
        co_return;

    // Looked up only after going home, so the pointer isn't held across the presses before it. It
    // may be null.
    const auto* item = Host::Current().Scenes().First<LostFoundItemActor>(Inactive::No);
    const auto isFound = [] { return Game().LostFoundManager().CurrentState() == LostFoundSystemState::WaitingClaim; };
    // Aims 0.6 above the object's position. The tap has worked once the state turns to
    // WaitingClaim, and only then is the claim button there to press.
    if (item && co_await Hands::TapOnMap(item->Object().Position() + Vec3(0, 0.6f, 0), isFound))
        co_await Hands::Press("LostFoundPage/_btnClaim");
}

// The box must have a pool, as the model found is used at once. AllChores asks for 1, 2 and 3.
Question HasWrenchFor(int boxId)
{
    return [boxId] { return Game().GachaManagerV2().TryGetGachaPoolModel(boxId)->CanPayOnce(); };
}

/// The first chapter asks for no draw, so the free one is kept for the second.
bool HasFreeDraw()
{
    // Also waits until no wrench can pay for box 1, so paid draws go before the free one.
    return Game().ChapterTaskManager().FinishedChapterCount(1) > 0 && !HasWrenchFor(1)()
        && Game().GachaManagerV2().GetFirstGachaPoolModel()->IsFreeDrawReady();
}

bool HasScoreForChest()
{
    return Game().GachaManagerV2().CanOpenScoreBox();
}

} // namespace

// Keep the order when adding a chore. Spins come before the prizes they earn, wrench draws before
// the free draw, and the airport prize before the next airport, which isn't due until the prize is
// claimed.
std::vector<Chore> AllChores()
{
    return {
        {"opening", IsOpeningOnShow, WatchOpening},
        OnMap("litter", HasLitter, "_mainBtn"),
        {"lost and found", IsSomethingLost, FindLostThing},
        OnMap("stars", IsStillLying, "startBtn"),
        OnPage("season pass", HasSeasonReward, "_btnSeasonPass", "Rows/rewardBtn_free"),
        OnMap("cargo", HasCargo, "btnClick"),
        OnPage("orders", HasOrderToDeliver, "BtnOrderSystem", "OrderPage/_btnDeliver"),
        {"fresh orders", NeedsFreshOrders, AskForFreshOrders},
        OnPage("quests", HasTaskToCollect, "_btnQuests", "ChapterTaskPage/_btnCollect"),
        OnPage("chapters", HasChapterToFinish, "_btnQuests", "ChapterTaskPage/_btnFinish"),
        OnPage("sign-in", HasDayToSignIn, "_btnSevenDaySignIn", "SevenDaySignInPage/_rewardBtnFree"),
        OnPage("sign-in", HasDailyGift, "_btnSevenDaySignIn", "SevenDaySignInPage/LoopRow"),
        OnPage("online time", HasOnlineGift, "_btnOnlineDuration", "OnlineDurationPage/BtnCollect"),
        OfFund(0),
        OfFund(1),
        OnPage("leaderboard", HasRankMilestone, "_btnRank", "RankPage/btnLadderGiftPhaseReward"),
        OnPage("wheel", CanSpinWith(WheelPayment::Free), "_btnTurntable", "TurntablePage/_btnFreeUse"),
        OnPage("wheel", CanSpinWith(WheelPayment::RaffleTickets), "_btnTurntable", "TurntablePage/_btnTicket"),
        OnPage("wheel", HasPrizeForSpins, "_btnTurntable", "_processRewards/_reward"),
        OnPage("boxes", HasWrenchFor(1), "BtnGachaSystem", "Box1/rectOtherStyle"),
        OnPage("boxes", HasWrenchFor(2), "BtnGachaSystem", "Box2/rectOtherStyle"),
        OnPage("boxes", HasWrenchFor(3), "BtnGachaSystem", "Box3/rectOtherStyle"),
        OnPage("boxes", HasFreeDraw, "BtnGachaSystem", "Box1/rectNoAdsStyle"),
        OnPage("boxes", HasScoreForChest, "BtnGachaSystem", "GachaPageV2/BtnScore"),
        {"aircraft upgrades", FleetHands::HasImprovementToBuy, FleetHands::BuyImprovements},
        {"flight schedule", FleetHands::HasFlightToPlan, FleetHands::PlanFlights},
        OnPage("airport prize", HasAirportPrize, "_btnLevelSwitch", "GameLevelSwitchPage/_btnClaim"),
        {"next airport", IsReadyToMoveOn, MoveOn},
    };
}

} // namespace AppLogic
