/*
 * Describes funds that pay out currency as the global rating rises. A fund lists its grades by id,
 * and each grade carries its own targets, so a reward is reached from fund to grade to target.
 * Fields hands the members to a visitor, and an id that names another row travels together with
 * its _Ref pointer.
 */
#pragma once

#include "config/ConfigBean.h"
#include "config/rows/Currency.h"

#include <vector>

namespace cfg {

struct GoodsItemInfo;

/// A reward that opens at a global rating.
struct GrowthFundTarget {
    int Id = 0; // unique within its grade
    int TargetGlobalRating = 0;
    GameCurrencyNum GameCurrencyReward;

    template <class F> void Fields(F& f) { FIELDS(f, Id, TargetGlobalRating, GameCurrencyReward); }
};

struct GrowthFundTargetFree : GrowthFundTarget {
    static constexpr int TypeId = -353569551;

    bool IsAds = false; // claiming it plays a video first

    // Hides the inherited Fields, so it has to call that one first; without the call the visitor
    // would see IsAds but not the id, rating or reward.
    template <class F> void Fields(F& f)
    {
        GrowthFundTarget::Fields(f);
        FIELDS(f, IsAds);
    }
};

// Adds no members, so the inherited Fields serves it unchanged.
struct GrowthFundTargetIAP : GrowthFundTarget {
    static constexpr int TypeId = 681332531;
};

/// A track of targets, free or bought.
struct GrowthFundGrade : ConfigBean {
    using Members = Family<struct GrowthFundGradeFree, struct GrowthFundGradeIAP>;

    int Id = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Id); }
};

struct GrowthFundGradeFree : MemberOf<GrowthFundGrade, -23469297> {
    std::vector<GrowthFundTargetFree> TargetList;

    template <class F> void Fields(F& f)
    {
        GrowthFundGrade::Fields(f);
        FIELDS(f, TargetList);
    }
};

struct GrowthFundGradeIAP : MemberOf<GrowthFundGrade, -693492395> {
    int GoodsItemId = 0;
    // A pointer is all that is kept, so the forward declaration of GoodsItemInfo is enough here.
    const GoodsItemInfo* GoodsItemId_Ref = nullptr;
    std::vector<GrowthFundTargetIAP> TargetList;

    template <class F> void Fields(F& f)
    {
        GrowthFundGrade::Fields(f);
        f("GoodsItemId", GoodsItemId, GoodsItemId_Ref);
        FIELDS(f, TargetList);
    }
};

struct GrowthFundInfo {
    static constexpr int TypeId = 335682818;

    int Id = 0;
    int DisplayEquivalentDiamonds = 0;
    std::vector<int> GradeList;
    // Points to the base type, which has only Id; TargetList is declared separately in the free
    // and bought grades, so reading it needs the concrete type.
    std::vector<const GrowthFundGrade*> GradeList_Ref;
    int IAPGradeId = 0;
    const GrowthFundGrade* IAPGradeId_Ref = nullptr;
    int UIPriority = 0; // lowest first

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Id, DisplayEquivalentDiamonds);
        f("GradeList", GradeList, GradeList_Ref);
        f("IAPGradeId", IAPGradeId, IAPGradeId_Ref);
        FIELDS(f, UIPriority);
    }
};

struct GrowthFundSystemConfig {
    static constexpr int TypeId = -713726299;

    int UnlockGlobalLevel = 0;

    template <class F> void Fields(F& f) { FIELDS(f, UnlockGlobalLevel); }
};

} // namespace cfg
