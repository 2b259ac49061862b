#include "crowd/roads/RoadNetworkAgent.h"
#include "fleet/flights/AircraftActor.h"
#include "fleet/flights/FlightScheduleManager.h"
#include "platform/graphics/Graphics.h"
#include "platform/scene/Scenes.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "support/Bench.h"
#include "support/ThirdWeek.h"

#include <ctime>

using namespace AppLogic;

namespace {

constexpr float LongestWaitSeconds = 24 * 60;

bool IsAircraftLandingAmidTraffic(TestGame& game)
{
    const FlightShiftRunner* shift = game.App().FlightScheduleManager().CurrentShiftRunner();
    return shift && shift->CurrPhase() == FlightShiftPhase::FlightLanding
        && game->Scenes().First<AircraftActor>(Inactive::No)
        && std::ranges::any_of(game->Scenes().All<RoadNetworkAgent>(Inactive::No),
            [](const RoadNetworkAgent* vehicle) { return vehicle->CurrActualSpeed() > 0; });
}

/// Of all threads, since the software renderer has several.
double ProcessorSecondsOfDrawing()
{
    const std::clock_t start = std::clock();
    Graphics::Current().DrawFrame();
    return static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
}

/// Each frame is drawn twice. The second time nothing has moved, so that no shadow is drawn anew.
double LandingAgainstRest(TestGame& game, SimMainCamera& camera)
{
    double moving = 0, atRest = 0;
    for (int frame = 0; frame < 60; ++frame) {
        if (!game.PlayUntil([&] { return IsAircraftLandingAmidTraffic(game); }, LongestWaitSeconds))
            throw std::runtime_error("No aircraft lands while vehicles drive");
        const Vec3 aircraft = game->Scenes().First<AircraftActor>(Inactive::No)->Object().Position();
        camera.DirectSet(camera.ClampPointsXZ(aircraft), camera.sizeMinMax.y);
        game.Step(2);
        Graphics::Current().DrawFrame();
        game.Step();
        moving += ProcessorSecondsOfDrawing();
        atRest += ProcessorSecondsOfDrawing();
    }
    return moving / atRest;
}

/// From as far as the player can get, all over the map.
int MostDrawCalls(TestGame& game, SimMainCamera& camera)
{
    int most = 0;
    for (float x = -60; x <= 60; x += 20) {
        for (float z = -40; z <= 100; z += 20) {
            camera.DirectSet(camera.ClampPointsXZ({x, 0, z}), camera.sizeMinMax.y);
            game.Play(2);
            Graphics::Current().DrawFrame(); // brings the shadows up to date
            Graphics::Current().DrawFrame();
            most = std::max(most, Graphics::Current().DrawCalls());
        }
    }
    return most;
}

void Views(benchmark::State& state)
{
    TestGame game(ThirdWeek({.Kind = HostKind::Offscreen}));
    CompleteTheAirport(game);
    SimMainCamera& camera = *SimManager::Instance().MainCamera;
    for (auto _ : state) {
        state.counters["Landing"] = LandingAgainstRest(game, camera);
        state.counters["DrawCalls"] = MostDrawCalls(game, camera);
    }
}
BENCHMARK(Views)->Iterations(1);

} // namespace

std::vector<Bench::Row> Bench::Rows(const Measured& measured)
{
    return {{"Drawing a landing and driving vehicles, against the same view at rest",
                measured.Counter("Views", "Landing"), "x", 1.25},
        {"Draw calls of the busiest view with the main page", measured.Counter("Views", "DrawCalls"), "", 85}};
}
