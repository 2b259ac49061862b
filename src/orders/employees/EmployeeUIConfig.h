/*
 * Maps a buff type to its role icon; EmployeeCard looks it up by the buff of the manager on show.
 */
#pragma once

#include "app/Prelude.h"
#include "config/enums/EmployeeBuffType.h"
#include "framework/config/ConfigBase.h"
#include "platform/core/OrderedMap.h"
#include "platform/ui/pictures/Sprite.h"

namespace AppLogic {

struct EmployeeUIConfig final : GameConfig<EmployeeUIConfig> {
    OrderedMap<EmployeeBuffType, AssetLink<Sprite>> RoleIconDict;

    template <class F> void Fields(F& f) { FIELDS(f, RoleIconDict); }
};

} // namespace AppLogic
