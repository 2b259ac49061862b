#include "app/autoplay/Playthrough.h"
#include "platform/graphics/Graphics.h"
#include "platform/host/Clock.h"
#include "platform/host/FrameLoop.h"
#include "support/Bench.h"
#include "support/TestGame.h"

#include <sys/resource.h>

using namespace AppLogic;

namespace {

constexpr int Minutes = 10;
constexpr int FramesPerDrawing = 30;

double PeakMegabytes()
{
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    return static_cast<double>(usage.ru_maxrss) * 1024 / 1e6;
}

/// The whole process counts: a phone's screen, the software renderer, and the pages that the player opens.
void Play(benchmark::State& state)
{
    for (auto _ : state) {
        TestGame game({.Host = {.Kind = HostKind::Offscreen}, .WaitsForLaunch = false});
        game->FrameLoop().InsertAfter(Phase::LateUpdate, "Drawing", [] {
            if (FrameTime().Index % FramesPerDrawing == 0)
                Graphics::Current().DrawFrame();
        });
        Playthrough().PlayToMinute(Minutes);
        if (!game.Errors().empty())
            state.SkipWithError(game.Errors().front().c_str());
    }
    state.counters["megabytes"] = PeakMegabytes();
}
BENCHMARK(Play)->Iterations(1);

} // namespace

std::vector<Bench::Row> Bench::Rows(const Measured& measured)
{
    return {{"Peak memory of ten minutes of play, every 30th frame drawn", measured.Counter("Play", "megabytes"), "MB",
        300}};
}
