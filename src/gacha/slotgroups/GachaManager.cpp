/*
 * Owns the pools of the draw and keeps them current. Load fills _saved, and Init then builds one
 * GachaPoolModel per table row over the records in it, so Load has to come first. From there
 * Update checks about once a second for groups whose time is up and for pools that can be
 * unlocked. Currency and rating events refresh the hints between those checks. Every lookup by id
 * goes through TryGetGachaPoolModel, which gives null for an unknown pool, or through PoolOf,
 * which throws.
 */
#include "gacha/slotgroups/GachaManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/utility/GameCurrencyUtility.h"
#include "config/TableManager.h"
#include "config/rows/Aircraft.h"
#include "gacha/GachaHints.h"
#include "gacha/scene/GachaCinematicController.h"
#include "platform/core/Text.h"
#include "platform/host/Clock.h"
#include "records/GameRecord.h"
#include "ui/hints/GameUIHintManager.h"

namespace AppLogic {

void GachaManager::Load(const GameRecord& record)
{
    _saved = record.GachaSystemRecord;
}

void GachaManager::Save(GameRecord& record)
{
    record.GachaSystemRecord = _saved;
    // Set after the copy, which would otherwise overwrite it with the version that was loaded.
    record.GachaSystemRecord.Version = GachaRecordVersion::Init;
}

void GachaManager::Init()
{
    MendCount(_saved.GlobalGachaCounter);
    // A deque keeps its elements in place as it grows, so references to pools stay valid. The page
    // relies on this when it compares pools by address.
    for (const GachaPoolInfo& info : TableManager::Tables().TbGachaPool.DataList())
        _pools.emplace_back(info, _saved.GachaPoolRecords);
    // The first row of the table has the focus at the start. With no rows, at() throws here.
    _playerFocusedGachaPoolId = _pools.at(0).Id();

    _subscriptions.Add<GlobalRatingChangeEvent>([this] { CheckAndUnlockGachaPool(); });
    _subscriptions.Add<AccountManager::CurrencyChangedEvent>(
        [this](const AccountManager::CurrencyChangedEvent& change) {
            if (IsWrench(change.Type))
                SetRedDotUIHint();
            // Exchange offers can ask for any currency, so this runs on every change, while the
            // pools' dots depend on wrenches.
            SetExchangeRedDots();
        });
    _stage.Build(ScenePath);
    SetRedDotUIHint();
    SetExchangeRedDots();
}

void GachaManager::Update()
{
    _updateTimer += FrameTime().Unscaled;
    if (_updateTimer < 1)
        return;
    // The overshoot is dropped, not carried over: with frames of 0.4 s the checks come every 1.2
    // s.
    _updateTimer = 0;

    for (GachaPoolModel& pool : _pools) {
        if (pool.IsUnlocked())
            pool.CheckAndResetAdsPay();
        // A pool without a group gives no value and is passed over. The event goes out after the
        // group is gone, so listeners already see the pool without it.
        if (const std::optional<double> left = pool.CurrentGachaSlotGroupTimeLeft(); left && *left <= 0) {
            pool.DisposeGachaSlotGroup();
            MessageSystem::Send(GachaSlotGroupTimeRunOutEvent{pool.Id()});
        }
    }
    CheckAndUnlockGachaPool();
}

const GachaPoolModel* GachaManager::TryGetGachaPoolModel(int poolId) const
{
    const auto found = std::ranges::find(_pools, poolId, &GachaPoolModel::Id);
    return found == _pools.end() ? nullptr : &*found;
}

const GachaPoolModel& GachaManager::PoolOf(int poolId) const
{
    if (const GachaPoolModel* pool = TryGetGachaPoolModel(poolId))
        return *pool;
    throw std::logic_error("【抽奖】找不到当前卡池");
}

GachaPoolModel& GachaManager::PoolOf(int poolId)
{
    // The cast is sound because this overload is only reached on a non-const manager, whose pools
    // are not const either.
    return const_cast<GachaPoolModel&>(std::as_const(*this).PoolOf(poolId));
}

GachaFocusOutcome GachaManager::TryChangePlayerFocusedGachaPool(int poolId)
{
    const GachaPoolModel* pool = TryGetGachaPoolModel(poolId);
    // Comes before the other refusals, so during a presentation even an unknown id yields
    // InCinematic. No refusal changes the focus.
    if (_isInCinematic)
        return GachaFocusOutcome::InCinematic;
    if (!pool)
        return GachaFocusOutcome::NoSuchPool;
    if (!pool->IsUnlocked())
        return GachaFocusOutcome::Locked;

    _playerFocusedGachaPoolId = poolId;
    // A scene that is not shown needs no call, as it takes the focused pool when it enters.
    if (_stage.IsShown())
        CinematicController().Focus(*pool);
    return GachaFocusOutcome::Changed;
}

void GachaManager::AbandonGachaSlotGroupByPlayer(int poolId)
{
    // What was drawn has already been granted, so only the unclaimed slots are lost. An unknown id
    // throws.
    PoolOf(poolId).DisposeGachaSlotGroup();
    OnSlotGrpTimeRunOut();
}

void GachaManager::CheckAndUnlockGachaPool()
{
    for (GachaPoolModel& pool : _pools)
        pool.UpdateIsUnlocked();
    SetRedDotUIHint();
}

bool GachaManager::CheckHasRareAdCheat() const
{
    // The test for emptiness has to stay first, since front() on an empty deque is undefined.
    return !_pools.empty() && _pools.front().IsUnlocked() && _pools.front().AdsPayTimesLeft() > 0;
}

bool GachaManager::CheckHasAnyFragmentCanExchange()
{
    return std::ranges::any_of(TableManager::Tables().TbAircraftExchange.DataList(),
        [](const AircraftExchangeData& offer) { return GameCurrencyUtility::Check(offer.ExchangeRequireType); });
}

void GachaManager::TryTriggerAircraftCanExchangeUIHint()
{
    if (CheckHasAnyFragmentCanExchange())
        App::Instance().GameUIHintManager().TriggerOneTimeHint(GachaHints::CanExchange);
}

void GachaManager::TryTriggerGoGachaUIHint() const
{
    if (!_pools.empty() && _pools.front().CanPayFirstDraw())
        App::Instance().GameUIHintManager().TriggerOneTimeHint(GachaHints::GoGacha);
}

// A pool's own dot also lights when only videos are left, but the entry's dot does not. A pool
// with two videos left, no free draw and too little currency marks itself and leaves the entry
// dark.
void GachaManager::SetRedDotUIHint() const
{
    GameUIHintManager& hints = App::Instance().GameUIHintManager();
    bool canDrawAny = false;
    for (const GachaPoolModel& pool : _pools) {
        const bool canDraw = pool.IsUnlocked() && (pool.CanPayFirstDraw() || pool.IsFreeDrawReady());
        const bool hasOnlyVideos = pool.IsUnlocked() && pool.AdsPayTimesLeft() > 0 && !pool.CanFreeOfChargeAdsPay();
        hints.SetPermanentStateHint(GachaHints::GetRedDotHintIdByPoolId(pool.Id()), canDraw || hasOnlyVideos);
        canDrawAny |= canDraw;
    }
    hints.SetPermanentStateHint(GachaHints::Entry, canDrawAny);
}

void GachaManager::SetExchangeRedDots()
{
    for (const int hintId : {GachaHints::ExchangeEntry, GachaHints::ExchangeButton})
        App::Instance().GameUIHintManager().SetPermanentStateHint(hintId, CheckHasAnyFragmentCanExchange());
}

} // namespace AppLogic
