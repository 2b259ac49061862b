#include "platform/host/Files.h"
#include "platform/host/Workers.h"
#include "records/RecordManager.h"
#include "records/codec/RecordCodec.h"
#include "records/engine/SaveFolder.h"
#include "support/Bench.h"
#include "support/SampleRecord.h"
#include "support/TestGame.h"

using namespace AppLogic;

namespace {

/// Both the main thread's share of a save, a record filled by every manager, and the worker's, its bytes.
void BuildAndEncode(benchmark::State& state)
{
    TestGame game({.BeforeLaunch = [](Host& host) {
        host.Files().MakeFolder("Save");
        host.Files().Replace(SaveFolder::SaveFile, EncodeGameRecord(LongPlayedRecord()));
    }});
    game->Workers().SetMode(Workers::Mode::HeldBack);
    if (!RecordManager::IsAllowSave())
        throw std::runtime_error("The game refuses to save");

    for ([[maybe_unused]] auto iteration : state) {
        RecordManager::Save(ETransactionName::Debug);
        benchmark::DoNotOptimize(EncodeGameRecord(*RecordManager::CurrentRecord()));
    }
}
BENCHMARK(BuildAndEncode);

} // namespace

std::vector<Bench::Row> Bench::Rows(const Measured& measured)
{
    return {{"Building and encoding the save of a long-played game", measured.Milliseconds("BuildAndEncode"), "ms", 2}};
}
