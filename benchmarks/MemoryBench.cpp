#include "app/autoplay/Playthrough.h"
#include "platform/content/Assets.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/Texture.h"
#include "platform/host/Clock.h"
#include "platform/host/FrameLoop.h"
#include "platform/ui/pictures/SpriteSheet.h"
#include "support/Bench.h"
#include "support/Walks.h"

#include <filesystem>
#include <malloc.h>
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

/// As if each had been shown.
std::vector<std::shared_ptr<SpriteSheet>> LoadEveryPicture(Host& host)
{
    const auto resources = std::filesystem::path(host.Options().ContentFolder) / Assets::ResourceFolder;
    std::vector<std::shared_ptr<SpriteSheet>> sheets;
    for (const auto& file : std::filesystem::recursive_directory_iterator(resources / "sheets")) {
        if (file.is_regular_file())
            sheets.emplace_back(SpriteSheet::At(file.path().lexically_relative(resources)))->Pixels().Bind(0);
    }
    return sheets;
}

/// No single game can show every page, so each of these holds the pictures of all.
void EveryPage(benchmark::State& state)
{
    for (auto _ : state) {
        for (Walk walk : Walks()) {
            malloc_trim(0); // what the game before has freed isn't this one's
            walk.Game.Host.Kind = HostKind::Offscreen;
            TestGame game(walk.Game);
            const auto pictures = LoadEveryPicture(*game);
            for (const Sight& sight : walk.Sights) {
                sight.Visit(game);
                Graphics::Current().DrawFrame();
            }
        }
    }
    state.counters["megabytes"] = PeakMegabytes();
}
BENCHMARK(EveryPage)->Iterations(1);

} // namespace

std::vector<Bench::Row> Bench::Rows(const Measured& measured)
{
    return {{"Peak memory of ten minutes of play, every 30th frame drawn", measured.Counter("Play", "megabytes"), "MB",
                310},
        {"Peak memory after both maps and every page", measured.Counter("EveryPage", "megabytes"), "MB", 360}};
}
