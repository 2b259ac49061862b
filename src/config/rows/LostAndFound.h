/*
 * Two independent rows, one for a person and one for an object, with asset paths kept as plain
 * strings; neither refers to the other, so nothing here pairs a person with an item.
 */
#pragma once

#include "platform/core/Fields.h"

#include <string>

namespace cfg {

/// Somebody who has lost something.
struct LostFoundNpcData {
    static constexpr int TypeId = 1432584341;

    int Id = 0;
    std::string CharacterImagePath;
    std::string PrefabPath;

    template <class F> void Fields(F& f) { FIELDS(f, Id, CharacterImagePath, PrefabPath); }
};

struct LostFoundLostItemData {
    static constexpr int TypeId = -1207301001;

    int Id = 0;
    std::string NameIDT;
    std::string IconPath;
    std::string PrefabPath;

    template <class F> void Fields(F& f) { FIELDS(f, Id, NameIDT, IconPath, PrefabPath); }
};

} // namespace cfg
