#pragma once

#include "framework/messages/Subscriptions.h"
#include "liveops/battlepass/BattlePassModel.h"
#include "platform/core/Ref.h"
#include "records/IRecorderHandler.h"

#include <functional>
#include <map>
#include <string>

namespace Platform {
class SceneObject;
}

namespace AppLogic {

class AircraftAction;
class BattlePassStar;
class DevZone;
class InteractionPointOwner;

/// The season pass of each map: its phases, the stars that raise its level, and its three tracks of rewards.
/// Only the running map's pass follows the clock; the others catch up when their map is entered.
class BattlePassManager final : public IRecorderHandler {
public:
    void Init();
    void Tick(float frameTime);
    void OnEnterSimLevel(int levelId, int levelScore);

    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;

    const std::map<int, BattlePassModel>& BattlePassDict() const { return _battlePassDict; } // by map
    BattlePassModel* CurrBattlePass() const { return _currBattlePass; }
    BattlePassState GetCurrBattlePassState() const;
    bool IsUnlock() const { return _currBattlePass && _currBattlePass->IsOpen(); }
    int GetCurrBattlePassLevel() const { return _currBattlePass ? _currBattlePass->Level : 0; }

    // Stars
    void TrySpawnStar(const InteractionPointOwner& zoneOrFacility);
    void TrySpawnStar(const AircraftAction& flight);
    void TutorialTrySpawnStar(int devZoneId);
    std::vector<Ref<BattlePassStar>>& GetBattlePassStars(int devZoneId) { return _battlePassStars[devZoneId]; }
    void OnStarClicked(BattlePassStar& star);
    void DespawnAllStar();
    /// While the boost runs, more stars drop, and they are picked up without a tap.
    void GetAdBuff() { _hasAdBuff = true; }
    void LoseAdBuff() { _hasAdBuff = false; }

    // Bought tracks. The grants act on the pass of that map, whichever is running.
    void UnlockCurrBattlePassPremium(int simLevelId);
    void UnlockCurrBattlePassLuxury(int simLevelId);
    void StartPurchaseBattlePass(BattlePassRewardType track, std::function<void()> onPurchaseSuccess = {}) const;
    std::string GetCurrentSimLevelBattlePassIAPPriceStr(BattlePassRewardType track) const;

    // All that follows needs a current pass.
    double GetCurrStateRemainingTime() const; // -1 in a state without an end
    void FastForwardCurrBattlePassTimer(int seconds) { _currBattlePass->ActivationTimestamp -= seconds; }

    void CurrBattlePassGetExp(int expNum);
    bool TryCurrBattlePassLevelUp(int levelAdd) { return TryBattlePassLevelUp(*_currBattlePass, levelAdd); }
    bool TryLevelUpCurrBattlePassUseDiamond(); // offers diamonds when they are short

    bool TryClaimCurrBattlePassReward(BattlePassRewardType track, int level, Ref<SceneObject> flyFrom = {});
    int GetCurrBattlePassRewardCount() const;
    int GetCurrBattlePassClaimedRewardCount() const { return _currBattlePass->CountReachedRewards(true); }
    int GetCurrBattlePassClaimableRewardCount() const { return _currBattlePass->CountReachedRewards(false); }
    bool HasRewardsToClaimForCurrentBattlePass() const { return GetCurrBattlePassClaimableRewardCount() > 0; }
    Rewards GetCurrBattlePassRewardsData(BattlePassRewardType track) const; // each currency summed up, then the items

private:
    BattlePassModel* FindBattlePass(int levelId);
    void UnlockByCondition();
    void UpdatePhaseByTime();
    void SwitchState(BattlePassState state);
    void DrawDebugPanel();

    std::optional<float> DropRateOf(int devZoneId) const; // none while no stars drop there
    BattlePassStar& OpenStar(const DevZone& zone);
    void TickAutoCollect(float frameTime);
    static bool TryBattlePassLevelUp(BattlePassModel& battlePass, int levelAdded);

    BattlePassSystemRecord _loaded; // what has no model is written back as it came
    std::map<int, BattlePassModel> _battlePassDict;
    BattlePassModel* _currBattlePass = nullptr;
    Subscriptions _subscriptions;

    std::map<int, std::vector<Ref<BattlePassStar>>> _battlePassStars; // by zone
    bool _hasAdBuff = false;
    float _autoCollectTimer = 0;
};

} // namespace AppLogic
