// A player without a plan. For a long hunt: MONKEY_SEEDS=200 MONKEY_MINUTES=30 play_tests --gtest_filter='*Monkey*'

#include "app/account/AccountManager.h"
#include "app/sdk/AdsDummyCanvas.h"
#include "fleet/AircraftManager.h"
#include "fleet/AircraftModel.h"
#include "gacha/GachaConfig.h"
#include "platform/host/Clock.h"
#include "platform/host/Files.h"
#include "platform/host/Input.h"
#include "platform/host/PhoneStandIn.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Control.h"
#include "platform/ui/controls/PointerRouter.h"
#include "progression/guides/TutorialManager.h"
#include "progression/maps/GameLevelManager.h"
#include "records/RecordManager.h"
#include "records/engine/SaveFolder.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "support/CloudSave.h"
#include "support/RecordVandal.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"
#include "ui/pages/UIManager.h"
#include "ui/popups/TriggeredEventManager.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <random>

using namespace AppLogic;

namespace {

// A variable that is set but holds no number counts as 0, because atoi gives 0 for it; the usual
// value is for one that isn't set at all.
int Setting(const char* name, int usual)
{
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : usual;
}

struct Start {
    const char* Save = "";
    bool IsNewcomer = false;
    int CompleteMaps = 0;
    int Rating = 0;
    int Aircraft = 0; // eight open the second map
};

/// The seeds take turns.
Start StartOf(int seed)
{
    // Seed 7 takes the third start, as 7 % 5 is 2. The other traits of a seed repeat after four,
    // so twenty seeds in a row meet every pairing of start and traits.
    constexpr std::array starts{Start{.CompleteMaps = 2, .Rating = 190, .Aircraft = 20}, Start{.IsNewcomer = true},
        Start{.Save = "first-map-finished", .Rating = 80, .Aircraft = 8}, Start{.Save = "ten-minutes", .Rating = 45},
        Start{.CompleteMaps = 1, .Rating = 120, .Aircraft = 10}};
    return starts[seed % starts.size()];
}

/// Alike for the cells of one list.
std::string KindOf(const SceneObject& control)
{
    // Joins the names from the control up to its root and drops the digits, so "Cell3" and
    // "Cell12" under the same parents share one count of tries.
    std::string path;
    for (const SceneObject* object = &control; object; object = object->Parent())
        path += object->Name();
    std::erase_if(path, [](char c) { return c >= '0' && c <= '9'; });
    return path;
}

/// Quicker than finding out that no finger can reach it anywhere.
bool IsInPlainSight(SceneObject& control)
{
    // Asks only about the centre of the control. One that is covered just there is passed over,
    // even if its edge could be touched.
    const Rect area = control.Get<UiRect>()->ScreenRect();
    return PointerRouter::ListenerAt((area.Min + area.Max) / 2.f) == &control;
}

/// Even seeds are rich and have a wide window; odd ones hold a phone, and lose their money again and again. Two in four
/// play the first version of the gacha.
class Monkey : public testing::TestWithParam<int> {
protected:
    // Game's options read _screen, so this relies on the members being declared in this order,
    // with Game last. Seeds 0 and 1 of each four switch the second gacha system on, 2 and 3 leave
    // it off, so both a rich and a poor player meet either one.
    Monkey()
        : _isRich(GetParam() % 2 == 0),
          _screen(_isRich ? Vec2(1600, 900) : Vec2(1080, 2340)),
          _dice(GetParam()),
          Game({.Host = {.Seed = GetParam(), .ScreenWidth = int(_screen.x), .ScreenHeight = int(_screen.y)},
              .BeforeLaunch = [](Host&) { GachaConfig::Instance().IsOpenV2System = GetParam() % 4 < 2; },
              .Save = StartOf(GetParam()).Save,
              .IsNewcomer = StartOf(GetParam()).IsNewcomer,
              .HasGiftPopUps = true})
    {
        const Start start = StartOf(GetParam());
        // A map is brought to its highest level before the switch to the next, and the last one
        // stays open. The first needs no switch.
        for (int map = 1; map <= start.CompleteMaps; ++map) {
            if (map > 1)
                Game.SwitchMap(map);
            SimManager::Instance().DebugLevelAllDevZoneAndFacilityUntilMax();
        }
        AircraftManager& fleet = Game.App().AircraftManager();
        // The count is asked for again at each aircraft, so those that the save had already
        // unlocked are part of the number wanted.
        for (const AircraftModel* aircraft : fleet.GetAllAircraftModel()) {
            if (fleet.UnlockedAircraftCount() < start.Aircraft && !aircraft->IsUnlocked)
                fleet.UnlockAircraft(aircraft->Id);
        }
        Game.ReachRating(start.Rating);
    }

