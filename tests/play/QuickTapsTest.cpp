// Who taps quickly gets what he wants, and pays for nothing else.

#include "fleet/Flights.h"
#include "platform/host/Input.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Finger.h"
#include "support/TestHostUi.h"
#include "support/ThirdWeek.h"

using namespace Airport;
using enum GameCurrencyType;

namespace {

/// From the control's lower left corner to its upper right one.
Vec2 PlaceOn(const char* control, Vec2 share = {0.5f, 0.5f})
{
    const Rect area = Ui::Find(control)->Get<UiRect>()->ScreenRect();
    return glm::mix(area.Min, area.Max, share);
}

int FlightsShown()
{
    return static_cast<int>(Finger::FindAll("FlightSchedulePage/imgBgQuality").size());
}

} // namespace

TEST(QuickTaps, BuyTheSamePackAgainAndAgain)
{
    TestGame game;
    game.SetBalance(Diamond, 600);
    game.Tap("BtnShopSystem");
    game.Play(1);
    const Vec2 pack = PlaceOn("PackCell/btnPurchase");

    int taps = 0;
    for (; game.Diamonds() > 0 && taps < 40; ++taps) {
        Ui::TapAt(Ui::IsShown("RewardsDialogPage/BtnConfirm") ? PlaceOn("RewardsDialogPage/BtnConfirm") : pack);
        game.Play(0.3f);
    }
    EXPECT_LE(taps, 30) << "for ten packs, each of which has to be collected";
}

TEST(QuickTaps, CollectTenAircraftRightAfterSkipping)
{
    TestGame game;
    game.SetBalance(SliverWrench, 10);
    game.Tap("BtnGachaSystem");
    game.Tap("Box2/btnCurrencyPurchase");
    game.Play(3); // until the first one has risen

    const Vec2 skip = PlaceOn("BtnSkip");
    for (const bool isOpen : {true, true, false}) { // a double click would hide what was drawn
        Ui::TapAt(skip);
        game.Play(0.3f);
        EXPECT_EQ(game.IsOpen(UIPageId::GachaResultPageV2), isOpen);
    }
}

TEST(QuickTaps, TakeOneAircraftAfterTheOtherOutOfTheSchedule)
{
    TestGame game({.Save = "first-map-finished"});
    game.PassDays(); // the page begins with the hours after midnight
    GoHome(game);
    LoadSchedule({{Terminal1, {111, 112, 121, 122}}});
    game.Tap("BtnScheduleSystem");
    game.Tap("FlightSchedulePage/BtnEdit");
    game.Play(1);

    for (int left = 3; left >= 0; --left) {
        const Vec2 cross = PlaceOn("FlightSchedulePage/btnUnassign");
        game->Input().Send({PointerAction::Down, cross});
        game.Play(0.1f); // a click isn't over at once
        game->Input().Send({PointerAction::Up, cross});
        game.Play(0.3f);
        EXPECT_EQ(FlightsShown(), left);
    }
}

TEST(QuickTaps, ADoubleClickDoesNoMoreThanItsFirstHalf)
{
    using Figure = std::function<int64_t(TestGame&)>;
    const Figure tickets = [](TestGame& game) { return game.Balance(AdTicket); };
    const Figure wrenches = [](TestGame& game) { return game.Balance(Wrench); };
    const Figure flights = [](TestGame&) { return FlightsShown(); };
    const Figure aircraftPages = [](TestGame& game) { return game.IsOpen(UIPageId::AircraftInfoPage); };
    const Figure offersOfCargo = [](TestGame& game) { return game.IsOpen(UIPageId::QuickOrderResourcesPage); };
    struct Case {
        std::vector<const char*> Way; // the last control gets the double click
        Vec2 Place; // on it
        float SecondsBetween;
        Figure Keeps;
    };
    const Vec2 middle{0.5f, 0.5f};
    const Case cases[] = {
        {{"CrowdActorSpeedUp/btn"}, {0.05f, 0.5f}, 0.3f, tickets},
        {{"_btnSevenDaySignIn", "_rewardBtnFree", "RewardsDialogPage/BtnConfirm"}, middle, 0.25f, tickets},
        {{"BtnGachaSystem", "BtnKeyPack", "DailySpecialOffersPage/btnPurchase"}, middle, 0.1f, wrenches},
        {{"BtnScheduleSystem", "FlightSchedulePage/Slot"}, {0.94f, 0.9f}, 0.1f, flights},
        {{"BtnScheduleSystem", "FlightSchedulePage/Slot"}, {0.94f, 0.1f}, 0.1f, aircraftPages},
        {{"BtnOrderSystem", "_btnUnlock"}, middle, 0.1f, offersOfCargo},
    };
    TestGame game({.Save = "first-map-finished", .HasGiftPopUps = true});
    for (int day = 0; day < 3; ++day) { // the gifts of the fourth one lie below "Collect"
        game.PassDays();
        GoHome(game);
    }
    LoadSchedule({{Terminal1, {111, 112, 121}}});
    game.SetBalance(AdTicket, 5);
    game.SetBalance(Diamond, 1000);
    for (const GameCurrencyType cargo : {OrderResource1, OrderResource2, OrderResource3, OrderResource4})
        game.SetBalance(cargo, 0);
    for (const auto& [way, share, secondsBetween, keeps] : cases) {
        GoHome(game);
        for (const char* control : way) {
            if (control != way.back())
                game.Tap(control);
        }
        game.PlayUntil([&] { return Ui::IsShown(way.back()); });
        game.Play(1);
        const Vec2 place = PlaceOn(way.back(), share);
        const int64_t before = keeps(game);

        Ui::TapAt(place);
        game.Play(secondsBetween);
        Ui::TapAt(place);
        game.Play(1);

        EXPECT_EQ(keeps(game), before) << way.back();
    }
}
