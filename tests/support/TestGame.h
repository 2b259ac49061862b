#pragma once

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/states/AppStateMachine.h"
#include "platform/host/PhoneStandIn.h"
#include "support/TestHost.h"
#include "ui/pages/UIPageId.h"

struct TestGameOptions {
    Platform::HostOptions Host; // `{.Kind = HostKind::Offscreen}` to save pictures

    /// Runs before each launch, when configuration assets, the clock and the phone can still be set.
    std::function<void(Platform::Host&)> BeforeLaunch;
    bool WaitsForLaunch = true; // false: no frame has run when the constructor returns
    std::string Save; // the name of a file in tests/support/saves/ to start from
    bool IsNewcomer = false; // a new game is asked for privacy consent and shown the beginner guides
    bool HasGiftPopUps = false; // else calendar, online time and starter offer, which open by themselves, stay locked
};

/// Stars that no zone has earned. A base of `TestGame`, so that it outlives the account that counts it.
class GivenStars : public AppLogic::IGlobalRatingProvider {
protected:
    int GetRating() const override { return _givenStars; }
    std::string GetProviderName() const override { return "Test"; }
    void OnGMConsoleDraw() override { }

    int _givenStars = 0;
};

/// The whole game on a test's host, played with the player's verbs. It starts as a new game, on the main page.
/// A verb that can't be carried out throws.
class TestGame : GivenStars, public TestHost {
public:
    explicit TestGame(TestGameOptions options = {});

    AppLogic::App& App() { return AppLogic::App::Instance(); }
    AppLogic::AccountManager& Account() { return App().AccountManager(); }
    Platform::PhoneStandIn& Phone() { return (*this)->Phone(); }

    /// Plays until the clouds have parted. A newcomer agrees to the privacy policy on the way.
    void FinishLaunch();

    // What the player does. Time passes with `Play`; paths are those of `Ui::Find`.
    /// Waits a few seconds, if need be, until a finger can reach the control; presses it and plays one frame.
    void Tap(std::string_view path);
    void PressBack();
    void StayInBackground(double seconds);
    /// Without a chance to save.
    void KillAndRestart(double secondsLater = 0);

    // Short cuts to what takes a player hours
    /// Gives the stars that are missing, from a source of the test's own; they are there again after a restart.
    void ReachRating(int rating);
    /// Sleeps in the background until a minute past midnight (UTC), this many days on, and plays until the day has
    /// turned. The time away is collected.
    void PassDays(int days = 1);
    void SwitchMap(int mapId);

    // What the player sees
    std::string Text(std::string_view path) const;
    bool IsShown(std::string_view path) const; // throws for a name that exists nowhere
    bool IsOpen(Vornet::UIPageId page);
    bool IsIn(AppLogic::AppStateId state) const;
    bool HasRedDot(int hintId);
    void SavePicture(const std::string& file);

    int64_t Balance(cfg::GameCurrencyType type) { return Account().GetCurrency(type); }
    int64_t Cash() { return Balance(cfg::GameCurrencyType::Cash); }
    int64_t Diamonds() { return Balance(cfg::GameCurrencyType::Diamond); }
    /// Credits or takes whatever makes the balance this.
    void SetBalance(cfg::GameCurrencyType type, int64_t amount);

private:
    void Launch();

    TestGameOptions _gameOptions;
};
