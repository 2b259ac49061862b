#pragma once

#include "config/enums/EmployeeBuffType.h"
#include "platform/core/Fields.h"

#include <string>

namespace cfg {

struct GoodsItemInfo;

/// A manager for hire, who shares an id with the buff that hiring grants.
struct EmployeeActorInfo {
    static constexpr int TypeId = 142435117;

    int Id = 0;
    std::string NameIDT;
    int Priority = 0; // the highest is introduced first
    int GoodsItemId = 0;
    const GoodsItemInfo* GoodsItemId_Ref = nullptr;
    std::string JobTitleIDT;
    std::string JobDescIDT;
    std::string ProfileImagePath;
    std::string ActorPrefabPath;
    std::string SmallImagePath;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Id, NameIDT, Priority);
        f("GoodsItemId", GoodsItemId, GoodsItemId_Ref);
        FIELDS(f, JobTitleIDT, JobDescIDT, ProfileImagePath, ActorPrefabPath, SmallImagePath);
    }
};

struct EmployeeActorConfig {
    static constexpr int TypeId = -729424383;

    int UnlockLevel = 0; // a global rating
    int NewActorAppearCD = 0; // seconds until the next one is introduced

    template <class F> void Fields(F& f) { FIELDS(f, UnlockLevel, NewActorAppearCD); }
};

struct EmployeeBuffInfo {
    static constexpr int TypeId = 547938167;

    int Id = 0;
    std::string Desc;
    EmployeeBuffType BuffType{};
    float BuffValue = 0; // in the unit of its type

    template <class F> void Fields(F& f) { FIELDS(f, Id, Desc, BuffType, BuffValue); }
};

} // namespace cfg
