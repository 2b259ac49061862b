/*
 * Holds the entry points that wire the engine up: services and handlers go into the shared
 * `EngineState`, and handlers are later visited in the order they were added.
 */
#include "records/RecordManager.h"

#include "platform/core/Log.h"
#include "records/IRecorderHandler.h"
#include "records/RecordConfig.h"
#include "records/engine/EngineState.h"

#include <cstdlib>
#include <cxxabi.h>

namespace Vornet {

std::string TypeNameOf(const IRecorderHandler& handler)
{
    const char* mangled = typeid(handler).name();
    // `__cxa_demangle` allocates its result with malloc, hence `std::free`.
    const std::unique_ptr<char, decltype(&std::free)> demangled(
        abi::__cxa_demangle(mangled, nullptr, nullptr, nullptr), &std::free);
    const std::string name = demangled ? demangled.get() : mangled;
    // `Vornet::Foo` gives `Foo`; without a colon, `npos + 1` is 0 and the name stays whole.
    return name.substr(name.rfind(':') + 1);
}

void RecordManager::Connect(RecordServices services)
{
    EngineState::Get().Services = std::move(services);
}

void RecordManager::AddRecorderHandler(IRecorderHandler& handler)
{
    EngineState::Get().Recorders.push_back(&handler);
    DebugLog("RecordManager Add recorder " + TypeNameOf(handler));
}

const GameRecord* RecordManager::CurrentRecord()
{
    // The pointer doesn't keep the record alive; the next accepted `Save` replaces it.
    return EngineState::Get().CurrentRecord.get();
}

void RecordManager::DebugLog(std::string_view message)
{
    if (RecordConfig::Instance().IsShowDebugLog)
        Platform::Log::Info(std::string(message));
}

} // namespace Vornet
