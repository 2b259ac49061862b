#include "ui/rewards/Reward.h"

#include <algorithm>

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

Rewards SummedUp(const Rewards& rewards)
{
    std::vector<GameCurrencyNum> sums;
    std::vector<OneOf<GameItem>> items;
    for (const auto& [amount, item] : rewards) {
        if (item)
            items.push_back(item);
        else if (const auto sum = std::ranges::find(sums, amount.Type, &GameCurrencyNum::Type); sum != sums.end())
            sum->Num += amount.Num;
        else
            sums.push_back(amount);
    }
    return RewardsOf(sums, items);
}

} // namespace AppLogic
