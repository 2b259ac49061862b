#include "ui/widgets/NumberRoller.h"

#include "app/utility/FormatUtility.h"
#include "platform/core/Numbers.h"
#include "platform/motion/Tween.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

void NumberRoller::SetTargetValue(int64_t value, bool showEffect)
{
    const int64_t start = std::exchange(_currValue, value);
    if (!showEffect)
        return UpdateText(value);

    // A count that is under way goes on; the younger one writes later in each frame, and so is the one that shows.
    const auto delta = static_cast<float>(static_cast<double>(value) - static_cast<double>(start));
    Vary(0, 1, {.Seconds = 1, .Easing = Ease::OutCubic}, [this, start, delta](float progress) {
        // Single precision can miss a large target, and a jump may have set another meanwhile.
        const auto counted = static_cast<double>(start) + static_cast<double>(Truncate<int64_t>(delta * progress));
        UpdateText(progress < 1 ? Truncate<int64_t>(counted) : _currValue);
    }).For(*this);
}

void NumberRoller::UpdateText(int64_t value)
{
    switch (format) {
    case Format::Cash:
        return valueText->SetText(FormatUtility::FormatMoney(value));
    case Format::Diamond:
        return valueText->SetText(FormatUtility::FormatDiamond(value));
    case Format::NoFormat:
        return valueText->SetText(std::to_string(value));
    }
}

} // namespace AppLogic
