#pragma once

#include "config/rows/Currency.h"
#include "ui/popups/TriggeredEvents.h"

#include <functional>
#include <string>
#include <vector>

namespace AppLogic {

/// The offer of what last season's place has earned.
struct RewardsData {
    int Rank = 0;
    std::string Description;
    std::vector<GameCurrencyNum> Rewards;
    std::function<void()> OnGet, OnClose;
};

/// Makes that offer by itself, on top of the leaderboard.
class TriggeredEventLastRoundRankingReward final : public CompletedByOwner<TriggeredEventLastRoundRankingReward> {
public:
    explicit TriggeredEventLastRoundRankingReward(RewardsData rewards) : _rewards(std::move(rewards)) { }

    std::string ID() const override { return "LastRoundRankingReward"; }
    void OnActive() override;

private:
    RewardsData _rewards;
};

} // namespace AppLogic
