#pragma once

#include "app/Prelude.h"

#include <cstdint>
#include <string>

namespace AppLogic {

/// One row of the leaderboard: the player, or a generated rival, which is called a robot.
struct RankModel {
    std::string PlayerName; // a robot's text id
    int ShowScore = 0;
    int LastShowScore = 0;
    int64_t ScoreChangeTime = 0; // from then on a robot shows `ShowScore`
    bool IsPlayer = false;

    int GetScore() const;
    std::string GetPlayerName() const;
};

} // namespace AppLogic
