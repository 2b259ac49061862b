#pragma once

#include "app/Prelude.h"
#include "config/rows/Chapters.h"
#include "framework/messages/Subscriptions.h"
#include "records/IRecorderHandler.h"

#include <set>
#include <vector>

namespace Platform {
class SceneObject;
}

namespace AppLogic {

/// One entry of the list of airports. The last has no row, and stands for those to come.
struct GameLevelModel {
    const GameLevelMapData* Info = nullptr;

    int Id() const { return Info ? Info->Id : -1; }
};

/// The list of airports: what unlocks each, and what finishing its chapters pays.
class GameLevelManager final : public IRecorderHandler {
public:
    void Init();

    const std::vector<GameLevelModel>& Models() const { return _models; }
    bool IsUnlocked(int mapId) const { return _unlockMapIds.contains(mapId); }
    bool CanGoTo(int mapId) const;
    void GoTo(int mapId) const;
    void MarkViewed();
    /// The first other map that has chapters left, if any.
    const GameLevelMapData* NextUnfinishedMap() const;

    bool IsRewardClaimed(int mapId) const { return _finishedMapTaskIds.contains(mapId); }
    bool CanClaimReward(const GameLevelMapData& map) const;
    bool ClaimReward(const GameLevelMapData& map, SceneObject* flyFrom = nullptr);
    void UpdateHint() const; // also when a chapter is finished

    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;

private:
    void TryUnlockMaps();

    std::vector<GameLevelModel> _models;
    std::set<int> _unlockMapIds, _finishedMapTaskIds;
    bool _hasNewMap = false;
    Subscriptions _subscriptions;
};

} // namespace AppLogic
