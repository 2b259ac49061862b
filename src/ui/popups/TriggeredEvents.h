#pragma once

#include "config/rows/Currency.h"
#include "ui/popups/TriggeredEvent.h"

#include <functional>
#include <memory>
#include <vector>

namespace AppLogic {

/// An event that shows something until its owner completes it. These keep their order of arrival, behind all guides.
template <class Self> class CompletedByOwner : public ITriggeredEvent {
public:
    template <class... Arguments> static std::unique_ptr<Self> New(Arguments... arguments)
    {
        return std::make_unique<Self>(std::move(arguments)...);
    }

    void Complete() { _isFinished = true; }
    bool IsFinished() const override { return _isFinished; }

private:
    bool _isFinished = false;
};

class TriggeredEventOfflineEarning final : public CompletedByOwner<TriggeredEventOfflineEarning> {
public:
    std::string ID() const override { return "OfflineEarning"; }
    void OnActive() override;
};

class TriggeredEventSevenDaySignIn final : public CompletedByOwner<TriggeredEventSevenDaySignIn> {
public:
    std::string ID() const override { return "SevenDaySignIn"; }
    void OnActive() override;
};

class TriggeredEventOnlineDuration final : public CompletedByOwner<TriggeredEventOnlineDuration> {
public:
    std::string ID() const override { return "OnlineDuration"; }
    void OnActive() override;
};

class TriggeredEventInAppReview final : public CompletedByOwner<TriggeredEventInAppReview> {
public:
    std::string ID() const override { return "InAppReview"; }
    void OnActive() override;
};

/// What last season's place on the leaderboard has earned.
struct RankingRewards {
    std::string Description;
    std::function<void()> OnGet, OnClose, OncustomFlyAction;
    std::vector<GameCurrencyNum> Rewards;
};

class TriggeredEventLastRoundRankingReward final : public CompletedByOwner<TriggeredEventLastRoundRankingReward> {
public:
    explicit TriggeredEventLastRoundRankingReward(RankingRewards rewards) : _rewards(std::move(rewards)) { }

    std::string ID() const override { return "LastRoundRankingReward"; }
    void OnActive() override;

private:
    RankingRewards _rewards;
};

} // namespace AppLogic
