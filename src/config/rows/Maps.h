#pragma once

#include "platform/core/Fields.h"

#include <string>
#include <vector>

namespace cfg {

struct CrowdActorInfo;

/// One airport map.
struct SimLevelInfo {
    static constexpr int TypeId = 511645251;

    int Id = 0;
    std::string NameIdt;
    std::string DescIdt;
    std::vector<int> ContainedCrowdActors;
    std::vector<const CrowdActorInfo*> ContainedCrowdActors_Ref;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Id, NameIdt, DescIdt);
        f("ContainedCrowdActors", ContainedCrowdActors, ContainedCrowdActors_Ref);
    }
};

/// One tier of the extra-cash reward: K1 × D × D^K2 for a day income D.
struct ExCashDataInLevel {
    static constexpr int TypeId = 1102853607;

    int IncomeThreshold = 0;
    float K1 = 0;
    float K2 = 0;

    template <class F> void Fields(F& f) { FIELDS(f, IncomeThreshold, K1, K2); }
};

struct ExCashData {
    static constexpr int TypeId = -1429840808;

    int SimLevelId = 0;
    std::vector<ExCashDataInLevel> DatasInSimLevel; // by rising threshold; the first is the default

    template <class F> void Fields(F& f) { FIELDS(f, SimLevelId, DatasInSimLevel); }
};

} // namespace cfg
