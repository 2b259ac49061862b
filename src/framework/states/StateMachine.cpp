/*
 * Turns a type's runtime name into a readable one, or returns it unchanged when demangling fails.
 */
#include "framework/states/StateMachine.inl"

#include <cstdlib>
#include <cxxabi.h>

namespace Vornet::StateMachineDetail {

std::string ClassName(const std::type_info& type)
{
    // The demangler allocates its result with `malloc`, hence `free` as the deleter.
    const std::unique_ptr<char, void (*)(void*)> readable(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
    return readable ? readable.get() : type.name();
}

} // namespace Vornet::StateMachineDetail
