#pragma once

#include "platform/core/Text.h"

#include <string>
#include <string_view>

namespace Platform {
class UiRect;
}

namespace Vornet {

/// Turns text ids into texts of the current language. An id that the table lacks shows as itself.
class UiUtility {
public:
    using Argument = Platform::FillArgument; // a text or a number

    static std::string GetText(std::string_view id);

    /// An empty text gives the id, and `isTranslated` false.
    static std::string GetText(std::string_view id, bool& isTranslated);

    /// A text that lacks the placeholder of one of the arguments comes back as it stands.
    static std::string GetText(std::string_view id, const Argument& format1);
    static std::string GetText(std::string_view id, const Argument& format1, const Argument& format2);
    static std::string GetText(
        std::string_view id, const Argument& format1, const Argument& format2, const Argument& format3);

    /// An enumeration gives its members display names by a function `DisplayNameOf(E)` beside it, empty for none.
    template <Platform::NamedEnum E> static std::string GetEnumDisplayName(E value)
    {
        if constexpr (requires { DisplayNameOf(value); }) {
            if (const std::string_view name = DisplayNameOf(value); !name.empty())
                return std::string(name);
        }
        return Platform::ToString(value);
    }

    /// Hangs the rect below the parent and lets it fill it.
    static void SetAndStretchToParentSize(Platform::UiRect& rect, Platform::UiRect& parent);
};

} // namespace Vornet
