/*
 * Captures log messages through a listener and draws them as a filtered list with a detail pane.
 * Capture caps the entries of each level separately, so a flood of one level can't push out
 * another. Draw shows the filter buttons, then the list, then the selected message with its stack.
 * Selection goes by entry id, which stays right while old entries drop out.
 */
#include "framework/console/ConsoleLog.h"

#include "framework/console/ConsoleColours.h"
#include "framework/time/AppTimeUtil.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"

#include <fmt/format.h>

#include <algorithm>

namespace Vornet {

using namespace Platform;

namespace {

// Kinds other than the three tested here count as errors.
LogLevel LevelOf(LogKind kind)
{
    if (kind == LogKind::Log)
        return LogLevel::Info;
    if (kind == LogKind::Warning)
        return LogLevel::Warning;
    return kind == LogKind::Assert ? LogLevel::Fatal : LogLevel::Error;
}

const ImVec4& ColourOf(LogLevel level)
{
    if (level == LogLevel::Info)
        return ConsoleColours::White;
    return level == LogLevel::Warning ? ConsoleColours::Yellow : ConsoleColours::Red;
}

std::string LocalTimeText()
{
    // A message can be logged while there is no host and so no clock; its time then stays empty.
    Host* host = Host::CurrentOrNone();
    if (!host)
        return {};
    const int64_t now = host->Clock().UtcNow();
    const DateTime time = AppTimeUtil::TimeStampToDateTime(now + host->Clock().UtcOffset(now));
    return fmt::format("{:02}:{:02}:{:02}", time.Hour, time.Minute, time.Second);
}

} // namespace

// The listener is the last member, so the list and counts exist before it can deliver a message,
// and it is destroyed before them. It holds `this`, so the object must stay where it was made.
ConsoleLog::ConsoleLog(int maxLogCount)
    : _maxLogCount(maxLogCount), _listener([this](const LogEntry& entry) { Capture(entry); })
{
}

void ConsoleLog::Capture(const LogEntry& entry)
{
    const LogLevel level = LevelOf(entry.Kind);
    _entries.push_back({_nextId++, level, LocalTimeText(), entry.Message, entry.Stack});
    // Each count equals the number of stored entries of its level. With a maximum of 2, a third
    // warning is added, the oldest warning is erased and the count stays 2. The search can't fail,
    // because the new entry is already in the list.
    if (Count(level) < _maxLogCount)
        ++_counts[static_cast<size_t>(level)];
    else
        _entries.erase(std::ranges::find(_entries, level, &LogData::Level));
}

void ConsoleLog::Draw()
{
    DrawFilters();

    const auto selected = std::ranges::find_if(_entries, [&](const LogData& entry) { return entry.Id == _selectedId; });
    // Reached with nothing selected or when the selected entry has been dropped; a height of 0
    // lets the list fill the window.
    if (selected == _entries.end())
        return DrawEntries(0);

    const std::string detail = "消息：" + selected->Message + "\n堆栈：\n" + selected->StackTrace;
    const float room = ImGui::GetContentRegionAvail().y;
    // The detail gets its text height plus two frame heights, but at most a third of the room.
    // With 600 pixels of room, a text of 60 and frames of 20, it takes 100 and the list 500.
    DrawEntries(room - std::min(ImGui::CalcTextSize(detail.c_str()).y + 2 * ImGui::GetFrameHeight(), room / 3));
    ImGui::BeginChild("Detail", {0, 0}, /*border=*/true, ImGuiWindowFlags_HorizontalScrollbar);
    ImGui::TextUnformatted(detail.c_str());
    ImGui::EndChild();
}

void ConsoleLog::DrawFilters()
{
    for (const LogLevel level : ValuesOf<LogLevel>()) {
        bool& isShown = _isShown[static_cast<size_t>(level)];
        if (level != LogLevel::Info)
            ImGui::SameLine();
        ImGui::PushStyleColor(ImGuiCol_Text, isShown ? ConsoleColours::Green : ConsoleColours::Grey);
        // Dear ImGui takes the button's identity from the part after ###, so it stays the same
        // button when the count in its label changes.
        if (ImGui::Button(fmt::format("{0}[{1}]###{0}", ToString(level), Count(level)).c_str()))
            isShown = !isShown;
        ImGui::PopStyleColor();
    }
}

void ConsoleLog::DrawEntries(float height)
{
    ImGui::BeginChild("Entries", {0, height}, /*border=*/true, ImGuiWindowFlags_HorizontalScrollbar);
    for (const LogData& entry : _entries) {
        if (!_isShown[static_cast<size_t>(entry.Level)])
            continue;
        if (ImGui::RadioButton(fmt::format("##{}", entry.Id).c_str(), entry.Id == _selectedId))
            _selectedId = entry.Id;
        ImGui::SameLine();
        // The message is an argument and not the format, so percent signs in it print as they are.
        ImGui::TextColored(ColourOf(entry.Level), "[%s][%s] %s", ToString(entry.Level).c_str(), entry.TimeStr.c_str(),
            entry.Message.c_str());
    }
    ImGui::EndChild();
}

} // namespace Vornet
