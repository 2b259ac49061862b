#pragma once

#include "liveops/boosts/GameAdditionalFeatureControllerBase.h"

#include <cstdint>

namespace AppLogic {

/// Cash put aside after a video, which comes back multiplied at nine next morning. It stays on offer meanwhile.
class AdditionalFeatureControllerInvest final : public GameAdditionalFeatureControllerBase {
public:
    enum class InvestState { NotStarted, Investing, UnClaimInvestReward };

    AdditionalFeatureControllerInvest() : GameAdditionalFeatureControllerBase(GameAdditionalFeatureId::Invest) { }
    void Init();

    /// 09:00 of the next day on the device's calendar.
    static double GetNextDay9AmTimestamp(double timeStamp);

    bool IsFeatureUnlock() const override;
    double CDSecondsLeft() const override;
    InvestState CurrInvestState() const;
    float CurrInvestProcess() const; // 0 to 1
    double SecondsToReward() const; // until one is started: of one that is started now

    int64_t InvestmentBase() const; // as it counts on this map. Until one is started: the price
    int64_t InvestmentReward() const;
    int64_t CurrentInvestReward() const;
    bool PaysMoreElsewhere() const; // once one is started
    bool CanPay() const;

    void PostponeFeature() override;
    void ClaimInvestReward();

private:
    bool Take() override; // answers false in any case: the investment starts with the video's end
    void OnAdWatched(int64_t price);
    void OnLockedStateEnter() override { OnCoolingDownStateEnter(); }

    double _claimInvestRewardTimestamp = 0;
    int _currentUsedCD = 0;
};

} // namespace AppLogic
