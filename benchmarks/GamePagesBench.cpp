#include "platform/host/Clock.h"
#include "platform/host/FrameLoop.h"
#include "platform/ui/UiSystem.h"
#include "support/Allocations.h"
#include "support/Bench.h"
#include "support/ThirdWeek.h"
#include "support/Walks.h"

#include <ctime>
#include <set>

using namespace AppLogic;

namespace {

double ThreadMilliseconds()
{
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}

/// From the end of the frame before, so that the tap counts too. The pages of the launch open behind its clouds.
double LongestFirstOpening(const Walk& walk)
{
    TestGame game(walk.Game);
    std::set<UIPageId> seen;
    double longest = 0, lastFrameEnd = 0;
    game->FrameLoop().InsertAfter(Phase::LateUpdate, "Timing", [&] {
        UiSystem::Get().LayOut();
        UiSystem::Get().Batch();
        const double milliseconds = ThreadMilliseconds() - lastFrameEnd;
        const bool counts =
            lastFrameEnd > 0 && game.IsIn(AppStateId::SimState) && !game.IsOpen(UIPageId::CloudLoadPage);
        for (const UIPageId page : ValuesOf<UIPageId>()) {
            if (game.IsOpen(page) && seen.insert(page).second && counts)
                longest = std::max(longest, milliseconds);
        }
        lastFrameEnd = ThreadMilliseconds();
    });
    for (const Sight& sight : walk.Sights)
        sight.Visit(game);
    return longest;
}

void FirstOpening(benchmark::State& state)
{
    double longest = 0;
    for (auto _ : state) {
        for (const Walk& walk : Walks())
            longest = std::max(longest, LongestFirstOpening(walk));
    }
    state.counters["ms"] = longest;
}
BENCHMARK(FirstOpening)->Iterations(1);

/// Events may allocate, and on a full map there are many. With its clock stopped, few are left: a save, a bubble
/// that closes. So this is the quietest span of half a minute, long enough for every count-down to move on.
int AllocationsInASteadySpan(TestGame& game)
{
    constexpr int TwoSeconds = 60;
    game->Clock().SetTimeScale(0);
    const std::function<void()> span = [&] {
        for (int frame = 0; frame < TwoSeconds; ++frame) {
            game.Step();
            UiSystem::Get().Batch();
        }
    };
    int least = CountAllocations(span);
    for (int more = 0; more < 14 && least > 0; ++more)
        least = std::min(least, CountAllocations(span));
    game->Clock().SetTimeScale(1);
    return least;
}

/// Not the third week, in which the starter offer, the three days and the wheel are over.
void Steady(benchmark::State& state)
{
    TestGame game({.Save = "first-map-finished", .HasGiftPopUps = true});
    GoHome(game);
    game.SwitchMap(2);
    CompleteTheAirport(game);
    game.Phone().VideoOutcome = PhoneOutcome::Succeeds;
    game.Tap("_btnDoubleIncomePage");
    game.Tap("DoubleIncomePage/_btnVideo");
    game.Play(1);
    GoHome(game);

    int most = 0;
    for (auto _ : state) {
        most = AllocationsInASteadySpan(game);
        for (const char* entry : {"_btnRank", "BtnGachaSystem", "_btnDoubleIncomePage", "_btnNoviceThreeDaySignIn",
                 "_btnTurntable", "_btnOnlineDuration", "_btnSeasonPass", "BtnShopSystem", "BtnOrderSystem",
                 "CoreShopPackContainer/IconButton"}) {
            GoHome(game);
            game.Tap(entry);
            game.Play(3);
            most = std::max(most, AllocationsInASteadySpan(game));
        }
    }
    state.counters["allocations"] = most;
}
BENCHMARK(Steady)->Iterations(1);

} // namespace

std::vector<Bench::Row> Bench::Rows(const Measured& measured)
{
    return {{"Main thread of the frame that first opens the heaviest page", measured.Counter("FirstOpening", "ms"),
                "ms", 16},
        {"Allocations in steady frames, on the map and on each counting-down page",
            measured.Counter("Steady", "allocations"), "", 1}};
}
