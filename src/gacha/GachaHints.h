#pragma once

/// The gacha's rows of `TbGameUIHint`.
namespace AppLogic::GachaHints {

inline constexpr int Entry = 300;
inline constexpr int GoGacha = 301; // a bubble
inline constexpr int ExchangeEntry = 1300;
inline constexpr int ExchangeButton = 1301;
inline constexpr int CanExchange = 1302; // a bubble

/// 0, which no row has, for a pool without a dot of its own.
constexpr int GetRedDotHintIdByPoolId(int poolId)
{
    return poolId >= 1 && poolId <= 3 ? 301 + poolId : 0;
}

} // namespace AppLogic::GachaHints
