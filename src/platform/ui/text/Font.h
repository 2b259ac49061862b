#pragma once

#include "platform/content/Asset.h"
#include "platform/core/Fields.h"

#include <string>
#include <vector>

namespace Platform {

class Typeface;

/// A list of typefaces in two weights. Each character comes from the first that has it.
class Font final : public Asset {
public:
    struct Family {
        std::string Regular; // names of built-in typefaces
        std::string Bold; // empty: the regular one, thickened
        float Thickening = 0; // like `TextStyle::FaceDilate`

        Typeface* Opened[2] = {};

        template <class F> void Fields(F& f) { FIELDS(f, Regular, Bold, Thickening); }
    };

    struct Choice {
        Typeface* Face;
        float Thickening;
    };

    static constexpr std::string_view MainAddress = "fonts/main";

    /// The font of labels that name none.
    static const Font& Main();

    /// A later typeface is only opened when a character needs it. What none has comes from the first, as a box.
    Choice Choose(char32_t character, bool isBold) const;

    const std::vector<Family>& Families() const { return _families; }

    template <class F> void Fields(F& f) { f("Families", _families); }

private:
    mutable std::vector<Family> _families;
};

} // namespace Platform
