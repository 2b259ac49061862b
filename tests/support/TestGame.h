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
};

/// The whole game on a test's host, played with the player's verbs. It starts as a new game, on the main page.
/// A verb that can't be carried out throws.
class TestGame : public TestHost {
public:
    explicit TestGame(TestGameOptions options = {});

    AppLogic::App& App() { return AppLogic::App::Instance(); }
    AppLogic::AccountManager& Account() { return App().AccountManager(); }
    Platform::PhoneStandIn& Phone() { return (*this)->Phone(); }

    /// Plays until the clouds have parted.
    void FinishLaunch();

    // What the player does. Time passes with `Play`; paths are those of `Ui::Find`.
    /// Waits a few seconds, if need be, until a finger can reach the control; presses it and plays one frame.
    void Tap(std::string_view path);
    void PressBack();
    void StayInBackground(double seconds);
    /// Without a chance to save.
    void KillAndRestart(double secondsLater = 0);

    // What the player sees
    std::string Text(std::string_view path) const;
    bool IsShown(std::string_view path) const;
    bool IsOpen(Vornet::UIPageId page);
    bool IsIn(AppLogic::AppStateId state) const;
    void SavePicture(const std::string& file);

    int64_t Cash() { return Account().GetCurrency(cfg::GameCurrencyType::Cash); }
    int64_t Diamonds() { return Account().GetCurrency(cfg::GameCurrencyType::Diamond); }
    /// Credits or takes whatever makes the balance this.
    void SetBalance(cfg::GameCurrencyType type, int64_t amount);

private:
    void Launch();

    TestGameOptions _gameOptions;
};
