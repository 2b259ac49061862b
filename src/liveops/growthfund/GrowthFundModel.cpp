#include "liveops/growthfund/GrowthFundModel.h"

namespace AppLogic {

GrowthFundModel::GrowthFundModel(const GrowthFundInfo& info) : _info(&info)
{
    std::map<int, GrowthFundTargetGroupModel> byMark;
    for (const GrowthFundGrade* grade : info.GradeList_Ref) {
        if (const auto* free = dynamic_cast<const GrowthFundGradeFree*>(grade)) {
            for (const GrowthFundTargetFree& target : free->TargetList)
                byMark[target.TargetGlobalRating].FreeTargetModel = {grade->Id, &target, target.IsAds};
        } else {
            for (const GrowthFundTargetIAP& target : dynamic_cast<const GrowthFundGradeIAP&>(*grade).TargetList)
                byMark[target.TargetGlobalRating].IAPTargetModel = {grade->Id, &target};
        }
    }
    for (auto& [mark, group] : byMark) {
        group.TargetSimLevelScore = mark;
        group.LastTargetScore = _groups.empty() ? 0 : _groups.back().TargetSimLevelScore;
        _groups.push_back(group);
    }
}

int GrowthFundModel::FocusedIndex(int rating) const
{
    const auto ahead = std::ranges::upper_bound(_groups, rating, {}, &GrowthFundTargetGroupModel::TargetSimLevelScore);
    return std::max(0, static_cast<int>(ahead - _groups.begin()) - 1);
}

int64_t GrowthFundModel::IAPGradeDiamondsAccumulation(int rating) const
{
    int64_t sum = 0;
    for (const GrowthFundTargetIAP& target : IAPGrade().TargetList)
        sum += rating >= target.TargetGlobalRating ? target.GameCurrencyReward.Num : 0;
    return sum;
}

} // namespace AppLogic
