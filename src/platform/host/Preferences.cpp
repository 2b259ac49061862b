/*
 * Keeps settings in a map and writes them to one JSON file through a worker job. Changes only set
 * `_hasChanged`; `WriteWhenDue` turns it into a job, with at most one under way. Reading happens
 * once, in the constructor, and doesn't mark anything as changed.
 */
#include "platform/host/Preferences.h"

#include "platform/core/Log.h"
#include "platform/core/Numbers.h"

#include <nlohmann/json.hpp>

namespace Platform {

constexpr std::string_view PreferencesFile = "Preferences.json";

Preferences::Preferences(std::string folder, Workers& workers) : _files(std::move(folder)), _workers(workers)
{
    Guarded("reading the preferences", [&] { ReadFile(); });
}

template <class T> const T* Preferences::Find(std::string_view key) const
{
    const auto found = _values.find(key);
    return found == _values.end() ? nullptr : std::get_if<T>(&found->second);
}

int Preferences::GetInt(std::string_view key, int fallback) const
{
    const int* value = Find<int>(key);
    return value ? *value : fallback;
}

std::string Preferences::GetText(std::string_view key, std::string_view fallback) const
{
    const std::string* value = Find<std::string>(key);
    return value ? *value : std::string(fallback);
}

std::vector<std::string> Preferences::Keys() const
{
    std::vector<std::string> keys;
    for (const auto& [key, value] : _values)
        keys.push_back(key);
    return keys;
}

void Preferences::Set(std::string_view key, Value value)
{
    // Setting an equal value leaves the flag alone, so code that sets the same value every frame
    // causes no writes.
    if (const auto found = _values.find(key); found != _values.end() && found->second == value)
        return;
    _values[std::string(key)] = std::move(value);
    _hasChanged = true;
}

void Preferences::Remove(std::string_view key)
{
    if (_values.erase(std::string(key)) > 0)
        _hasChanged = true;
}

void Preferences::WriteWhenDue()
{
    // While a write is still running the flag stays set, so the change goes out with a later call.
    if (!_hasChanged || !_write.IsDone())
        return;
    _hasChanged = false;

    auto object = nlohmann::json::object();
    for (const auto& [key, value] : _values)
        std::visit([&](const auto& held) { object[key] = held; }, value);
    // The job gets its own copy of the values and of `_files`, so the map can change while it
    // runs.
    _write = _workers.Run([files = _files, object = std::move(object)]() mutable {
        // Broken UTF-8 is replaced; a strict dump would throw, and `WriteNow` would rethrow that
        // from `Wait`.
        const std::string text = object.dump(2, ' ', /*ensure_ascii=*/false, nlohmann::json::error_handler_t::replace);
        Guarded("writing the preferences", [&] { files.Replace(PreferencesFile, AsBytes(text)); });
    });
}

void Preferences::WriteNow()
{
    // A running write would make `WriteWhenDue` return without starting another, so it is waited
    // for first; the second wait is for the write started here.
    _write.Wait();
    WriteWhenDue();
    _write.Wait();
}

void Preferences::ReadFile()
{
    const auto bytes = _files.Read(PreferencesFile);
    if (!bytes)
        return;

    const auto object = nlohmann::json::parse(AsText(*bytes), nullptr, /*allow_exceptions=*/false);
    if (!object.is_object())
        return Log::Warning("The preferences can't be read; the defaults hold");
    // Values that are neither number nor text are skipped, so they are missing from the file after
    // the next write.
    for (const auto& [key, value] : object.items()) {
        if (value.is_number())
            _values[key] = Truncate(value.get<double>());
        else if (value.is_string())
            _values[key] = value.get<std::string>();
    }
}

} // namespace Platform
