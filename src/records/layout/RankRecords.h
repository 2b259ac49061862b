#pragma once

#include "platform/core/Fields.h"
#include "records/layout/RecordCollections.h"

namespace Vornet {

NAMED_ENUM(RankSystemVersion, int, NoVersion, Init);

/// A generated rival.
struct PlayerRankRecord {
    RecordText PlayerName;
    int ShowScore = 0;
    int LastShowScore = 0;
    std::int64_t ScoreChangeTime = 0; // when `ShowScore` replaces `LastShowScore`

    template <class F> void Fields(F& f) { FIELDS(f, PlayerName, ShowScore, LastShowScore, ScoreChangeTime); }
};

/// The running season; all defaults when none runs.
struct RankRecord {
    RecordList<PlayerRankRecord> FakerPlayerRankRecord;
    int PlayerRankScore = 0;
    int YesterdayRank = 0; // the final place in the last season, from 1
    bool IsYesterdayTakeReward = false;
    int LastRank = 0;
    int CurRank = 0;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, FakerPlayerRankRecord, PlayerRankScore, YesterdayRank, IsYesterdayTakeReward, LastRank, CurRank);
    }
};

/// The leaderboard.
struct RankSystemRecord {
    Vornet::RankSystemVersion RankSystemVersion = Vornet::RankSystemVersion::NoVersion;
    bool HasRankSystemUnlock = false;
    int RankPoints = 0; // unused
    RecordList<int> RankRewardPhase; // phase rewards already taken
    Vornet::RankRecord RankRecord;
    int RefreshDayCount = 0; // days passed in the running season

    template <class F> void Fields(F& f)
    {
        FIELDS(f, RankSystemVersion, HasRankSystemUnlock, RankPoints, RankRewardPhase, RankRecord, RefreshDayCount);
    }
};

} // namespace Vornet
