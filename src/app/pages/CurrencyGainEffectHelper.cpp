/*
 * Turns a reward into a flight of icons, and tells the game of the new amount when they land. The
 * public ways in work out a starting point and end in Fly, which waits for the game to have the
 * focus, takes an effect from the pool and plays it. Its landing callback sends the currency's
 * message first and then calls the caller's own. Without a given end, the icons fly to a counter
 * in the top bar or to the default target.
 */
#include "app/pages/CurrencyGainEffectHelper.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/pages/ParticleImageGainEffect.h"
#include "app/pages/TopInfoPage.h"
#include "framework/audio/AudioManager.h"
#include "framework/messages/MessageSystem.h"
#include "platform/core/Log.h"
#include "platform/core/Text.h"
#include "platform/graphics/Camera.h"
#include "platform/host/Host.h"
#include "platform/scene/Pools.h"
#include "platform/tasks/Running.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/UiRect.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

namespace {

/// Kinds and currencies go together by name, but for the golden wrench.
std::optional<GameCurrencyType> CurrencyOf(FlyEffectsType type)
{
    if (type == FlyEffectsType::GoldWrench)
        return GameCurrencyType::GoldenWrench;
    return ParseEnum<GameCurrencyType>(ToString(type));
}

// The reverse of CurrencyOf, found by trying each kind, so that the pairing is written down in one
// place only. GoldenWrench gives GoldWrench this way.
std::optional<FlyEffectsType> EffectOf(GameCurrencyType currencyType)
{
    for (const FlyEffectsType type : ValuesOf<FlyEffectsType>()) {
        if (CurrencyOf(type) == currencyType)
            return type;
    }
    return std::nullopt;
}

} // namespace

void CurrencyGainEffectHelper::Init()
{
    // Needed before the first flight: effects are placed on this layer, and FlyItemWorld measures
    // from it.
    _effectLayer = App::Instance().UIManager().GetLayerTransform("UI粒子特效");
}

bool CurrencyGainEffectHelper::CanFly(GameCurrencyType currencyType)
{
    // Lets a caller ask first, since FlyItem throws for a currency without an effect.
    return EffectOf(currencyType).has_value();
}

void CurrencyGainEffectHelper::FlyItem(GameCurrencyType currencyType, FlyOptions options)
{
    if (const std::optional<FlyEffectsType> type = EffectOf(currencyType))
        return FlyItem(*type, std::move(options));
    throw std::out_of_range("FlyItem: no effect for currencyType " + ToString(currencyType));
}

void CurrencyGainEffectHelper::FlyItem(FlyEffectsType type, FlyOptions options)
{
    const SceneObject& start = options.Start ? *options.Start
        : FocusedEndTarget                   ? *FocusedEndTarget
                                             : *defaultEndTarget;
    // The position is read now, so the flight starts there even if the object moves while Fly
    // waits for the focus.
    StartFor(*this, Fly(type, start.Position(), std::move(options)));
}

void CurrencyGainEffectHelper::FlyItemWorld(FlyEffectsType type, Vec3 startPos, FlyOptions options)
{
    const App& app = App::Instance();
    // The viewport runs from 0 to 1, the layer is measured from its middle. On a canvas of 1000 by
    // 600, a point seen at (0.75, 0.5) becomes (0.25, 0) and then (250, 0).
    const Vec2 fromMiddle = Vec2(app.MainCamera->WorldToViewport(startPos)) - 0.5f;
    const Vec3 start = _effectLayer->PointToWorld(Vec3(fromMiddle * app.UiRootCanvas->OwnRect().Size(), 0));
    StartFor(*this, Fly(type, start, std::move(options)));
}

Task<> CurrencyGainEffectHelper::Fly(FlyEffectsType type, Vec3 start, FlyOptions options)
{
    // A reward that comes while a video still covers the game is shown once the player is back.
    co_await Until([] { return Host::Current().IsFocused(); });

    const CurrencyGainEffectConfig& config = CurrencyGainEffectConfig::Instance();
    const AssetLink<Sprite>* icon = config.CurrencyGainEffectDic.Find(type);
    // A kind without an icon ends here: neither callback is called, and no currency message is
    // sent.
    if (!icon) {
        Log::Error(Fill("缺少类型为 {0} 的货币获取特效预制体配置，请检查UIConfig中对应预制体资源是否配置", type));
        co_return;
    }

    // A kind that matches no currency sends no message, and just calls the caller's callback.
    const auto land = [currency = CurrencyOf(type), onDataChange = std::move(options.OnDataChange)] {
        if (currency)
            MessageSystem::Send(AccountManager::CurrencyChangedEvent{*currency, /*IsAddCurrency=*/true});
        if (onDataChange)
            onDataChange();
    };
    // Looked up after the wait, so that it is the top bar of this moment that counts.
    const SceneObject& end = options.End ? *options.End : GetFallBackEndTarget(type);
    SceneObject& effect = Host::Current().Pools().Take(*config.Effect, _effectLayer.Get());
    effect.SetPosition(start);
    auto& flight = *effect.Get<CurrencyGainEffectBase>();
    // Sets both callbacks before Play, even when they are empty, as a pooled effect may still hold
    // those of its last flight.
    flight.Init(end, land, std::move(options.OnEffectFinish));
    flight.Play(icon->Get());

    if (!options.IsMute)
        AudioManager::PlaySound(
            type == FlyEffectsType::BattlePassStar ? AudioClipName::GetStar : AudioClipName::ItemFlyCommon);
    // A focused target serves one flight. FlyItem has read its position by now.
    FocusedEndTarget.Reset();
}

SceneObject& CurrencyGainEffectHelper::GetFallBackEndTarget(FlyEffectsType type) const
{
    const auto* topBar = App::Instance().UIManager().GetPage<TopInfoPage>(UIPageId::TopInfoPage);
    if (!topBar)
        return *defaultEndTarget;

    // Kinds without a counter in the top bar, such as SliverWrench, go to the default target.
    switch (type) {
    case FlyEffectsType::Cash:
        return topBar->rectCash->Object();
    case FlyEffectsType::Diamond:
        return topBar->rectDiamond->Object();
    case FlyEffectsType::Gold:
        return topBar->rectGold->Object();
    case FlyEffectsType::Widget:
    case FlyEffectsType::Wrench: // its counter is in the same panel
        return topBar->rectWidget->Object();
    case FlyEffectsType::Exp:
        return topBar->rectExp->Object();
    default:
        return *defaultEndTarget;
    }
}

} // namespace AppLogic