    // Plays twenty seconds a round, then demands a way home and no negative balance. A failed
    // ASSERT leaves only this method, so a caller that has more to do must wrap the call in
    // ASSERT_NO_FATAL_FAILURE.
    void PlayRounds(int rounds)
    {
        for (int round = 0; round < rounds && Game.Errors().empty(); ++round) {
            PlayFor(20);
            ASSERT_TRUE(EscapeLeadsTo("_btnSetting")) << "after round " << round << ", with " << OpenPages();
            for (const GameCurrencyType type : ValuesOf<GameCurrencyType>())
                ASSERT_GE(Game.Balance(type), 0) << ToString(type) << " after round " << round;
        }
    }

private:
    void PlayFor(float seconds)
    {
        // The poor player starts a round with 0, 40 or 80 cash and 0, 45 or 90 diamonds, whatever
        // it had earned before.
        Game.SetBalance(GameCurrencyType::Cash, _isRich ? 500'000'000 : Roll(3) * 40);
        Game.SetBalance(GameCurrencyType::Diamond, _isRich ? 2'000 : Roll(3) * 45);
        for (const GameCurrencyType type : ValuesOf<GameCurrencyType>()) {
            if (_isRich && type > GameCurrencyType::Diamond && Roll(4) == 0)
                Game.SetBalance(type, Roll(3) * (type == GameCurrencyType::Gold ? 5'000 : 30));
        }
        if (Roll(3) == 0 && Game.App().GameLevelManager().IsUnlocked(2))
            TravelToTheOtherMap();
        // Only Wait moves _frames on, so the time counts in frames played and not in actions. The
        // count starts after the journey, which therefore takes nothing from the round.
        for (_frames = 0; static_cast<float>(_frames) * TestHost::FrameSeconds < seconds;) {
            _isPatient = Roll(25) == 0 ? !_isPatient : _isPatient;
            DoSomething();
            // Rolled for a patient player too, though it isn't used then. One time in three the
            // wait is 0 to 2 frames, otherwise 0 to 19.
            const int hasty = Roll(3) == 0 ? Roll(3) : Roll(20); // within the same frame, or in mid-animation
            Wait(_isPatient ? 15 : hasty);
        }
    }

    /// Goes home, and presses this button of the main page.
    bool EscapeLeadsTo(const std::string& button)
    {
        // Gives up after 240 tries of 15 frames, 3600 frames in all. The button is pressed only
        // once IsHome holds, so one of the same name behind an open page doesn't count.
        for (int presses = 0; presses < 240; ++presses) {
            if (IsHome() && Ui::Press("MainPage/" + button))
                return true;
            // One question insists on an answer, a drawn aircraft on being collected, and the fund on its cross.
            const std::array insisting{"_currentSaveBtn", "GachaResultPageV2/BtnSkip", "GachaResultPageV2/BtnClaim",
                "BtnTenClaim", "GrowthFundPage/BtnClose"};
            // A running guide comes first. Otherwise none_of stops at the first insisting button
            // that takes the press, and the back key is used only when none did, so a try does one
            // of these things and not several.
            if (TutorialManager::IsGuideRunning())
                FollowTheGuide();
            else if (std::ranges::none_of(insisting, [](const char* button) { return Ui::Press(button); }))
                Game.PressBack();
            Wait(15);
        }
        return false;
    }

    std::string OpenPages()
    {
        std::string names;
        for (const UIPageId id : ValuesOf<UIPageId>())
            names += Game.IsOpen(id) && id != UIPageId::RankPointsPage ? ToString(id) + " " : ""; // it never closes
        return names;
    }

    // Knows nothing of what the guide wants: a press and a tap at random, repeated by
    // EscapeLeadsTo until the guide is over.
    void FollowTheGuide()
    {
        PressAnyControl();
        Ui::TapAt(Anywhere());
    }

    bool IsHome()
    {
        // Compares the whole text of OpenPages, so the order of the ids and the space after the
        // last name matter. A page that is open beside these four means that it isn't home yet.
        return Game.IsIn(AppStateId::Sim_MainPageState)
            && OpenPages() == "MainPage TopInfoPage HintToastPage AccomplishedToastPage "
            && !Game.App().TriggeredEventManager().HasActiveTriggeredEvent()
            && !SimManager::Instance().MainCamera->DisableMoves();
    }

    // All chance comes from the one generator, seeded with the test's parameter. Another roll
    // anywhere shifts those after it, and a seed then plays a different game. The sides must be at
    // least 1.
    int Roll(int sides) { return static_cast<int>(_dice() % static_cast<unsigned>(sides)); }
    // The braces make the first roll the x and the second the y. The highest roll is 999, so a
    // point stays just inside the right and lower edges; 500 on a width of 1600 gives 800.
    Vec2 Anywhere() { return _screen * Vec2{Roll(1000), Roll(1000)} / 1000.f; }

    void Wait(int frames)
    {
        Game.Step(frames);
        _frames += frames;
        if (Game->HasQuit()) // as after choosing a cloud save, or deleting the profile
            Game.KillAndRestart();
    }

    void DoSomething()
    {
        // The limits are thousandths that add up: a roll of 930 lies between 920 and 935 and
        // answers late, which has a chance of 15 in 1000. A new action must take its share from a
        // neighbour. A patient player ends in the first branch whatever it rolls.
        const int roll = Roll(1000);
        if (roll < 600 || _isPatient)
            PressSomething();
        else if (roll < 760)
            Ui::TapAt(Anywhere());
        else if (roll < 850)
            Drag(/*fingers=*/1 + Roll(2));
        else if (roll < 870)
            Game->Input().TurnWheel(static_cast<float>(Roll(9) - 4));
        else if (roll < 920)
            Game.PressBack();
        else if (roll < 935)
            AnswerLate();
        else if (roll < 945)
            SetTheClock();
        else if (roll < 960)
            Game->Input().Type(Roll(2) ? "80716" : "é機");
        else if (roll < 985)
            ChangeThePhonesMind();
        else if (roll < 998)
            Game.StayInBackground(std::array{1, 30, 600, 4 * 3600, 30 * 3600}[Roll(5)]);
        else
            Game.KillAndRestart(Roll(2) * 3600);
    }

    /// The phone's questions are among the controls. It is fond of buying, or it would never get far.
    void PressSomething()
    {
        // Half the time the first factor is 0 and nothing of this name is bought; otherwise up to
        // seven presses follow, and the first that fails ends them.
        for (const char* buy : {"BtnUpgrade", "btnBuild", "btnRequirement", "btnPurchase"}) {
            for (int left = Roll(2) * Roll(8); left > 0 && Ui::Press(buy); --left)
                Wait(Roll(10));
        }
        PressAnyControl();
    }

    /// Mostly one that it has tried least, which leads it to the deepest pages.
    void PressAnyControl()
    {
        std::vector<Control*> controls = Game->Scenes().All<Control>(Inactive::No);
        // Sorting by tries would leave equal ones in an order that owes nothing to chance, so they
        // are shuffled first. Without curiosity this shuffled order is the one used.
        std::ranges::shuffle(controls, _dice);
        std::vector<std::pair<int*, SceneObject*>> choices;
        // Asking for a kind adds it with 0 tries. The entries of a std::map stay where they are as
        // it grows, so these pointers and those in _wayFromHome remain good.
        for (const Control* control : controls)
            choices.emplace_back(&_tries[KindOf(control->Object())], &control->Object());
        const bool isCurious = Roll(_isPatient ? 10 : 4) > 0;
        if (isCurious)
            std::ranges::sort(choices, {}, [](const auto& choice) { return *choice.first; });
        // Cleared before the press, so the button that leads away from the main page becomes the
        // first step of the new way.
        if (Game.IsIn(AppStateId::Sim_MainPageState))
            _wayFromHome.clear();
        for (const auto& [count, control] : choices) {
            if ((!isCurious || IsInPlainSight(*control)) && Ui::Press(*control))
                return CountPress(*count);
        }
    }

    /// A way that has led to something new is worth going again.
    void CountPress(int& count)
    {
        // A kind pressed for the first time sets the steps before it back to 1. A menu button
        // tried twelve times is thus among the least tried again, and the player soon returns to
        // the pages behind it. The steps were pressed already, so this can't raise a count.
        if (count++ == 0) {
            for (int* step : _wayFromHome)
                *step = 1;
        }
        _wayFromHome.push_back(&count);
    }

    void TravelToTheOtherMap()
    {
        if (!EscapeLeadsTo("_btnLevelSwitch"))
            return;
        Wait(20);
        Ui::Press("GameLevelSwitchPage/_btnGo");
    }

    void Drag(int fingers)
    {
        // The wait of one to four frames puts pressing, moving and letting go into different
        // frames. Two places are rolled even for one finger, which uses just the first.
        const auto send = [&](PointerAction action, const Vec2(&places)[2]) {
            for (int finger = 0; finger < fingers; ++finger)
                Game->Input().Send({action, places[finger], finger});
            Wait(1 + Roll(4));
        };
        const Vec2 from[] = {Anywhere(), Anywhere()}, to[] = {Anywhere(), Anywhere()};
        send(PointerAction::Down, from);
        if (Roll(8) == 0)
            Game.PressBack();
        send(PointerAction::Move, to);
        send(Roll(8) == 0 ? PointerAction::Cancel : PointerAction::Up, to);
    }

    void ChangeThePhonesMind()
    {
        PhoneStandIn& phone = Game.Phone();
        for (PhoneOutcome* outcome : {&phone.VideoOutcome, &phone.LoginOutcome, &phone.PurchaseOutcome})
            *outcome = std::array{PhoneOutcome::Asks, PhoneOutcome::Succeeds, PhoneOutcome::Fails}[Roll(3)];
        phone.HasVideo = Roll(4) > 0;
        phone.CanUpload = Roll(4) > 0;
        // Only while nothing is being asked. From then on AnswerLate gives the answers, as it does
        // nothing while OnQuestion is set.
        if (Roll(3) == 0 && !phone.HasQuestion())
            phone.OnQuestion = nullptr; // from now on it keeps its questions to itself
        if (Roll(30) == 0)
            phone.PutCloudSlot(CloudSave(/*rating=*/Roll(50), /*diamonds=*/Roll(500)));
    }

    void AnswerLate()
    {
        PhoneStandIn& phone = Game.Phone();
        if (phone.OnQuestion)
            return;
        phone.Decide(Roll(3) > 0 ? PhoneOutcome::Succeeds : PhoneOutcome::Fails);
        if (Roll(4) == 0 && !phone.HasQuestion())
            AdsDummyCanvas::AskForStandIn(phone);
    }

    /// To a moment before midnight, or by hours, days and seasons either way.
    void SetTheClock()
    {
        constexpr int64_t Day = 86400;
        Clock& clock = Game->Clock();
        // An hour before midnight gives 3600 less 0 to 3 seconds. Within the last seconds of a day
        // it can fall below zero, which is why the stay in the background is held at 0 or more.
        const int64_t toMidnight = Day - clock.UtcNow() % Day - Roll(4);
        const int64_t jump = std::array{Day / 24, Day, 8 * Day, 40 * Day}[Roll(4)];
        if (Roll(2))
            return Game.StayInBackground(static_cast<double>(std::max<int64_t>(toMidnight, 0)));
        clock.SetUtcNow(clock.UtcNow() + (Roll(2) ? jump : -jump));
        if (Roll(2))
            Game.StayInBackground(1);
    }

    bool _isRich;
    Vec2 _screen;
    std::mt19937 _dice;
    int _frames = 0;
    bool _isPatient = false; // for a while it does nothing but press, and lets each page open first
    std::map<std::string, int> _tries; // by kind of control
    std::vector<int*> _wayFromHome; // the tries of what it has pressed since it left the main page

protected:
    // Declared last, so it is built after the members its options read and is destroyed before
    // them.
    TestGame Game;
};

TEST_P(Monkey, CausesNoErrorAndEscapeAlwaysLeadsBackToTheMainPage)
{
    // Three rounds of twenty seconds make a minute, so the usual two minutes are six rounds.
    PlayRounds(3 * Setting("MONKEY_MINUTES", 2));
}

TEST_P(Monkey, PlaysOnFromASaveWithForeignIdsAndAbsurdValues)
{
    ASSERT_NO_FATAL_FAILURE(PlayRounds(1));
    RecordManager::Save(ETransactionName::SimEntryLevel);
    // A copy, because the game goes on changing its own record. Both passes below spoil this sound
    // one afresh, so the damage of the first doesn't add to the second.
    const GameRecord sound = *RecordManager::CurrentRecord();

    for (const size_t oneIn : {6, 1}) {
        SCOPED_TRACE(oneIn);
        GameRecord record = sound;
        RecordVandal(GetParam(), oneIn).Spoil(record);
        // Saving is blocked before the spoiled file is written, so that the game still running
        // doesn't put its own record over it. The restart then has to read what was written here.
        RecordManager::BlockSaving();
        SaveFolder(Game->Files()).WriteSave(EncodeGameRecord(record));

        Game.KillAndRestart();

        ASSERT_TRUE(Game->Files().List("Save/ErrorSave", "*").empty()) << "it plays a backup";
        ASSERT_NO_FATAL_FAILURE(PlayRounds(Setting("MONKEY_MINUTES", 1)));
    }
}

// The usual five seeds, 0 to 4, take one of the starts in StartOf each.
INSTANTIATE_TEST_SUITE_P(Seed, Monkey, testing::Range(0, Setting("MONKEY_SEEDS", 5)));

} // namespace
