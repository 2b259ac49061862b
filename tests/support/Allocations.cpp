/*
 * Counts the heap allocations of the calling thread, by the sanitizer's hook where that is built
 * in and otherwise by replacing the global operator new; a count is the difference between two
 * readings.
 */
#include "support/Allocations.h"

#include <cstdlib>
#include <new>

namespace {

thread_local int allocations = 0;

} // namespace

#if __has_feature(address_sanitizer)

// The sanitizer has its own allocator, and calls this for each allocation.
extern "C" void __sanitizer_malloc_hook(const volatile void*, size_t)
{
    ++allocations;
}

#else

void* operator new(size_t size)
{
    ++allocations;
    // For size zero malloc may return null, which would pass for a failure here.
    if (void* memory = std::malloc(size ? size : 1))
        return memory;
    throw std::bad_alloc();
}

void operator delete(void* memory) noexcept
{
    std::free(memory);
}

void operator delete(void* memory, size_t) noexcept
{
    std::free(memory);
}

#endif

int CountAllocations(const std::function<void()>& work)
{
    const int before = allocations;
    work();
    return allocations - before;
}
