#include "app/autoplay/Playthrough.h"
#include "support/Bench.h"
#include "support/Pace.h"
#include "support/TestGame.h"

#include <algorithm>
#include <cmath>

namespace {

using Pace::Milestone;

double LargestMiss(const std::vector<Milestone>& reached, double Milestone::* figure)
{
    double miss = 0;
    for (size_t i = 0; i < reached.size(); ++i)
        miss = std::max(miss, std::abs(reached[i].*figure / Pace::Plan[i].*figure - 1));
    return miss;
}

/// Leaves pictures of the start and of minutes 1, 10 and 60 in out/.
void TwoHours(benchmark::State& state)
{
    for (auto _ : state) {
        TestGame game({.Host = {.Kind = Platform::HostKind::Offscreen}});
        AppLogic::Playthrough play;
        const auto reached = Pace::Measure(play.Player(), 120, [&](int minute) {
            if (std::ranges::count(AppLogic::Playthrough::PictureMinutes, minute))
                play.PlayToPicture(minute, "out");
            play.PlayToMinute(minute);
        });

        state.counters["Levels"] = LargestMiss(reached, &Milestone::LevelsBought);
        state.counters["Stars"] = LargestMiss(reached, &Milestone::Stars);
        state.counters["Income"] = LargestMiss(reached, &Milestone::IncomePerMinute);
        if (!game.Errors().empty())
            state.SkipWithError(game.Errors().front().c_str());
    }
}
BENCHMARK(TwoHours)->Iterations(1);

} // namespace

std::vector<Bench::Row> Bench::Rows(const Measured& measured)
{
    const auto row = [&](const std::string& what, const char* counter) -> Row {
        return {"Two hours of play, largest miss of the planned " + what, measured.Counter("TwoHours", counter),
            "of it", Pace::Tolerance};
    };
    return {row("levels bought", "Levels"), row("stars", "Stars"), row("income a minute", "Income")};
}
