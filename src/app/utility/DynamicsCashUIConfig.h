#pragma once

#include "app/Prelude.h"
#include "app/utility/GameCurrencyUIConfig.h"
#include "framework/config/ConfigBase.h"

namespace AppLogic {

/// How a reward of so many minutes of income is shown.
struct DynamicsCashUIConfig final : GameConfig<DynamicsCashUIConfig> {
    GameCurrencySpriteData SpriteData;
    std::string IDTMin; // the text id of the word for minutes

    template <class F> void Fields(F& f) { FIELDS(f, SpriteData, IDTMin); }
};

} // namespace AppLogic
