#pragma once

#include "framework/time/AppTimeUtil.h"
#include "gacha/GachaStock.h"
#include "platform/core/CountUp.h"
#include "records/RecordTransaction.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace AppLogic {

inline void MendCount(int& count)
{
    count = std::max(count, 0);
}

/// A stamp from a clock that was set ahead would bar its cool-down until that date.
inline void MendStamp(double& stamp)
{
    if (const double now = AppTimeUtil::GetNow(); !std::isfinite(stamp) || stamp > now)
        stamp = now;
}

/// What the pools of both versions have: aircraft, a place in the save, and an allowance of draws by video, of which
/// one is free each time a cool-down has passed.
template <class PoolInfo, class PoolArchive> class GachaPoolBase {
public:
    using Archives = std::map<int, PoolArchive>;

    const PoolInfo& Info;
    const GachaStock Stock;

    int Id() const { return Info.Id; }
    int GachaCounter() const { return Saved().GachaCounter; }

    int AdsPaidTimes() const { return Saved().AdsPaidTimesUsed; }
    int AdsPayTimesLeft() const { return std::max(Info.AdsPayMaxTimes - AdsPaidTimes(), 0); }
    double AdsPayResetCDTimeLeft() const { return TimeLeft(Saved().LastAdsPayResetTimeStamp, Info.AdsPayResetCD); }

    bool CanFreeOfChargeAdsPay() const { return Info.FreeOfChargeAdsPayCD.has_value(); }
    double FreeOfChargeAdsPayCDTimeLeft() const
    {
        constexpr double WithoutFreeDraws = 60;
        return CanFreeOfChargeAdsPay() ? TimeLeft(Saved().LastFreeOfChargeAdsPayTimeStamp, *Info.FreeOfChargeAdsPayCD)
                                       : WithoutFreeDraws;
    }
    bool IsFreeDrawReady() const { return AdsPayTimesLeft() > 0 && FreeOfChargeAdsPayCDTimeLeft() <= 0; }

protected:
    GachaPoolBase(const PoolInfo& info, const auto& rewardItems, Archives& archives)
        : Info(info), Stock(info.Id, rewardItems), _archives(archives)
    {
        if (!HasArchive())
            return;
        PoolArchive& archive = Archive();
        MendCount(archive.GachaCounter);
        MendCount(archive.AdsPaidTimesUsed);
        MendStamp(archive.LastAdsPayResetTimeStamp);
        MendStamp(archive.LastFreeOfChargeAdsPayTimeStamp);
    }

    bool HasArchive() const { return _archives.contains(Id()); }

    /// All zeros while the pool has no archive.
    const PoolArchive& Saved() const
    {
        static const PoolArchive none;
        return HasArchive() ? _archives.at(Id()) : none;
    }

    /// Creates it if need be.
    PoolArchive& Archive()
    {
        if (!HasArchive())
            _archives[Id()] = {.Id = Id(), .LastAdsPayResetTimeStamp = AppTimeUtil::GetNow()};
        return _archives[Id()];
    }

    void CountAdsPay(bool isFreeOfCharge)
    {
        CountUp(Archive().AdsPaidTimesUsed);
        if (isFreeOfCharge)
            Archive().LastFreeOfChargeAdsPayTimeStamp = AppTimeUtil::GetNow();
    }

    void CheckAndResetAdsPay()
    {
        if (!HasArchive() || AdsPayResetCDTimeLeft() > 0)
            return;
        RecordTransaction transaction(ETransactionName::GachaPoolAdsPayTimesReset, /*isEssential=*/true);
        Archive().AdsPaidTimesUsed = 0;
        Archive().LastAdsPayResetTimeStamp = AppTimeUtil::GetNow();
    }

private:
    static double TimeLeft(double since, int seconds) { return std::max(since + seconds - AppTimeUtil::GetNow(), 0.0); }

    Archives& _archives;
};

} // namespace AppLogic
