#include "records/codec/RecordCodec.h"
#include "support/Bench.h"
#include "support/SampleRecord.h"

namespace {

/// Both the main thread's share of a save, a fresh record, and the worker's, its bytes.
void BuildAndEncode(benchmark::State& state)
{
    const Vornet::GameRecord played = LongPlayedRecord();
    for ([[maybe_unused]] auto iteration : state)
        benchmark::DoNotOptimize(Vornet::EncodeGameRecord(Vornet::GameRecord(played)));
}
BENCHMARK(BuildAndEncode);

} // namespace

std::vector<Bench::Row> Bench::Rows(const Measured& measured)
{
    return {{"Copying and encoding the save of a long-played game", measured.Milliseconds("BuildAndEncode"), "ms", 2}};
}
