/*
 * Holds the map list and the quests of each map. A LevelChapterData row contains its chapters by
 * value, while a chapter only names its tasks by id, so ChapterTaskData rows are found by TaskId.
 * A task may name a zone and a facility, both optional.
 */
#pragma once

#include "config/enums/ChapterTaskPurpose.h"
#include "config/enums/FacilityType.h"
#include "config/rows/Currency.h"

#include <optional>
#include <string>
#include <vector>

namespace cfg {

struct DevZoneInfo;
struct FacilityInfo;

/// One entry of the map list, which shows the rows in order.
struct GameLevelMapData {
    static constexpr int TypeId = -888644836;

    int Id = 0;
    std::string NameIDT;
    std::string DescIDT;
    std::string ImagePath;
    bool DefaultUnlock = false;
    int UnlockRequireGrade = 0; // a global rating
    int UnlockRequireAircraftCount = 0;
    int RewardRequireTaskChapterCount = 0;
    GameCurrencyNum LevelReward;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Id, NameIDT, DescIDT, ImagePath, DefaultUnlock, UnlockRequireGrade, UnlockRequireAircraftCount,
            RewardRequireTaskChapterCount, LevelReward);
    }
};

// The text form lowers only the label of Id here.
struct ChapterData {
    static constexpr int TypeId = -400698993;

    int Id = 0;
    std::string IdtName;
    std::string ChapterShowNum;
    GameCurrencyNum Reward;
    std::vector<int> TaskIds;

    template <class F> void Fields(F& f) { FIELDS(f, Id, IdtName, ChapterShowNum, Reward, TaskIds); }
};

/// The quest line of one map.
struct LevelChapterData {
    static constexpr int TypeId = -1017004421;

    int Id = 0;
    std::vector<ChapterData> ChaptersData;

    template <class F> void Fields(F& f) { FIELDS(f, Id, ChaptersData); }
};

struct ChapterTaskData {
    static constexpr int TypeId = -1749567948;

    int TaskId = 0;
    ChapterTaskPurpose Purpose{};
    // When absent it takes a single zero byte in the file; when present, a one and then the id.
    std::optional<int> DevZoneId;
    const DevZoneInfo* DevZoneId_Ref = nullptr;
    // The type needs its namespace because the member has the same name; without it the name would
    // change meaning inside the struct.
    cfg::FacilityType FacilityType{};
    std::optional<int> FacilityId;
    const FacilityInfo* FacilityId_Ref = nullptr;
    // The length varies with the purpose, so check the size before reading the level.
    std::vector<int> IntParameterList; // the target, then a level where the purpose has one
    GameCurrencyNum Reward;
    std::string BriefDescIDT;
    std::string DescIDT;
    // Three states: absent is written as 0, false as 1 0 and true as 1 1. Test for presence before
    // the value.
    std::optional<bool> IfTriggerWeakGuide;

    template <class F> void Fields(F& f)
    {
        // The fields are split over several calls to keep the file order while passing each
        // pointer beside its id.
        FIELDS(f, TaskId, Purpose);
        f("DevZoneId", DevZoneId, DevZoneId_Ref);
        FIELDS(f, FacilityType);
        f("FacilityId", FacilityId, FacilityId_Ref);
        FIELDS(f, IntParameterList, Reward, BriefDescIDT, DescIDT, IfTriggerWeakGuide);
    }
};

} // namespace cfg
