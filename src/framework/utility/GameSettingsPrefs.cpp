/*
 * Puts a cache for each value type in front of the host's preferences. A get that misses the cache
 * reads the store and remembers the answer; a set updates both in one call. Once a key is cached,
 * a change made directly in the store goes unseen.
 */
#include "framework/utility/GameSettingsPrefs.h"

#include "platform/core/RunState.h"
#include "platform/host/Host.h"
#include "platform/host/Preferences.h"

namespace Vornet {

namespace {

template <class T> struct Cache {
    // `std::less<>` lets `find` take a `string_view` without building a string.
    std::map<std::string, T, std::less<>> ByKey;
};

Platform::Preferences& Store()
{
    return Platform::Host::Current().Preferences();
}

std::string StoredKey(std::string_view key)
{
    return "settings_" + std::string(key);
}

template <class T> const T& Remember(std::string_view key, T value)
{
    // Adds or overwrites the entry and returns the cached value, which the setters pass straight
    // on to the store.
    return Platform::RunState<Cache<T>>().ByKey[std::string(key)] = std::move(value);
}

template <class T, class ReadStore> T Recall(std::string_view key, ReadStore readStore)
{
    const auto& cache = Platform::RunState<Cache<T>>().ByKey;
    const auto known = cache.find(key);
    return known != cache.end() ? known->second : Remember<T>(key, readStore());
}

} // namespace

int GameSettingsPrefs::GetInt(std::string_view key, int defaultValue)
{
    return Recall<int>(key, [&] { return Store().GetInt(StoredKey(key), defaultValue); });
}

bool GameSettingsPrefs::GetBool(std::string_view key, bool defaultValue)
{
    // Booleans are stored as integers, and only 1 reads as true; a stored 2 gives false.
    return Recall<bool>(key, [&] { return Store().GetInt(StoredKey(key), defaultValue) == 1; });
}

std::string GameSettingsPrefs::GetString(std::string_view key, std::string_view defaultValue)
{
    return Recall<std::string>(key, [&] { return Store().GetText(StoredKey(key), defaultValue); });
}

void GameSettingsPrefs::SetInt(std::string_view key, int value)
{
    Store().SetInt(StoredKey(key), Remember(key, value));
}

void GameSettingsPrefs::SetBool(std::string_view key, bool value)
{
    Store().SetInt(StoredKey(key), Remember(key, value) ? 1 : 0);
}

void GameSettingsPrefs::SetString(std::string_view key, std::string_view value)
{
    Store().SetText(StoredKey(key), Remember(key, std::string(value)));
}

} // namespace Vornet
