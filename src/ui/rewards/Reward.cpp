#include "ui/rewards/Reward.h"

namespace AppLogic {

Rewards RewardsOf(const std::optional<GameCurrencyNum>& amount, const OneOf<GameItem>& item)
{
    Rewards rewards;
    if (amount)
        rewards.emplace_back(*amount);
    if (item)
        rewards.emplace_back(item);
    return rewards;
}

Rewards RewardsOf(std::span<const GameCurrencyNum> amounts, std::span<const OneOf<GameItem>> items)
{
    Rewards rewards(amounts.begin(), amounts.end());
    rewards.insert(rewards.end(), items.begin(), items.end());
    return rewards;
}

} // namespace AppLogic
