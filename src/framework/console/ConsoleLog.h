#pragma once

#include "platform/core/Log.h"

#include <array>
#include <cstdint>
#include <deque>
#include <optional>

namespace Vornet {

NAMED_ENUM(LogLevel, int, Info, Warning, Error, Fatal);

/// One captured log message.
struct LogData {
    uint64_t Id = 0;
    LogLevel Level = LogLevel::Info;
    std::string TimeStr; // local time, "HH:mm:ss"
    std::string Message;
    std::string StackTrace;
};

/// The console's log tab: the latest messages of each level, from the moment it is made.
class ConsoleLog {
public:
    explicit ConsoleLog(int maxLogCount);

    const std::deque<LogData>& Entries() const { return _entries; } // oldest first
    int Count(LogLevel level) const { return _counts[static_cast<size_t>(level)]; }
    bool HasErrors() const { return Count(LogLevel::Error) > 0 || Count(LogLevel::Fatal) > 0; }

    void Draw();

private:
    void Capture(const Platform::LogEntry& entry);
    void DrawFilters();
    void DrawEntries(float height);

    int _maxLogCount;
    std::deque<LogData> _entries;
    std::array<int, 4> _counts{};
    std::array<bool, 4> _isShown{true, true, true, true};
    uint64_t _nextId = 0;
    std::optional<uint64_t> _selectedId;
    Platform::LogListener _listener;
};

} // namespace Vornet
