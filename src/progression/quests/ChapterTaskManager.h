#pragma once

#include "framework/messages/Subscriptions.h"
#include "progression/quests/ChapterModel.h"
#include "records/IRecorderHandler.h"

#include <map>
#include <optional>

namespace Platform {
class SceneObject;
}

namespace AppLogic {

/// The quest line of each map: chapters of a few tasks, played one after the other.
class ChapterTaskManager final : public IRecorderHandler {
public:
    /// Also sent when a task changes its phase, or another chapter becomes the current one.
    struct ChapterTaskProgressUpdateEvent { };

    static constexpr int TipHandHintId = 600;

    void Init();
    void Tick();
    void OnEnterLevel();
    void SetTipHandState() const;

    /// The running map's first chapter whose reward isn't claimed. None when all are, and between two maps.
    const ChapterModel* CurrChapterModel() const { return Current(); }
    const ChapterTaskModelBase* GetChapterTaskInDevZone(int devZoneId) const;
    int FinishedChapterCount(int mapId) const;

    // False when there is nothing to claim. The reward flies from `flyFrom`, if given.
    bool ClaimTask(int taskId, SceneObject* flyFrom = nullptr);
    bool ClaimChapter(SceneObject* flyFrom = nullptr);

    /// Now and then a video brings `SimConfig::ExtraReward` on top. Collecting another task instead passes it by.
    bool IsExtraRewardOffered() const;
    /// True when it was paid at once or its video has started.
    bool TryClaimExtraReward(Ref<SceneObject> flyFrom = {});

    void Load(const GameRecord& record) override;
    void Save(GameRecord& record) override;

private:
    ChapterModel* Current() const;
    void OnLeaveLevel();
    void OpenTasks();
    bool MeasureTasks(); // tells whether anything has changed
    void CountDeed(ChapterTaskPurpose purpose);
    void AnnounceChange() const;
    int CollectedTaskCount() const; // of all maps
    void RestartExtraReward(int collectedTasks);

    ChapterTaskSystemRecord _loaded; // what the tables don't know is written back as it came
    std::map<int, std::vector<ChapterModel>> _questLines; // by map
    std::vector<ChapterModel>* _currentLine = nullptr;
    std::optional<float> _openCountdown;
    int _currChapterTaskFinishedCounter = 0; // tasks collected since the last extra reward; below 0 after a refusal
    int _extraRewardThreshold = 0; // the count at which the next one is offered
    Subscriptions _subscriptions;
};

} // namespace AppLogic
