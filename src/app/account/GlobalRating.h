#pragma once

#include "app/Prelude.h"

#include <string>

namespace AppLogic {

/// Announces a new global rating; features check their unlocks on it.
struct GlobalRatingChangeEvent { };

/// A contributor to the global rating.
class IGlobalRatingProvider {
public:
    virtual ~IGlobalRatingProvider() = default;

    virtual int GetRating() const = 0;
    virtual std::string GetProviderName() const = 0;
    virtual void OnGMConsoleDraw() = 0; // its own lines on the developer panel
};

} // namespace AppLogic
