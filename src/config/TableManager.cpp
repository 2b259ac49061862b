/*
 * Builds the design tables from the host's resource files when they are first asked for and keeps
 * one instance in the run's state. The tables' constructor calls back for the bytes of each file
 * by its name.
 */
#include "config/TableManager.h"

#include "config/format/TableByteReader.h"
#include "platform/content/Assets.h"
#include "platform/core/RunState.h"
#include "platform/host/Host.h"

namespace Vornet {
namespace {

struct LoadedTables {
    std::unique_ptr<const cfg::Tables> Tables;
};

} // namespace

const cfg::Tables& TableManager::Tables()
{
    const LoadedTables& loaded = Platform::RunState<LoadedTables>();
    if (!loaded.Tables)
        ReloadTable();
    return *loaded.Tables;
}

void TableManager::ReloadTable()
{
    // The tables are complete before the assignment, so a load that throws leaves the pointer
    // empty and the next call to Tables() tries again.
    Platform::RunState<LoadedTables>().Tables = std::make_unique<cfg::Tables>(&LoadTableByteReader);
}

cfg::TableByteReader TableManager::LoadTableByteReader(const std::string& fileName)
{
    const std::string path = "Data/" + fileName;
    const std::optional<std::string> bytes = Platform::Host::Current().Assets().ResourceBytes(path);
    if (!bytes)
        throw std::runtime_error("The table file " + path + " is missing");
    return cfg::TableByteReader(Platform::Bytes(bytes->begin(), bytes->end()));
}

} // namespace Vornet
