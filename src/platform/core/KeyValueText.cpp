/*
 * Wraps a JSON object from nlohmann behind typed reads and writes, which keeps that library out of
 * the header. `Parse` or the default constructor supplies the object, each `Read` checks the
 * stored kind before it assigns, and `ToJson` prints the members in order of insertion.
 */
#include "platform/core/KeyValueText.h"

#include "platform/core/Numbers.h"

#include <nlohmann/json.hpp>

namespace Platform {

using Json = nlohmann::ordered_json;

struct KeyValueText::Object {
    Json Values = Json::object();

    const Json& At(const char* key) const
    {
        // A missing key yields a shared null, which fails every kind check in the `Read` methods,
        // so the caller's value stays as it was.
        static const Json missing;
        const auto found = Values.find(key);
        return found == Values.end() ? missing : *found;
    }
};

KeyValueText::KeyValueText() : _object(std::make_unique<Object>())
{
}

// Defaulted here because `unique_ptr` can destroy an `Object` only where that type is complete.
KeyValueText::KeyValueText(KeyValueText&&) noexcept = default;
KeyValueText::~KeyValueText() = default;

std::optional<KeyValueText> KeyValueText::Parse(std::string_view json)
{
    // What is nested is dropped while it is read, so that no depth of foreign text can exhaust the stack.
    const auto isFlat = [](int depth, Json::parse_event_t, Json&) { return depth <= 1; };
    KeyValueText text;
    // Without exceptions, malformed text gives a discarded value; that is no object, so it ends as
    // none, just like a top-level array or number.
    text._object->Values = Json::parse(json, isFlat, /*allow_exceptions=*/false);
    return text._object->Values.is_object() ? std::optional(std::move(text)) : std::nullopt;
}

std::string KeyValueText::ToJson() const
{
    // Prints on one line. Invalid UTF-8 becomes the replacement character, where the default
    // handler would throw.
    return _object->Values.dump(-1, ' ', /*ensure_ascii=*/false, Json::error_handler_t::replace);
}

void KeyValueText::Read(const char* key, bool& value) const
{
    if (const Json& found = _object->At(key); found.is_boolean())
        value = found.get<bool>();
}

void KeyValueText::Read(const char* key, int& value) const
{
    if (const Json& found = _object->At(key); found.is_number())
        value = Truncate(found.get<double>());
}

void KeyValueText::Read(const char* key, std::int64_t& value) const
{
    const Json& found = _object->At(key);
    // Unsigned comes first because `is_number_integer` is true for it as well. Larger values are
    // capped: 18446744073709551615 reads as 9223372036854775807. Whole numbers avoid the way
    // through double, which would lose digits above 2^53.
    if (found.is_number_unsigned())
        value = std::min<std::uint64_t>(found.get<std::uint64_t>(), INT64_MAX);
    else if (found.is_number_integer())
        value = found.get<std::int64_t>();
    else if (found.is_number())
        value = Truncate<std::int64_t>(found.get<double>());
}

void KeyValueText::Read(const char* key, double& value) const
{
    if (const Json& found = _object->At(key); found.is_number())
        value = found.get<double>();
}

void KeyValueText::Read(const char* key, std::string& value) const
{
    const Json& found = _object->At(key);
    if (found.is_string())
        value = found.get<std::string>();
    else if (found.is_number())
        value = found.dump();
}

void KeyValueText::Write(const char* key, bool value)
{
    // Writing a key again replaces its value and keeps its place in the order.
    _object->Values[key] = value;
}

void KeyValueText::Write(const char* key, int value)
{
    _object->Values[key] = value;
}

void KeyValueText::Write(const char* key, std::int64_t value)
{
    _object->Values[key] = value;
}

void KeyValueText::Write(const char* key, double value)
{
    _object->Values[key] = value;
}

void KeyValueText::Write(const char* key, const std::string& value)
{
    _object->Values[key] = value;
}

} // namespace Platform
