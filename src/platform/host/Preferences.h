#pragma once

#include "platform/host/Files.h"
#include "platform/host/Workers.h"

#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Platform {

/// Small settings by key, in one file. They are written soon after a change; callers never ask.
class Preferences {
public:
    /// The folder lies outside the data folder: preferences survive the deletion of the profile.
    Preferences(std::string folder, Workers& workers);

    /// The fallback stands in for a missing key and for a value of the other kind.
    int GetInt(std::string_view key, int fallback = 0) const;
    std::string GetText(std::string_view key, std::string_view fallback = {}) const;
    bool Has(std::string_view key) const { return _values.contains(key); }
    std::vector<std::string> Keys() const;

    void SetInt(std::string_view key, int value) { Set(key, value); }
    void SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }
    void Remove(std::string_view key);

    /// For the host: at the end of each frame, without waiting for the disk; on pause and on quit, waiting for it.
    void WriteWhenDue();
    void WriteNow();

private:
    using Value = std::variant<int, std::string>;

    template <class T> const T* Find(std::string_view key) const;
    void Set(std::string_view key, Value value);
    void ReadFile();

    Files _files;
    Workers& _workers;
    std::map<std::string, Value, std::less<>> _values;
    bool _hasChanged = false;
    Job _write;
};

} // namespace Platform
