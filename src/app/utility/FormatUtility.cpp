#include "app/utility/FormatUtility.h"

#include "config/rows/Currency.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/Numbers.h"

#include <array>

namespace AppLogic {

std::string FormatUtility::FormatMoney(int64_t value)
{
    return GameCurrencyNum{GameCurrencyType::Cash, value}.FormatValue();
}

std::string FormatUtility::FormatDiamond(int64_t value)
{
    return GameCurrencyNum{GameCurrencyType::Diamond, value}.FormatValue();
}

std::string FormatUtility::FormatNumber(std::optional<double> number, bool useSeparator, bool showPositiveSign)
{
    if (!number)
        return {};

    const std::string picture = useSeparator ? "#,##0.0" : "0.0";
    std::string text = Platform::FormatNumber(*number, (showPositiveSign ? "+" : "") + picture + ";-" + picture);
    if (text.ends_with(".0"))
        text.resize(text.size() - 2);
    return text;
}

std::string FormatUtility::FormatTimeLocalize(double seconds, std::string_view numberFormat)
{
    struct Unit {
        const char* TextId;
        int64_t Count;
    };
    const int64_t whole = Truncate<int64_t>(seconds);
    const std::array<Unit, 4> units{{
        {"General_Time_Day", whole / 86'400},
        {"General_Time_Hour", whole / 3600 % 24},
        {"General_Time_Minute", whole / 60 % 60},
        {"General_Time_Second", whole % 60},
    }};
    const auto textOf = [&](size_t index) {
        if (index >= units.size() || units[index].Count < 1)
            return std::string();
        return UiUtility::GetText(units[index].TextId, Platform::FormatNumber(units[index].Count, numberFormat));
    };

    for (size_t index = 0; index < units.size(); ++index) {
        if (units[index].Count > 0) {
            const std::string text = textOf(index) + textOf(index + 1);
            return text.substr(0, text.find_last_not_of(' ') + 1); // a unit's text may end in the space before the next
        }
    }
    return UiUtility::GetText(units.back().TextId, "0");
}

} // namespace AppLogic
