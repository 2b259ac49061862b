/*
 * Keeps a timed income multiplier that activations prolong and strengthen. TryActivate checks the
 * rating and the time left, then gives the ad event a callback to Activate, which moves the end
 * time, counts a point and announces the change. Tick looks every half second whether the time is
 * up and leaves the rest to EndIfOver. _wasActive holds the last known state, so that a start can
 * be told from added time; Init takes it from the end time, so a saved buff counts only if Load
 * came first.
 */
#include "orders/doubleincome/DoubleIncomeManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/ads/AdEventManager.h"
#include "framework/messages/MessageSystem.h"
#include "framework/time/AppTimeUtil.h"
#include "orders/doubleincome/DoubleIncomeConfig.h"
#include "platform/core/CountUp.h"
#include "platform/host/Host.h"
#include "records/GameRecord.h"
#include "records/RecordTransaction.h"
#include "ui/hints/GameUIHintManager.h"

#include <algorithm>
#include <cmath>

namespace AppLogic {

static constexpr float TickInterval = 0.5f;
static constexpr int HandHintId = 500;

void DoubleIncomeManager::Load(const GameRecord& record)
{
    // A non-finite end time becomes 0, which means no buff. Negative counts become 0 too, since
    // NextDuration uses _activationCount as an index.
    const auto take = [this](const auto& saved) {
        _buffEndTime = std::isfinite(saved.BuffEndTime) ? saved.BuffEndTime : 0;
        _activationCount = std::max(saved.ActivationCount, 0);
        _adsActivationCount = std::max(saved.AdsActivationCount, 0);
    };
    if (record.DoubleIncomeRecord.Version == DoubleIncomeRecordVersion::NoVersion)
        return take(record.DoubleIncomeRecordObsolete);

    take(record.DoubleIncomeRecord);
    _processPointCount = std::max(record.DoubleIncomeRecord.ProcessPointCount, 0);
    // The buff may have run out while the game was closed. A full set of points then goes, as in
    // EndIfOver; an incomplete one stays.
    if (HasAllProcessPoints() && !IsActive())
        _processPointCount = 0;
}

void DoubleIncomeManager::Save(GameRecord& record)
{
    record.DoubleIncomeRecord = {
        .Version = DoubleIncomeRecordVersion::Init,
        .BuffEndTime = _buffEndTime,
        .ActivationCount = _activationCount,
        .AdsActivationCount = _adsActivationCount,
        .ProcessPointCount = _processPointCount,
    };
}

void DoubleIncomeManager::Init()
{
    _wasActive = IsActive();
}

void DoubleIncomeManager::Tick()
{
    _tickTimer += FrameTime().Unscaled;
    if (_tickTimer < TickInterval)
        return;
    _tickTimer = 0;
    EndIfOver();
}

bool DoubleIncomeManager::IsUnlock() const
{
    return App::Instance().AccountManager().GlobalRating()
        >= DoubleIncomeConfig::Instance().DoubleIncomeSystemUnlockLevel;
}

double DoubleIncomeManager::BuffActiveTime() const
{
    return std::max(0.0, _buffEndTime - AppTimeUtil::GetNow());
}

bool DoubleIncomeManager::HasAllProcessPoints() const
{
    return _processPointCount >= DoubleIncomeConfig::Instance().MaxProcessPointCount;
}

float DoubleIncomeManager::BuffFactor() const
{
    if (!IsActive())
        return 1;
    return HasAllProcessPoints() ? 3 : 2;
}

int DoubleIncomeManager::NextDuration() const
{
    const std::vector<int>& durations = DoubleIncomeConfig::Instance().DurationList;
    // Later activations repeat the last entry: with {600, 1200, 1800}, counts of 0, 1 and 5 give
    // 600, 1200 and 1800. With an empty list size() - 1 wraps around and at() throws.
    return durations.at(std::min<size_t>(_activationCount, durations.size() - 1));
}

void DoubleIncomeManager::SetTipHandState() const
{
    const DoubleIncomeConfig& config = DoubleIncomeConfig::Instance();
    const int rating = App::Instance().AccountManager().GlobalRating();
    App::Instance().GameUIHintManager().SetPermanentStateHint(
        HandHintId, !IsActive() && rating >= config.HandShowMinRating && rating <= config.HandShowMaxRating);
}

// Looks at the time left before an activation, so the sum may pass the limit: with a limit of 7200
// and 7100 left, 1800 more still make 8900.
bool DoubleIncomeManager::TakesMoreTime() const
{
    return BuffActiveTime() < DoubleIncomeConfig::Instance().MaxActiveTime;
}

void DoubleIncomeManager::TryActivate()
{
    if (!IsUnlock() || !TakesMoreTime())
        return;
    AdEventManager& ads = App::Instance().AdEventManager();
    // Read before the call, as the callback may run later, when the ad's state can be another.
    const bool isForAVideo = ads.GetAdEventState(AdEventId::DoubleIncome) == AdEventState::Ready;
    ads.TryCallAdEvent(AdEventId::DoubleIncome, [=, this] { Activate(isForAVideo); });
}

void DoubleIncomeManager::Activate(bool isForAVideo)
{
    EndIfOver(); // it may have run out during the video

    RecordTransaction transaction(ETransactionName::DoubleIncomeAddTime, /*isEssential=*/true);
    // Prolongs a running buff, or starts from now if the old end is past. The duration is read
    // before the count goes up; otherwise the first activation would get the second entry.
    _buffEndTime = std::max(_buffEndTime, AppTimeUtil::GetNow()) + NextDuration();
    CountUp(_activationCount);
    if (isForAVideo)
        CountUp(_adsActivationCount);
    if (!HasAllProcessPoints())
        CountUp(_processPointCount);
    Announce(/*isNormalToActive=*/!std::exchange(_wasActive, true), /*pageNeedAnim=*/true);
}

void DoubleIncomeManager::EndIfOver()
{
    if (IsActive())
        return;
    // Only a full set is used up by the end of the buff; fewer points wait for the next
    // activation.
    if (HasAllProcessPoints())
        _processPointCount = 0;
    if (std::exchange(_wasActive, false))
        Announce(/*isNormalToActive=*/false, /*pageNeedAnim=*/false);
}

void DoubleIncomeManager::Announce(bool isNormalToActive, bool pageNeedAnim) const
{
    SetTipHandState();
    MessageSystem::Send(DoubleIncomeActiveStateChangeEvent{
        IsActive(), _activationCount, _adsActivationCount, isNormalToActive, pageNeedAnim});
}

} // namespace AppLogic
