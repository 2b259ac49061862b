#pragma once

#include "platform/core/Fields.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace Platform {

/// A flat JSON object, as the phone and the game exchange them. Values are truth values, numbers and texts.
class KeyValueText {
public:
    KeyValueText();
    KeyValueText(KeyValueText&&) noexcept;
    ~KeyValueText();

    /// None unless the text is a JSON object.
    static std::optional<KeyValueText> Parse(std::string_view json);
    std::string ToJson() const;

    /// Leaves `value` as it is when the key is missing or holds another kind. A number is also read as a text.
    void Read(const char* key, bool& value) const;
    void Read(const char* key, int& value) const;
    void Read(const char* key, std::int64_t& value) const;
    void Read(const char* key, double& value) const;
    void Read(const char* key, std::string& value) const;

    void Write(const char* key, bool value);
    void Write(const char* key, int value);
    void Write(const char* key, std::int64_t value);
    void Write(const char* key, double value);
    void Write(const char* key, const std::string& value);
    void Write(const char* key, const char* value) { Write(key, std::string(value)); }

private:
    struct Object;
    std::unique_ptr<Object> _object;
};

/// Unknown keys are ignored and missing ones keep their defaults. None unless the text is a JSON object.
template <HasFields T> std::optional<T> FromJsonText(std::string_view json)
{
    const auto text = KeyValueText::Parse(json);
    if (!text)
        return std::nullopt;

    T record;
    auto read = [&](const char* key, auto& value) { text->Read(key, value); };
    record.Fields(read);
    return record;
}

} // namespace Platform
