#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

NAMED_ENUM(NumberRollerFormat, int, Cash, Diamond, NoFormat);

/// Shows a whole number, and can count from the former one to the new.
class NumberRoller final : public Component {
public:
    using Format = NumberRollerFormat;

    Format format = Format::Cash;
    Link<Label> valueText;

    template <class F> void Fields(F& f) { FIELDS(f, format, valueText); }

    void SetTargetValue(int64_t value, bool showEffect);
    void UpdateText(int64_t value);

private:
    int64_t _currValue = -1;
};

} // namespace AppLogic
