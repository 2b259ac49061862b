#pragma once

#include "app/Prelude.h"
#include "framework/assets/AssetPathRef.h"
#include "framework/config/ConfigBase.h"
#include "platform/core/OrderedMap.h"

namespace AppLogic {

/// Names and pictures of the goods that have none in a table.
struct ShopUIConfig final : GameConfig<ShopUIConfig> {
    struct AssistantInfo {
        std::string NameIdt;
        AssetPathRef ImageRef;

        template <class F> void Fields(F& f) { FIELDS(f, NameIdt, ImageRef); }
    };

    OrderedMap<int, AssistantInfo> AssistantInfoDict;
    OrderedMap<int, OrderedMap<int, AssetPathRef>> BattlePassImageDict; // by map, then by grade
    OrderedMap<int, AssetPathRef> GoodsItemPopPageMainIconDict; // by goods; the others show what they hold

    template <class F> void Fields(F& f)
    {
        FIELDS(f, AssistantInfoDict, BattlePassImageDict, GoodsItemPopPageMainIconDict);
    }
};

} // namespace AppLogic
