// A player without a plan. For a long hunt: MONKEY_SEEDS=200 MONKEY_MINUTES=30 play_tests --gtest_filter='*Monkey*'

#include "app/account/AccountManager.h"
#include "gacha/GachaConfig.h"
#include "platform/host/Input.h"
#include "platform/host/PhoneStandIn.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/controls/Control.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "support/CloudSave.h"
#include "support/TestGame.h"
#include "support/TestHostUi.h"
#include "ui/pages/UIManager.h"
#include "ui/popups/TriggeredEventManager.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <random>

using namespace AppLogic;

namespace {

int Setting(const char* name, int usual)
{
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : usual;
}

/// Even seeds are rich and have a wide window; odd ones hold a phone, and lose their money again and again. Two in four
/// play the first version of the gacha.
class Monkey : public testing::TestWithParam<int> {
protected:
    Monkey()
        : _isRich(GetParam() % 2 == 0),
          _screen(_isRich ? Vec2(1600, 900) : Vec2(1080, 2340)),
          _dice(GetParam()),
          Game({.Host = {.Seed = GetParam(), .ScreenWidth = int(_screen.x), .ScreenHeight = int(_screen.y)},
              .BeforeLaunch = [](Host&) { GachaConfig::Instance().IsOpenV2System = GetParam() % 4 < 2; }})
    {
    }

    void PlayFor(float seconds)
    {
        Game.SetBalance(GameCurrencyType::Cash, _isRich ? 500'000'000 : Roll(3) * 40);
        Game.SetBalance(GameCurrencyType::Diamond, _isRich ? 2'000 : Roll(3) * 45);
        for (_frames = 0; static_cast<float>(_frames) * TestHost::FrameSeconds < seconds;) {
            DoSomething();
            Wait(Roll(3) == 0 ? Roll(3) : Roll(20)); // now and then within the same frame, or in mid-animation
        }
    }

    bool EscapeLeadsHome()
    {
        for (int presses = 0; presses < 60; ++presses) {
            if (IsHome() && Ui::Press("MainPage/_btnSetting"))
                return true;
            // One question insists on an answer, and a drawn aircraft on being collected.
            const std::array insisting{
                "_currentSaveBtn", "GachaResultPageV2/BtnSkip", "GachaResultPageV2/BtnClaim", "BtnTenClaim"};
            if (std::ranges::none_of(insisting, [](const char* button) { return Ui::Press(button); }))
                Game.PressBack();
            Wait(15);
        }
        return false;
    }

    std::string OpenPages()
    {
        std::string names;
        for (const UIPageId id : ValuesOf<UIPageId>())
            names += Game.IsOpen(id) ? ToString(id) + " " : "";
        return names;
    }

private:
    bool IsHome()
    {
        return Game.IsIn(AppStateId::Sim_MainPageState)
            && OpenPages() == "MainPage TopInfoPage HintToastPage AccomplishedToastPage "
            && !Game.App().TriggeredEventManager().HasActiveTriggeredEvent()
            && !SimManager::Instance().MainCamera->DisableMoves();
    }

    int Roll(int sides) { return static_cast<int>(_dice() % static_cast<unsigned>(sides)); }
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
        const int roll = Roll(1000);
        if (roll < 600)
            PressSomething();
        else if (roll < 760)
            Ui::TapAt(Anywhere());
        else if (roll < 850)
            Drag(/*fingers=*/1 + Roll(2));
        else if (roll < 870)
            Game->Input().TurnWheel(static_cast<float>(Roll(9) - 4));
        else if (roll < 950)
            Game.PressBack();
        else if (roll < 970)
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
        for (const char* buy : {"BtnUpgrade", "btnBuild", "btnRequirement", "btnPurchase"}) {
            for (int left = Roll(2) * Roll(8); left > 0 && Ui::Press(buy); --left)
                Wait(Roll(10));
        }
        std::vector<Control*> controls = Game->Scenes().All<Control>(Inactive::No);
        std::ranges::shuffle(controls, _dice);
        for (const Control* control : controls) {
            if (Ui::Press(control->Object()))
                return;
        }
    }

    void Drag(int fingers)
    {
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
        if (Roll(30) == 0)
            phone.PutCloudSlot(CloudSave(/*rating=*/Roll(50), /*diamonds=*/Roll(500)));
    }

    bool _isRich;
    Vec2 _screen;
    std::mt19937 _dice;
    int _frames = 0;

protected:
    TestGame Game;
};

TEST_P(Monkey, CausesNoErrorAndEscapeAlwaysLeadsBackToTheMainPage)
{
    const int rounds = 3 * Setting("MONKEY_MINUTES", 2);
    for (int round = 0; round < rounds && Game.Errors().empty(); ++round) {
        PlayFor(20);
        ASSERT_TRUE(EscapeLeadsHome()) << "after round " << round << ", with " << OpenPages();
        ASSERT_GE(std::min(Game.Cash(), Game.Diamonds()), 0);
    }
}

INSTANTIATE_TEST_SUITE_P(Seed, Monkey, testing::Range(0, Setting("MONKEY_SEEDS", 3)));

} // namespace
