#pragma once

#include "app/RestingRecorder.h"
#include "platform/scene/Component.h"

namespace AppLogic {

class SimObjectModel;
struct RankingRewards;

/// The leaderboard. At rest: locked.
class RankManager final : public RestingRecorder {
public:
    struct RankSystemUnlockEventData { };
    struct RankChangeEvent {
        int RankChangeNum = 0;
    };

    void Init() { }
    void Tick() { }
    void ResetOnDayPass(int /*days*/) { }
    void DoubleRankPoint() { }
    void EnterRankPage() { }
    void ExitRankPage() { }
    void OpenRankRewardResultPage(const RankingRewards&) { }
    void OnDevUpgrade(const Component& /*upgradeButton*/, const SimObjectModel& /*upgraded*/) { }
    void OnGachaOpen(const Component& /*button*/, int /*drawNumber*/, int /*boxType*/) { }
    bool TryTriggerLastRoundRankReward(bool /*appendToQueue*/) { return false; }
    void CompleteTriggeredEventLastRoundRankingReward() { }

    bool IsUnlock() const { return false; }
    int GetPlayerNowRank() const { return 0; }

private:
    void CopyRecord(const GameRecord& from, GameRecord& to) const override;
};

} // namespace AppLogic
