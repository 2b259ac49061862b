#include "platform/host/Files.h"
#include "platform/host/Workers.h"
#include "records/RecordManager.h"
#include "records/codec/RecordCodec.h"
#include "records/engine/SaveFolder.h"
#include "support/Bench.h"
#include "support/SampleRecord.h"
#include "support/ThirdWeek.h"

using namespace AppLogic;

namespace {

void PutLongPlayedSave(Host& host)
{
    host.Files().MakeFolder("Save");
    host.Files().Replace(SaveFolder::SaveFile, EncodeGameRecord(LongPlayedRecord()));
}

/// Both the main thread's share of a save, a record filled by every manager, and the worker's, its bytes.
void BuildAndEncode(benchmark::State& state, const TestGameOptions& options)
{
    TestGame game(options);
    game->Workers().SetMode(Workers::Mode::HeldBack);
    if (!RecordManager::IsAllowSave())
        throw std::runtime_error("The game refuses to save");

    for ([[maybe_unused]] auto iteration : state) {
        RecordManager::Save(ETransactionName::Debug);
        benchmark::DoNotOptimize(EncodeGameRecord(*RecordManager::CurrentRecord()));
    }
}
BENCHMARK_CAPTURE(BuildAndEncode, Long, {.BeforeLaunch = PutLongPlayedSave});
BENCHMARK_CAPTURE(BuildAndEncode, ThirdWeek, ThirdWeek());

} // namespace

std::vector<Bench::Row> Bench::Rows(const Measured& measured)
{
    return {
        {"Building and encoding the save of a long-played game", measured.Milliseconds("BuildAndEncode/Long"), "ms", 2},
        {"Building and encoding the save of the third week", measured.Milliseconds("BuildAndEncode/ThirdWeek"), "ms",
            0.5}};
}
