#include "support/Pace.h"
#include "app/autoplay/Playthrough.h"
#include "liveops/battlepass/BattlePassManager.h"
#include "sim/SimManager.h"
#include "support/Bench.h"
#include "support/TestGame.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <span>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

using Pace::Evening;
using Pace::Milestone;

/// Luck decides when a newcomer's first aircraft come, so the first day takes many of them.
constexpr int FirstDays = 24, LongCareers = 3;

/// Where one newcomer has stood at the times of both plans.
struct Career {
    std::array<Milestone, Pace::Plan.size()> Minutes;
    std::array<Evening, Pace::PlanOfDays.size()> Days; // in a long career
    bool HasNoError;
};
using Careers = std::array<Career, FirstDays>;

void PlayThreeWeeks(TestGame& game, AppLogic::Playthrough& play, Career& career)
{
    career.Days = Pace::PlanOfDays;
    for (Evening& evening : career.Days) {
        play.PlayToEndOfDay(evening.Day);
        evening.Stars = game.Account().GlobalRating();
        evening.Map = game.App().SimManager().TargetLevelId();
        evening.SeasonLevel = game.App().BattlePassManager().GetCurrBattlePassLevel();
    }
}

void PlayCareer(int seed, Career& career)
{
    TestGame game({.Host = {.Seed = seed}, .WaitsForLaunch = false, .IsNewcomer = true, .HasGiftPopUps = true});
    AppLogic::Playthrough play;
    const auto playTo = [&](int minute) { play.PlayToMinute(minute); };
    std::ranges::copy(Pace::Measure(play.Player(), Pace::Plan.back().Minute, playTo), career.Minutes.begin());
    if (seed <= LongCareers)
        PlayThreeWeeks(game, play, career);
    career.HasNoError = game.Errors().empty();
}

/// A process holds one game at a time, so each seed gets its own.
Careers PlaySideBySide()
{
    void* shared = mmap(nullptr, sizeof(Careers), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    Careers& careers = *new (shared) Careers{};
    for (int seed = 1; Career & career : careers) {
        if (fork() == 0) {
            PlayCareer(seed, career);
            _exit(0);
        }
        ++seed;
    }
    while (wait(nullptr) > 0) { }
    return careers;
}

double Mean(const std::vector<double>& figures)
{
    return std::reduce(figures.begin(), figures.end()) / static_cast<double>(figures.size());
}

double Median(std::vector<double> figures)
{
    std::ranges::sort(figures);
    return figures[figures.size() / 2];
}

/// Over all rows of a plan.
template <class Plan, class Row>
double LargestMiss(std::span<const Career> careers, Plan Career::* reached, const Plan& plan, double Row::* figure,
    const auto& typical)
{
    double miss = 0;
    for (size_t row = 0; row < plan.size(); ++row) {
        std::vector<double> figures;
        for (const Career& career : careers)
            figures.push_back((career.*reached)[row].*figure);
        miss = std::max(miss, std::abs(typical(figures) / (plan[row].*figure) - 1));
    }
    return miss;
}

std::vector<Bench::Row> Misses;

void ThreeWeeks(benchmark::State& state)
{
    for (auto _ : state) {
        const Careers careers = PlaySideBySide();
        if (!std::ranges::all_of(careers, &Career::HasNoError))
            state.SkipWithError("A game has logged an error, or has not reached its end");

        const std::span<const Career> longCareers = std::span(careers).first<LongCareers>();
        const auto inMinutes = [&](const std::string& what, double Milestone::* figure) -> Bench::Row {
            return {"Two hours of play, largest miss of the planned " + what,
                LargestMiss(careers, &Career::Minutes, Pace::Plan, figure, Mean), "of it", Pace::Tolerance};
        };
        const auto inDays = [&](const std::string& what, double Evening::* figure) -> Bench::Row {
            return {"Three weeks of visits, largest miss of the planned " + what,
                LargestMiss(longCareers, &Career::Days, Pace::PlanOfDays, figure, Median), "of it", Pace::Tolerance};
        };
        Misses = {inMinutes("levels bought", &Milestone::LevelsBought), inMinutes("stars", &Milestone::Stars),
            inMinutes("income a minute", &Milestone::IncomePerMinute), inMinutes("aircraft", &Milestone::Aircraft),
            inDays("stars", &Evening::Stars), inDays("airport", &Evening::Map),
            inDays("season level", &Evening::SeasonLevel)};
    }
}
BENCHMARK(ThreeWeeks)->Iterations(1);

} // namespace

std::vector<Bench::Row> Bench::Rows(const Measured&)
{
    return Misses;
}
