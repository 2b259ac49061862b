#include "support/Bench.h"
#include "support/TestGame.h"

namespace {

/// A new host, a new game, and every frame until the clouds have parted.
void Launch(benchmark::State& state)
{
    for (auto _ : state)
        TestGame game;
}
BENCHMARK(Launch)->Iterations(5);

} // namespace

std::vector<Bench::Row> Bench::Rows(const Measured& measured)
{
    return {{"Headless launch to a running map", measured.Seconds("Launch"), "s", 0.5}};
}
