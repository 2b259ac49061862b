#include "support/ThirdWeek.h"

#include "app/autoplay/Hands.h"
#include "platform/host/Clock.h"
#include "platform/tasks/Running.h"
#include "sim/SimManager.h"

using namespace AppLogic;

TestGameOptions ThirdWeek(HostOptions host)
{
    static constexpr int64_t SavedAt = 1'769'004'029;
    return {.Host = std::move(host),
        .BeforeLaunch = [](Host& host) { host.Clock().SetUtcNow(std::max(host.Clock().UtcNow(), SavedAt)); },
        .Save = "third-week",
        .HasGiftPopUps = true};
}

void GoHome(TestGame& game)
{
    const Running<bool> going = Start(Hands::GoHome());
    game.PlayUntil([&] { return !going.IsRunning(); });
    if (!Hands::IsUndisturbed())
        throw std::runtime_error("Something stays open over the main page");
}

void CompleteTheAirport(TestGame& game)
{
    SimManager::Instance().DebugLevelAllDevZoneAndFacilityUntilMax();
    game.Play(120);
    GoHome(game);
}
