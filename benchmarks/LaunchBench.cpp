#include "support/Bench.h"
#include "support/ThirdWeek.h"

namespace {

/// A new host, and every frame until the clouds have parted.
void Launch(benchmark::State& state, const TestGameOptions& options)
{
    for (auto _ : state)
        TestGame game(options);
}
BENCHMARK_CAPTURE(Launch, New, {})->Iterations(5);
BENCHMARK_CAPTURE(Launch, ThirdWeek, ThirdWeek())->Iterations(5);

} // namespace

std::vector<Bench::Row> Bench::Rows(const Measured& measured)
{
    return {{"Headless launch to a running map", measured.Seconds("Launch/New"), "s", 0.5},
        {"Headless launch on the save of the third week", measured.Seconds("Launch/ThirdWeek"), "s", 0.2}};
}
