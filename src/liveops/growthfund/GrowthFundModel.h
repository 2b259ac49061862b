#pragma once

#include "app/Prelude.h"
#include "config/rows/GrowthFund.h"

#include <optional>
#include <vector>

namespace AppLogic {

enum class GrowthFundTargetState { Locked, WaitingClaim, Claimed };

/// A reward at a star mark. It says what the tables say; whether it can be had is the manager's to tell.
struct GrowthFundTargetModel {
    int BelongedGradeId = 0;
    const GrowthFundTarget* Info = nullptr;
    bool IsAds = false;
};

/// The free and the paid target of one star mark.
struct GrowthFundTargetGroupModel {
    int TargetSimLevelScore = 0;
    int LastTargetScore = 0; // the mark before it
    std::optional<GrowthFundTargetModel> FreeTargetModel, IAPTargetModel;
};

/// One fund, as rows of targets with rising marks.
class GrowthFundModel {
public:
    explicit GrowthFundModel(const GrowthFundInfo& info);

    const GrowthFundInfo& Info() const { return *_info; }
    const GrowthFundGradeIAP& IAPGrade() const
    {
        return dynamic_cast<const GrowthFundGradeIAP&>(*_info->IAPGradeId_Ref);
    }
    const std::vector<GrowthFundTargetGroupModel>& GetAllTargetGroupModel() const { return _groups; }

    int FocusedIndex(int rating) const; // the highest mark reached, else the first
    int64_t IAPGradeDiamondsAccumulation(int rating) const; // of the paid targets reached

private:
    const GrowthFundInfo* _info;
    std::vector<GrowthFundTargetGroupModel> _groups;
};

} // namespace AppLogic
