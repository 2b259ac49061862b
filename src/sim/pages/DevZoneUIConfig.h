#pragma once

#include "config/enums/ZoneEnums.h"
#include "framework/assets/AssetPathRef.h"
#include "framework/config/ConfigBase.h"
#include "platform/core/OrderedMap.h"
#include "sim/zones/DevZoneBubble.h"

namespace AppLogic {

/// The names and icons of a zone's figures, and where its bubbles stand.
struct DevZoneUIConfig final : GameConfig<DevZoneUIConfig> {
    struct PropertyUI {
        std::string nameIdt;
        AssetPathRef icon;

        template <class F> void Fields(F& f) { FIELDS(f, nameIdt, icon); }
    };

    OrderedMap<DevZoneUiPropertyType, PropertyUI> DevZonePagePropertyUI;
    DevZoneBubbleOffset DevZoneUpgradeTimeProgressDefaultOffset;
    OrderedMap<int, DevZoneBubbleOffset> DevZoneUpgradeTimeProgressOffsetMap; // by zone id

    const DevZoneBubbleOffset& BubbleOffsetOf(int devZoneId) const
    {
        const DevZoneBubbleOffset* own = DevZoneUpgradeTimeProgressOffsetMap.Find(devZoneId);
        return own ? *own : DevZoneUpgradeTimeProgressDefaultOffset;
    }

    template <class F> void Fields(F& f)
    {
        FIELDS(f, DevZonePagePropertyUI, DevZoneUpgradeTimeProgressDefaultOffset, DevZoneUpgradeTimeProgressOffsetMap);
    }
};

} // namespace AppLogic
