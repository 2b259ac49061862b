/*
 * Holds the saved state of the box draws and the pools built on it, and keeps the red dots in step
 * with what can be opened. Load must come before Init, which mends the loaded counters. From then
 * on, Update renews the video allowances and the dots about once a second, and a change of
 * wrenches refreshes the dots in between.
 */
#include "gacha/boxes/GachaManagerV2.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/states/AppStateMachine.h"
#include "config/TableManager.h"
#include "gacha/GachaHints.h"
#include "platform/core/Text.h"
#include "platform/host/Clock.h"
#include "records/GameRecord.h"
#include "ui/hints/GameUIHintManager.h"

namespace AppLogic {

void GachaManagerV2::Load(const GameRecord& record)
{
    _saved = record.GachaSystemRecordV2;
}

void GachaManagerV2::Save(GameRecord& record)
{
    record.GachaSystemRecordV2 = _saved;
    record.GachaSystemRecordV2.Version = GachaRecordV2Version::Init;
}

void GachaManagerV2::Init()
{
    MendCount(_saved.GlobalGachaCounter);
    MendCount(_saved.GachaScore);
    // The pools work on the archives inside the saved record, so Save needs no copying back. Their
    // order matters, as the first one is singled out by several methods.
    for (const GachaPoolInfoV2& info : TableManager::Tables().TbGachaPoolV2.DataList())
        _pools.emplace_back(info, _saved.GachaPoolRecords);

    _subscriptions.Add<AccountManager::CurrencyChangedEvent>(
        [this](const AccountManager::CurrencyChangedEvent& change) {
            if (IsWrench(change.Type))
                SetRedDotUIHint();
        });
    _stage.Build(ScenePath);
    SetRedDotUIHint();
}

void GachaManagerV2::Update()
{
    // A presentation started from the main page isn't covered by the gacha state's deactivation,
    // so leaving the main page is noticed here.
    if (_isFromOtherPage && !AppStateMachine::Instance().IsActive(AppStateId::Sim_MainPageState))
        AbortGachaCinematic();

    _updateTimer += FrameTime().Unscaled;
    if (_updateTimer < 1)
        return;
    // Starting again from zero means that a long frame causes one check, not several.
    _updateTimer = 0;
    for (GachaPoolModelV2& pool : _pools)
        pool.CheckAndResetAdsPay();
    SetRedDotUIHint();
}

const GachaPoolModelV2* GachaManagerV2::TryGetGachaPoolModel(int poolId) const
{
    const auto found = std::ranges::find(_pools, poolId, &GachaPoolModelV2::Id);
    return found == _pools.end() ? nullptr : &*found;
}

const GachaPoolModelV2& GachaManagerV2::PoolOf(int poolId) const
{
    if (const GachaPoolModelV2* pool = TryGetGachaPoolModel(poolId))
        return *pool;
    throw std::logic_error(Fill("找不到Id为 {0} 的卡池", poolId));
}

bool GachaManagerV2::CheckHasRareAdCheat() const
{
    return !_pools.empty() && _pools.front().AdsPayTimesLeft() > 0;
}

void GachaManagerV2::TryTriggerGoGachaUIHint() const
{
    if (!_pools.empty() && _pools.front().CanPayOnce())
        App::Instance().GameUIHintManager().TriggerOneTimeHint(GachaHints::GoGacha);
}

void GachaManagerV2::SetRedDotUIHint() const
{
    GameUIHintManager& hints = App::Instance().GameUIHintManager();
    // This throws if the score box has no pool, so the pools must be built first.
    bool canOpenAny = CanOpenScoreBox();
    for (const GachaPoolModelV2& pool : _pools) {
        const bool canOpen = pool.CanPayOnce() || pool.IsFreeDrawReady();
        // Pools 1 to 3 have the hints 302 to 304. Another pool, such as the score box, gets 0 and
        // shows only through the entry's dot.
        hints.SetPermanentStateHint(GachaHints::GetRedDotHintIdByPoolId(pool.Id()), canOpen);
        canOpenAny |= canOpen;
    }
    hints.SetPermanentStateHint(GachaHints::Entry, canOpenAny);
}

} // namespace AppLogic
