#pragma once

#include <cstdint>
#include <string_view>

namespace AppLogic {

/// True when the player can pay; otherwise opens the quick diamond page for the difference.
bool HasDiamondsOrOffersMore(int64_t amount);

/// Takes the diamonds and, with a source, reports them to analytics.
void PayDiamonds(int64_t amount, std::string_view analyticsSource);

} // namespace AppLogic
