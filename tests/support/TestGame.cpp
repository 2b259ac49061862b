/*
 * Drives the whole game from a test: launches it on a test host, presses its buttons, moves its
 * clock and reads its pages. Launch starts the app and applies the options, and KillAndRestart
 * goes through it again, so whatever must outlast a restart is set up there. Actions end with a
 * step or more of play, so that the game has reacted before the test looks. What cannot be reached
 * throws instead of letting the test go on.
 */
#include "support/TestGame.h"

#include "app/StartGame.h"
#include "app/states/SimLevelSwitchState.h"
#include "config/TableManager.h"
#include "config/rows/Goods.h"
#include "config/rows/OnlineTime.h"
#include "config/rows/SignIns.h"
#include "platform/graphics/Graphics.h"
#include "platform/host/Clock.h"
#include "platform/host/Files.h"
#include "platform/host/Input.h"
#include "progression/guides/TutorialConfig.h"
#include "sim/SimManager.h"
#include "support/TestHostUi.h"
#include "ui/hints/GameUIHintManager.h"
#include "ui/pages/UIManager.h"

#include <filesystem>
#include <stdexcept>

using namespace AppLogic;

// Puts the unlock levels out of reach by writing into the loaded tables, which are handed out as
// const.
static void LockGiftPopUps()
{
    const Tables& tables = TableManager::Tables();
    const_cast<int&>(tables.TbSevenDaySignInConfig->SignInUnlockLevel) = std::numeric_limits<int>::max();
    const_cast<int&>(tables.TbOnlineDurationConfig->OnlineOpen) = std::numeric_limits<int>::max();
    constexpr int StarterOffer = 21;
    if (const GoodsItemInfo* offer = tables.TbGameGoods.GetOrDefault(StarterOffer))
        const_cast<std::optional<int>&>(offer->UnlockDuration) = 0;
}

TestGame::TestGame(TestGameOptions options) : TestHost(options.Host), _gameOptions(std::move(options))
{
    // The save has to lie in its folder before the launch. Its source path is relative, so the
    // tests must run from the folder that holds "tests", and copy_file throws if the target
    // already exists.
    if (!_gameOptions.Save.empty()) {
        const std::filesystem::path folder = (*this)->Files().Folder() + "/Save";
        std::filesystem::create_directories(folder);
        std::filesystem::copy_file("tests/support/saves/" + _gameOptions.Save + ".sav", folder / "SaveData.sav");
    }
    Launch();
}

void TestGame::Launch()
{
    StartGame(**this);
    // Guides are skipped only in a game that is neither a newcomer's nor begun from a save.
    TutorialConfig::Instance().SkipsGuides = !_gameOptions.IsNewcomer && _gameOptions.Save.empty();
    if (!_gameOptions.IsNewcomer)
        AppLogic::App::AgreePrivacyByUser();
    if (_gameOptions.BeforeLaunch)
        _gameOptions.BeforeLaunch(**this);
    if (!_gameOptions.HasGiftPopUps)
        LockGiftPopUps();
    // Stars given before a restart need their provider registered again with the new app, once its
    // level is valid.
    if (_givenStars > 0 && PlayUntil([this] { return AppLogic::App::Exists() && App().SimManager().IsLevelValid(); }))
        Account().RegisterGlobalRatingProvider(*this);
    if (_gameOptions.WaitsForLaunch)
        FinishLaunch();
}

void TestGame::FinishLaunch()
{
    const auto isLaunched = [this] { return IsIn(AppStateId::SimState) && !IsOpen(UIPageId::CloudLoadPage); };
    // The condition also acts: it agrees to the privacy popup whenever that is open, as the launch
    // would otherwise wait there. Quitting or running out of time ends the wait too, hence the
    // second check below.
    PlayUntil([&] {
        if (IsOpen(UIPageId::PrivacyPopupPage))
            Ui::Press("BtnAgree");
        return (*this)->HasQuit() || isLaunched();
    });
    if (!isLaunched())
        throw std::runtime_error("The launch has not reached the map");
}

