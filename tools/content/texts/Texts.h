#pragma once

#include <string_view>

namespace Content {

class ContentBuild;

/// Joins content/texts/ROOM/LANGUAGE.json into `LocalizationStringConfig`. Refuses a text that a language lacks, has
/// twice, or has with other placeholders.
void BuildTexts(ContentBuild& build);

/// The offered languages have texts, and every localized label names a font type, a style and a text that exist.
void CheckTexts(ContentBuild& build);

// For other checks, once `BuildTexts` has run
bool HasText(std::string_view id);
void RequireText(ContentBuild& build, std::string_view where, std::string_view id);

} // namespace Content
