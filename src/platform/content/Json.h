#pragma once

#include <nlohmann/json.hpp>

#include <memory>
#include <string_view>

/// The parsed form behind `ContentValue` and `Template`, for their source files only.
namespace Platform {

using Json = nlohmann::ordered_json;

inline const Json& JsonAt(const void* json)
{
    return *static_cast<const Json*>(json);
}

std::shared_ptr<const Json> ParseJson(std::string_view file, std::string_view text); // throws `ContentError`

} // namespace Platform
