#pragma once

#include <string>
#include <string_view>

namespace Vornet {

/// The player's choices, kept in the preferences as "settings_" plus the key.
/// Each kind has a cache of its own, which also remembers the first default that was asked with.
class GameSettingsPrefs {
public:
    static int GetInt(std::string_view key, int defaultValue = 0);
    static bool GetBool(std::string_view key, bool defaultValue = false);
    static std::string GetString(std::string_view key, std::string_view defaultValue = {});

    static void SetInt(std::string_view key, int value);
    static void SetBool(std::string_view key, bool value);
    static void SetString(std::string_view key, std::string_view value);
};

} // namespace Vornet
