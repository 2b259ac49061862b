#include "platform/core/RunState.h"

#include <vector>

namespace Platform {
namespace {

std::vector<void (*)()>& Endings()
{
    static std::vector<void (*)()> endings;
    return endings;
}

} // namespace

void AtEndOfRun(void (*end)())
{
    Endings().push_back(end);
}

void EndRun()
{
    // A destructor may bring another state back to life; that one ends in this loop too.
    while (!Endings().empty()) {
        const auto end = Endings().back();
        Endings().pop_back();
        end();
    }
}

} // namespace Platform
