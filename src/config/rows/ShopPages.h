#pragma once

#include "config/ConfigBean.h"
#include "platform/core/Fields.h"

#include <optional>
#include <string>
#include <vector>

namespace cfg {

struct GoodsItemInfo;

/// How one goods item is shown in the shop.
struct GoodsUIContainerInfo {
    static constexpr int TypeId = 898538381;

    int Id = 0;
    const GoodsItemInfo* Id_Ref = nullptr;
    std::optional<float> DisplayDiscount; // a fraction: 0.8 stands for 80 %
    std::optional<int> DisplayDiamondBonus; // percent
    std::string PrefabPath;

    template <class F> void Fields(F& f)
    {
        f("Id", Id, Id_Ref);
        FIELDS(f, DisplayDiscount, DisplayDiamondBonus, PrefabPath);
    }
};

/// The layout of a category, with the ids of its containers.
struct ShopCategoryAssembleTemplate : ConfigBean {
    using Members = Family<struct CategoryAssembleTemplate_Diamond, struct CategoryAssembleTemplate_Cash,
        struct CategoryAssembleTemplate_List>;
};

struct CategoryAssembleTemplate_Diamond : MemberOf<ShopCategoryAssembleTemplate, -1976548729> {
    std::vector<int> HeadAreaUIContainerList;
    std::vector<int> DiamondAreaUIContainerList;

    template <class F> void Fields(F& f) { FIELDS(f, HeadAreaUIContainerList, DiamondAreaUIContainerList); }
};

struct CategoryAssembleTemplate_Cash : MemberOf<ShopCategoryAssembleTemplate, -303292704> {
    std::vector<int> CashAreaUIContainerList;

    template <class F> void Fields(F& f) { FIELDS(f, CashAreaUIContainerList); }
};

struct CategoryAssembleTemplate_List : MemberOf<ShopCategoryAssembleTemplate, -303016885> {
    std::vector<int> GoodsUIContainerList;

    template <class F> void Fields(F& f) { FIELDS(f, GoodsUIContainerList); }
};

struct ShopPageCategoryInfo {
    static constexpr int TypeId = -1462744807;

    int Id = 0;
    std::string CategoryNameIdt;
    int Priority = 0; // highest first
    OneOf<ShopCategoryAssembleTemplate> AssembleTemplate;

    template <class F> void Fields(F& f) { FIELDS(f, Id, CategoryNameIdt, Priority, AssembleTemplate); }
};

struct ShopPageTabInfo {
    static constexpr int TypeId = 929589110;

    int Id = 0;
    int ToCategoryID = 0;
    const ShopPageCategoryInfo* ToCategoryID_Ref = nullptr;
    std::string IconPath;
    std::string IconHighLightPath;
    int Priority = 0; // highest first

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Id);
        f("ToCategoryID", ToCategoryID, ToCategoryID_Ref);
        FIELDS(f, IconPath, IconHighLightPath, Priority);
    }
};

} // namespace cfg