void TestGame::Tap(std::string_view path)
{
    // Tries the press again while the game plays on, so a button may take up to three seconds to
    // appear.
    if (!PlayUntil([&] { return Ui::Press(path); }, /*atMostSeconds=*/3))
        throw std::runtime_error("No finger can press " + std::string(path));
    Step();
}

void TestGame::PressBack()
{
    (*this)->Input().PressKey(Key::Back);
    // Lets the game run a step with the key down before it is released.
    Step();
    (*this)->Input().ReleaseKey(Key::Back);
}

void TestGame::StayInBackground(double seconds)
{
    // The clock moves while the host is paused, so the game meets the whole absence at once on its
    // return.
    Host& host = **this;
    host.SetFocused(false);
    host.SetPaused(true);
    host.Clock().Pass(seconds);
    host.SetPaused(false);
    host.SetFocused(true);
    Step();
}

void TestGame::KillAndRestart(double secondsLater)
{
    Restart(secondsLater);
    Launch();
}

void TestGame::ReachRating(int rating)
{
    const int missing = rating - Account().GlobalRating();
    if (missing <= 0)
        return;
    // The exchange yields the stars given so far, so only the first gift registers the provider.
    // With a rating of 12 and 20 wanted, 8 are added; a rating already reached is left as it is.
    if (std::exchange(_givenStars, _givenStars + missing) == 0)
        Account().RegisterGlobalRatingProvider(*this);
    Account().EvaluateGlobalRating(/*sendRatingChangeEvent=*/true);
    Step();
}

void TestGame::PassDays(int days)
{
    constexpr int64_t Day = 86400;
    // Ends 60 seconds past a UTC midnight. At 18:00, one day is 86400 - 64800 + 60 = 21660
    // seconds, which is 00:01 of the next day.
    StayInBackground(static_cast<double>(days * Day - (*this)->Clock().UtcNow() % Day + 60));
    Play(1.5f);
    if (IsOpen(UIPageId::OfflineEarningsPage)) {
        Play(5);
        Tap("OfflineEarningsPage/_exitBtn");
        PlayUntil([this] { return !IsOpen(UIPageId::OfflineEarningsPage); });
    }
}

void TestGame::SwitchMap(int mapId)
{
    AppStateMachine::Instance().GoTo(
        AppStateId::SimLevelSwitchState, /*pushToStack=*/false, SimLevelSwitchState::StateParam::New(mapId));
    Step();
    FinishLaunch();
    // FinishLaunch tells that a map is running, but not which one.
    if (App().SimManager().TargetLevelId() != mapId)
        throw std::runtime_error("The switch has not reached map " + std::to_string(mapId));
}

std::string TestGame::Text(std::string_view path) const
{
    return Ui::TextOf(path);
}

bool TestGame::IsShown(std::string_view path) const
{
    return Ui::IsShown(path);
}

bool TestGame::IsOpen(UIPageId page)
{
    // Wait conditions ask this during a launch too, when there may be no app yet.
    return AppLogic::App::Exists() && App().UIManager().IsPageOpen(page);
}

bool TestGame::IsIn(AppStateId state) const
{
    return AppStateMachine::Exists() && AppStateMachine::Instance().IsActive(state);
}

bool TestGame::HasRedDot(int hintId)
{
    return App().GameUIHintManager().GetPermanentHintState(hintId);
}

void TestGame::SavePicture(const std::string& file)
{
    if (!Graphics::Current().SavePicture(file))
        throw std::runtime_error("No picture can be saved as " + file + ": is the host offscreen?");
}

void TestGame::SetBalance(GameCurrencyType type, int64_t amount)
{
    // Only the difference is booked: from 500 to 200, missing is -300 and 300 are spent.
    const int64_t missing = amount - Balance(type);
    if (missing > 0)
        Account().AddCurrency(type, missing);
    else
        Account().CostCurrency(type, -missing);
}
