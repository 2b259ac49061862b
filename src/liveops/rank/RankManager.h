#pragma once

#include "app/Prelude.h"
#include "framework/messages/MessageSystem.h"
#include "liveops/rank/RankModel.h"
#include "liveops/rank/RewardsData.h"
#include "platform/core/OrderedMap.h"
#include "records/IRecorderHandler.h"
#include "ui/popups/KeptEvent.h"

#include <optional>
#include <set>
#include <span>
#include <vector>

namespace Platform {
class Component;
class SceneObject;
} // namespace Platform

namespace cfg {
struct RankPhaseRewardInfo;
struct RankSystemConfig;
} // namespace cfg

namespace AppLogic {

class AircraftModel;
class SimObjectModel;

/// The leaderboard: seasons in which the player's rank points are set against robots whose scores grow with play.
class RankManager final : public IRecorderHandler {
public:
    struct RankSystemUnlockEventData { };
    struct NewRankStartEvent { };
    struct NewRankEndEvent { }; // there is no board just then
    struct RankFakerPlayerChangeEvent { };
    struct RankChangeEvent {
        int RankChangeNum = 0; // negative when the player climbs
    };
    struct PlayerScoreAddEvent {
        int OldValue = 0, NewValue = 0;
    };
    struct RankPhaseTakeRewardEvent { };
    struct RankRewardTakeEvent { };

    static constexpr int PhaseRewardHintId = 1100;
    static constexpr int DoublePointEmployeeId = 5;
    static constexpr const char* TutorialRankNumOneBtnId = "排行榜第1名";

    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;
    void Init();
    void Tick();
    void ResetOnDayPass(int days);

    // The board. Places count from 1.
    bool IsUnlock() const { return _isUnlock; }
    int PlayerIndex() const; // -1 without a board
    int GetPlayerNowRank() const { return PlayerIndex() + 1; }
    const RankModel* GetPlayerRankModel() const;
    /// All rows but the last. They are built anew at every robot step: keep copies.
    std::span<const RankModel> GetRankModelList() const;
    int GetRobortsNum() const; // of the running season
    int GetRecentRankingChanges() const { return _runningRank ? _runningRank->LastRank - _runningRank->CurRank : 0; }
    int GetYesterdayRank() const { return _runningRank ? _runningRank->YesterdayRank : 0; }
    double GetRankTimeLeft() const;
    int ShowTimeInterval() const;

    // Rank points. They fly from the button that earned them.
    int PlayerRankScore() const { return _runningRank ? _runningRank->PlayerRankScore : 0; }
    void AddPlayerRankScore(int addScore);
    void DoubleRankPoint();
    int DoublePointCanRank() const;
    void OnDevUpgrade(const Component& upgradeButton, const SimObjectModel& model);
    void OnLevelUpAircraft(const Component& button, int aircraftEquipmentType);
    void OnRankUpAircraft(const Component& button, const AircraftModel& aircraftModel);
    void OnGachaOpen(const Component& button, int drawNumber, int boxType);

    // The milestones of a season, taken one after the other
    const RankPhaseRewardInfo* GetCurrentPhaseDataInfo() const; // none once all are taken
    static const RankPhaseRewardInfo& GetBigRewardData();
    bool IsCanTaskReward() const;
    std::string GetProceeDisplayString() const;
    float GetProceePerfect() const; // above 1 when there are points to spare
    bool RankPhaseTakeReward(Ref<SceneObject> flyFrom = {}); // false: refused

    // The reward for last season's place
    static int LastRewardedPlace();
    bool CheckHaveRankReward() const;
    bool TryTriggerLastRoundRankReward(bool appendToTriggerEvent);
    void CompleteTriggeredEventLastRoundRankingReward();

    // For the leaderboard's state
    void EnterRankPage();
    void ExitRankPage();

private:
    /// What is saved of a season.
    struct RankArchive {
        std::vector<RankModel> PlayerRankList; // the robots, best first
        int PlayerRankScore = 0;
        int YesterdayRank = 0; // the final place of the season before; 0: there was none
        bool IsYesterdayTakeReward = false;
        int LastRank = 0, CurRank = 0;
    };

    struct PhaseProgress {
        int64_t Earned = 0, Needed = 0; // since the milestone before
    };

    static const RankSystemConfig& Config();
    static bool IsMeetUnlockCondition();
    void UnlockRankSystem();
    void StartNewRank();
    void EndRank();
    void BuildUpRankModels();
    void SortModelList();
    void UpdateRankChange();

    void UpdateSimData();
    void RankOfflineCalc();
    float GetRankFixCoefficient() const;
    static float CalculateTimeFixCoefficient();

    void SetPlayerRankScore(int64_t score);
    void EarnPoints(const Component& button, int points);
    PhaseProgress GetPhaseProgress() const;
    void UpdateRedPoint() const;
    void TakeLastRoundReward(int rank, int season);
    void DrawDebugPanel();

    bool _isUnlock = false;
    bool _hasRankSystemUnlock = false;
    bool _wasUnlockedAtLaunch = false;
    std::optional<RankArchive> _runningRank;
    std::set<int> _rankRewardPhase; // the ids of the milestones taken
    int _refreshDayCount = 0;

    std::vector<RankModel> _rankItemModelList; // sorted; empty between two seasons
    float _updateCounter = 0;
    int _rankTimeCount = 0, _rankUITimeCount = 0;

    int _season = 0; // counted within this run, so that an offer knows which it is for
    int _lastPaidSeason = -1;
    bool _isOfferDue = false; // again each day, since other pop-ups close an offer too
    KeptEvent<TriggeredEventLastRoundRankingReward> _triggeredEventLastRoundRankingReward;
    Subscription _ratingChange;
};

} // namespace AppLogic
