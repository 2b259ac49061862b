#pragma once

#include "platform/core/Enums.h"

#include <exception>
#include <functional>
#include <string>
#include <string_view>

namespace Platform {

NAMED_ENUM(LogKind, int, Log, Warning, Error, Assert, Exception);

struct LogEntry {
    LogKind Kind = LogKind::Log;
    std::string Message;
    std::string Stack; // where it happened; may be empty
    std::string Object; // the name of the object concerned; may be empty

    bool IsError() const { return Kind >= LogKind::Error; }
};

/// The game's log: always on, with or without a host, written from any thread.
class Log {
public:
    static void Info(std::string message) { Write({LogKind::Log, std::move(message)}); }
    static void Warning(std::string message) { Write({LogKind::Warning, std::move(message)}); }
    static void Error(std::string message) { Write({LogKind::Error, std::move(message)}); }
    static void Exception(const std::exception_ptr& error, std::string_view where);
    static void Write(LogEntry entry);

    /// To the terminal alone. A line that can't be printed, as on a full disk, is lost without an error.
    static void Print(std::string line);
    /// Entries below this kind reach the listeners but not the terminal.
    static void PrintFrom(LogKind kind);

    /// Hands the listeners what other threads wrote. The frame loop does this.
    static void DeliverWaiting();
};

/// Hears the log, on the main thread, for as long as it lives.
class LogListener {
public:
    explicit LogListener(std::function<void(const LogEntry&)> hear);
    LogListener(const LogListener&) = delete;
    LogListener& operator=(const LogListener&) = delete;
    ~LogListener();

    void operator()(const LogEntry& entry) const { _hear(entry); }

private:
    std::function<void(const LogEntry&)> _hear;
};

/// Runs one callback: an exception ends it and is logged, and the caller goes on.
template <class Callback> void Guarded(std::string_view where, Callback&& callback)
{
    try {
        callback();
    } catch (...) {
        Log::Exception(std::current_exception(), where);
    }
}

} // namespace Platform
