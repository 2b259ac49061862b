#include "liveops/battlepass/BattlePassManager.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/pages/CurrencyGainEffectHelper.h"
#include "app/pages/MainPage.h"
#include "app/states/AppStateMachine.h"
#include "config/TableManager.h"
#include "fleet/flights/AircraftAction.h"
#include "framework/audio/AudioManager.h"
#include "framework/utility/GameUtility.h"
#include "liveops/battlepass/BattlePassEvents.h"
#include "liveops/battlepass/BattlePassStar.h"
#include "liveops/boosts/GameAdditionalFeatureConfig.h"
#include "platform/core/CountUp.h"
#include "platform/core/Log.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/host/Host.h"
#include "platform/ui/UiRect.h"
#include "progression/guides/TutorialUiRef.h"
#include "records/RecordTransaction.h"
#include "sim/SimConfig.h"
#include "sim/SimManager.h"
#include "sim/zones/AirportTerminalZone.h"
#include "sim/zones/DevZoneModel.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/pages/UIManager.h"

#include <algorithm>

namespace AppLogic {
namespace {

/// Decoration only: the experience has been added.
void PlayStarEffect(const BattlePassStar& star)
{
    const auto* page = UIManager::Instance().GetPage<MainPage>(UIPageId::MainPage);
    if (!page || !AppStateMachine::Instance().IsActive(AppStateId::Sim_MainPageState))
        return;
    App::Instance().CurrencyEffectHelper->FlyItemWorld(FlyEffectsType::BattlePassStar, star.Object().Position(),
        {.End = page->rectBattlePassStarEffectEndPoint->Object(),
            .OnDataChange = [] { AudioManager::PlaySound(AudioClipName::BattlePassGetStar); }});
}

void CloseStar(BattlePassStar& star, bool needAnim)
{
    star.TutorialUiRef().Withdraw();
    UIManager::Instance().CloseWorldUI(star, needAnim);
}

} // namespace

std::optional<float> BattlePassManager::DropRateOf(int devZoneId) const
{
    if (GetCurrBattlePassState() != BattlePassState::Activation)
        return std::nullopt;
    const SimLevelStarDropInfo& drops =
        TableManager::Tables().TbBattlePassDropStarDevZone.Get(_currBattlePass->LevelId);
    const float* rate = drops.DevZoneStarDropConfigMap.Find(devZoneId);
    return rate ? std::optional(*rate) : std::nullopt;
}

void BattlePassManager::TrySpawnStar(const InteractionPointOwner& zoneOrFacility)
{
    const DevZone* zone = zoneOrFacility.ZoneModel().RefController();
    if (!zone || !zone->StarDropTransform)
        return;
    const std::optional<float> rate = DropRateOf(zone->DevZoneId);
    if (!rate || _currBattlePass->IsMaxLevel() || !GameUtility::RandomChance(*rate))
        return;
    if (std::ssize(GetBattlePassStars(zone->DevZoneId)) >= SimConfig::Instance().BattlePassStarDropLimitPerDevZone)
        return;

    const int count = _hasAdBuff ? GameAdditionalFeatureConfig::Instance().BattlePassStarDropFactor : 1;
    for (int i = 0; i < count; ++i)
        OpenStar(*zone);
}

void BattlePassManager::TrySpawnStar(const AircraftAction& flight)
{
    const DevZone& terminal = flight.BelongedTerminalZone();
    const std::optional<float> rate = DropRateOf(terminal.DevZoneId);
    if (!rate || !terminal.RefModel().IsOperational())
        return;

    const int passengers = flight.BoardingPassengerNumber.value_or(flight.AircraftMaxCapacity());
    const float earned =
        std::floor(*rate * static_cast<float>(passengers)) + static_cast<float>(GameUtility::RandomIndex(3));
    const auto room = static_cast<float>(
        SimConfig::Instance().BattlePassStarDropLimitPerDevZone - std::ssize(GetBattlePassStars(terminal.DevZoneId)));
    for (int count = static_cast<int>(std::min(std::max(earned, 1.0f), room)); count > 0; --count)
        OpenStar(terminal);
}

void BattlePassManager::TutorialTrySpawnStar(int devZoneId)
{
    const DevZone* zone = SimManager::Instance().DevZoneControllers().Find(devZoneId);
    if (!zone)
        Log::Error(Fill("尝试生成通行证星星但是找不到区域，区域ID：{0}", devZoneId));
    else if (GetCurrBattlePassState() == BattlePassState::Activation)
        OpenStar(*zone).TutorialUiRef().RegisterId("BattlePassStar");
}

BattlePassStar& BattlePassManager::OpenStar(const DevZone& zone)
{
    const Vec3 offset = Host::Current().Random().InUnitSphere() * SimConfig::Instance().StarDropOffsetScale;
    SceneObject& dropPoint = zone.StarDropTransform ? *zone.StarDropTransform : zone.Object();
    auto& star =
        UIManager::Instance()
            .OpenWorldUI(WorldUIId::BattlePassStar, dropPoint, /*needAnim=*/true, /*needFollowTransform=*/false, offset)
            .As<BattlePassStar>();
    star.StepAside();
    GetBattlePassStars(zone.DevZoneId).emplace_back(star);
    star.SetData(zone.DevZoneId);
    return star;
}

void BattlePassManager::OnStarClicked(BattlePassStar& star)
{
    if (std::erase(GetBattlePassStars(star.DevZoneId()), Ref(star)) == 0)
        return;
    CurrBattlePassGetExp(SimConfig::Instance().BattlePassStarExp);
    PlayStarEffect(star);
    CloseStar(star, /*needAnim=*/true);
}

void BattlePassManager::TickAutoCollect(float frameTime)
{
    if (!_hasAdBuff)
        return;
    _autoCollectTimer += frameTime;
    if (_autoCollectTimer <= SimConfig::Instance().BattlePassAutoCollectInterval)
        return;

    _autoCollectTimer = 0;
    int count = 0;
    for (const auto& [zoneId, stars] : _battlePassStars) {
        for (const Ref<BattlePassStar>& star : stars) {
            PlayStarEffect(*star);
            ++count;
        }
    }
    CurrBattlePassGetExp(count * SimConfig::Instance().BattlePassStarExp);
    DespawnAllStar();
}

void BattlePassManager::DespawnAllStar()
{
    for (const auto& [zoneId, stars] : std::exchange(_battlePassStars, {})) {
        for (const Ref<BattlePassStar>& star : stars)
            CloseStar(*star, /*needAnim=*/false);
    }
}

void BattlePassManager::CurrBattlePassGetExp(int expNum)
{
    BattlePassModel& pass = *_currBattlePass;
    CountUp(pass.CurrExp, expNum);
    while (!pass.IsMaxLevel() && pass.CurrExp >= pass.ExpRequired()) {
        pass.CurrExp -= pass.ExpRequired();
        TryBattlePassLevelUp(pass, 1);
    }
    MessageSystem::Send(GetBattlePassExpEvent{}); // the entry counts at once, though the star is still flying there
}

bool BattlePassManager::TryBattlePassLevelUp(BattlePassModel& battlePass, int levelAdded)
{
    if (battlePass.IsMaxLevel())
        return false;
    battlePass.Level += std::min(levelAdded, battlePass.LevelCap - battlePass.Level);
    AnalyticsManager::OnSeasonPassLevelPass(battlePass.Level);
    MessageSystem::Send(CurrBattlePassLevelUp{});
    return true;
}

bool BattlePassManager::TryLevelUpCurrBattlePassUseDiamond()
{
    if (!_currBattlePass->IsOpen() || _currBattlePass->IsMaxLevel())
        return false;
    AccountManager& account = App::Instance().AccountManager();
    const int cost = _currBattlePass->DiamondRequired();
    if (const int64_t owned = account.GetCurrency(GameCurrencyType::Diamond); owned < cost) {
        GameMessageManager::OpenQuickDiamondPage(cost - owned);
        return false;
    }

    RecordTransaction transaction(ETransactionName::BattlePassPurchase, /*isEssential=*/true);
    account.CostCurrency(GameCurrencyType::Diamond, cost);
    return TryCurrBattlePassLevelUp(1);
}

} // namespace AppLogic
