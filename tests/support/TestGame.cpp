#include "support/TestGame.h"

#include "app/StartGame.h"
#include "platform/graphics/Graphics.h"
#include "platform/host/Clock.h"
#include "platform/host/Input.h"
#include "support/TestHostUi.h"
#include "ui/pages/UIManager.h"

#include <stdexcept>

using namespace AppLogic;

TestGame::TestGame(TestGameOptions options) : TestHost(options.Host), _gameOptions(std::move(options))
{
    Launch();
}

void TestGame::Launch()
{
    StartGame(**this);
    if (_gameOptions.BeforeLaunch)
        _gameOptions.BeforeLaunch(**this);
    if (_gameOptions.WaitsForLaunch)
        FinishLaunch();
}

void TestGame::FinishLaunch()
{
    const auto isLaunched = [this] { return IsIn(AppStateId::SimState) && !IsOpen(UIPageId::CloudLoadPage); };
    PlayUntil([&] { return (*this)->HasQuit() || isLaunched(); });
    if (!isLaunched())
        throw std::runtime_error("The launch has not reached the map");
}

void TestGame::Tap(std::string_view path)
{
    if (!PlayUntil([&] { return Ui::Press(path); }, /*atMostSeconds=*/3))
        throw std::runtime_error("No finger can press " + std::string(path));
    Step();
}

void TestGame::PressBack()
{
    (*this)->Input().PressKey(Key::Back);
    Step();
    (*this)->Input().ReleaseKey(Key::Back);
}

void TestGame::StayInBackground(double seconds)
{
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
    return AppLogic::App::Exists() && App().UIManager().IsPageOpen(page);
}

bool TestGame::IsIn(AppStateId state) const
{
    return AppStateMachine::Exists() && AppStateMachine::Instance().IsActive(state);
}

void TestGame::SavePicture(const std::string& file)
{
    if (!Graphics::Current().SavePicture(file))
        throw std::runtime_error("No picture can be saved as " + file + ": is the host offscreen?");
}

void TestGame::SetBalance(GameCurrencyType type, int64_t amount)
{
    const int64_t missing = amount - Account().GetCurrency(type);
    if (missing > 0)
        Account().AddCurrency(type, missing);
    else
        Account().CostCurrency(type, -missing);
}
