#include "platform/ui/Layout.h"

#include "platform/content/ContentValue.h"

namespace Platform {

void Insets::Read(const ContentValue& value)
{
    const size_t count = value.IsNumber() ? 1 : value.ItemCount();
    if (count != 2 && count != 4 && !value.IsNumber())
        value.Refuse("needs one number, or a list of two or four");
    const auto side = [&](size_t index) {
        return static_cast<float>(value.IsNumber() ? value.AsNumber() : value[index % count].AsNumber());
    };
    *this = {side(0), side(1), side(2), side(3)};
}

} // namespace Platform
