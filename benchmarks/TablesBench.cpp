#include "config/Tables.h"
#include "config/format/RowWriter.h"
#include "config/format/TableByteReader.h"
#include "config/rows/AllRows.h"
#include "content/ContentBuild.h"
#include "content/tables/TableFiles.h"
#include "support/Bench.h"

using namespace cfg;
using Content::TableFiles;

namespace {

constexpr int IdsPerCopy = 100'000;

Tables Load(const TableFiles& files)
{
    return Tables([&](const std::string& name) { return TableByteReader(files.at(name)); });
}

/// The game's tables, with the rows that have a number for an id repeated under new ids.
TableFiles GameTables(int copies)
{
    TableFiles files = Content::CompileTables(
        [](const std::string& source) { return Content::SourceFile{"content/" + source}.Read(); },
        [](auto, auto why) { throw std::runtime_error(std::string(why)); });

    ForEachField(Load(files), [&]<class Table>(const char* name, const Table& table) {
        using Row = Table::Stored;
        if constexpr (std::is_same_v<Table, KeyedTable<int, Row>> && requires(Row row) { row.Id; }) {
            std::vector<Row> rows;
            for (int copy = 0; copy < copies; ++copy) {
                for (const Row& row : table.DataList())
                    rows.emplace_back(row).Id += copy * IdsPerCopy;
            }
            files[Tables::FileNameOf(name)] = WriteRows(rows);
        }
    });
    return files;
}

void LoadTables(benchmark::State& state)
{
    const TableFiles files = GameTables(static_cast<int>(state.range()));
    for (auto _ : state)
        benchmark::DoNotOptimize(Load(files).TbDevZone.DataList().size());

    for (const auto& [name, bytes] : files)
        state.counters["Bytes"].value += static_cast<double>(bytes.size());
}
BENCHMARK(LoadTables)->Arg(1)->Arg(100);

} // namespace

std::vector<Bench::Row> Bench::Rows(const Measured& measured)
{
    const auto costPerByte = [&](const std::string& run) {
        return measured.Seconds(run) / measured.Counter(run, "Bytes");
    };
    return {
        {"Tables: load and resolve all of them", measured.Milliseconds("LoadTables/1"), "ms", 50},
        {"Tables: cost of a byte at 100 times the rows", costPerByte("LoadTables/100") / costPerByte("LoadTables/1"),
            "times", 3},
    };
}
