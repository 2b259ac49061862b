/*
 * Prints entries to the terminal and passes them to the listeners. A write from the main thread
 * reaches the listeners at once; one from another thread is queued under a lock until
 * DeliverWaiting, which belongs on the main thread, hands it on. The kind set by PrintFrom holds
 * back printing alone.
 */
#include "platform/core/Log.h"

#include <fmt/core.h>

#include <atomic>
#include <cstdio>
#include <mutex>
#include <thread>
#include <vector>

namespace Platform {
namespace {

// Taken while statics are initialised, so the thread that does this counts as the main one.
const std::thread::id MainThread = std::this_thread::get_id();
std::atomic<LogKind> lowestPrinted = LogKind::Log;
// Borrowed pointers with no lock around them: create and destroy listeners on the main thread.
std::vector<const LogListener*> listeners;

std::mutex waitingLock;
std::vector<LogEntry> waiting; // written by other threads

void Deliver(const LogEntry& entry)
{
    // By index, since a listener may register another while it hears, and the vector may then
    // reallocate.
    for (size_t i = 0; i < listeners.size(); ++i)
        (*listeners[i])(entry);
}

} // namespace

void Log::Exception(const std::exception_ptr& error, std::string_view where)
{
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        Write({LogKind::Exception, known.what(), std::string(where)});
    } catch (...) {
        Write({LogKind::Exception, "An exception of unknown type", std::string(where)});
    }
}

void Log::Write(LogEntry entry)
{
    if (entry.Kind >= lowestPrinted) {
        const std::string where = entry.Stack.empty() ? "" : fmt::format(" (in {})", entry.Stack);
        Print(fmt::format("[{}] {}{}", ToString(entry.Kind), entry.Message, where));
    }
    if (std::this_thread::get_id() == MainThread) {
        Deliver(entry);
        return;
    }
    const std::scoped_lock lock(waitingLock);
    waiting.push_back(std::move(entry));
}

void Log::Print(std::string line)
{
    line += '\n';
    // The line end goes out in the same call, so another thread's line can't come between.
    std::fputs(line.c_str(), stderr);
}

void Log::PrintFrom(LogKind kind)
{
    lowestPrinted = kind;
}

void Log::DeliverWaiting()
{
    std::vector<LogEntry> entries;
    {
        const std::scoped_lock lock(waitingLock);
        // Swapping lets go of the lock before delivery, so other threads can write while the
        // listeners run.
        entries.swap(waiting);
    }
    for (const LogEntry& entry : entries)
        Deliver(entry);
}

LogListener::LogListener(std::function<void(const LogEntry&)> hear) : _hear(std::move(hear))
{
    listeners.push_back(this);
}

LogListener::~LogListener()
{
    std::erase(listeners, this);
}

} // namespace Platform
