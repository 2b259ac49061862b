#pragma once

#include "app/Prelude.h"
#include "framework/messages/Subscriptions.h"
#include "liveops/growthfund/GrowthFundModel.h"
#include "platform/scene/SceneObject.h"
#include "records/IRecorderHandler.h"

#include <map>
#include <set>
#include <vector>

namespace AppLogic {

struct GrowthFundSystemUnlockEvent { };
struct GrowthFundChangeEvent { }; // a target was paid, or a grade bought

/// The growth fund: rewards at star marks, paid once on each map. A bought grade holds on all maps.
class GrowthFundManager final : public IRecorderHandler {
public:
    static constexpr int HintId = 900;

    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;
    void Init();
    void EnterSimLevel() const { UpdateRedDotHint(); }
    void MarkGrowthFundSystemEnter();

    bool IsSystemUnlock() const;
    int SystemUnlockGlobalLevel() const;
    const std::vector<GrowthFundModel>& Funds() const { return _funds; } // in the order of their tabs

    bool IsGradePurchased(int gradeId) const { return _purchasedGradeIdSet.contains(gradeId); }
    bool IsGradeValid(int gradeId) const; // free or bought
    /// A reached target of a paid grade is `WaitingClaim` before the purchase too.
    GrowthFundTargetState GetTargetState(const GrowthFundTargetModel& target) const;
    bool HasTargetToClaim(const GrowthFundTargetGroupModel& group) const;
    bool HasTargetToClaim(const GrowthFundModel& fund) const;

    /// True when it was paid, or its video has started.
    bool TryClaimTargetReward(const GrowthFundTargetModel& target, Ref<SceneObject> flyFrom = {});
    void StartPurchaseGrowthFundIAPGrade(const GrowthFundModel& fund);
    void UnlockIAPGrade(int gradeId);

private:
    bool CanClaim(const GrowthFundTargetModel& target) const;
    void ApplyTargetReward(int mapId, const GrowthFundTargetModel& target, Ref<SceneObject> flyFrom);
    void UpdateRedDotHint() const;

    std::vector<GrowthFundModel> _funds;
    std::map<int, std::map<int, std::set<int>>> _paidTargetIds; // by map and grade
    std::set<int> _purchasedGradeIdSet;
    bool _hasAnnouncedUnlock = false;
    bool _hasPageBeenSeen = false; // since the start
    Subscriptions _subscriptions;
};

} // namespace AppLogic
