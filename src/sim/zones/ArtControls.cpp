/*
 * Switches art to match the level and state of a zone or facility, and plays effects when a level
 * is gained. The level art remembers which look is active and which one stands for it in
 * highlights. The particle controls gather their topmost effects once in Started, and each Play
 * then starts those together with the active effects below them.
 */
#include "sim/zones/ArtControls.h"

#include "platform/graphics/WorldEffect.h"
#include "platform/scene/Layers.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>

namespace AppLogic {
namespace {

void SetAllActive(const std::vector<Link<SceneObject>>& objects, bool active)
{
    for (const Link<SceneObject>& object : objects) {
        // Empty links are passed over, so a list may have gaps.
        if (object)
            object->SetActive(active);
    }
}

/// Puts the tree in the map camera's sight, and gives those of its effects that are no part of another.
std::vector<WorldEffect*> PrepareEffects(SceneObject& root, bool activeOnly)
{
    root.SetLayerOfTree(Layers::Sim);
    std::vector<WorldEffect*> effects = root.AllBelow<WorldEffect>(activeOnly);
    // An effect directly under another effect is dropped, because playing the upper one plays it
    // too. Of A with a child B, only A is kept. Just the direct parent is looked at.
    std::erase_if(effects, [](const WorldEffect* effect) {
        const SceneObject* parent = effect->Object().Parent();
        return parent && parent->Get<WorldEffect>();
    });
    return effects;
}

void PlayWithItsParts(const WorldEffect& topEffect)
{
    // Searched at each call, so parts that are inactive at that moment stay out.
    for (WorldEffect* effect : topEffect.Object().AllBelow<WorldEffect>(/*activeOnly=*/true))
        effect->Play();
}

} // namespace

const ArtUpgradableItemLevelInfo* ArtControlUpgradable::TryGetMaxAvailableArt(int targetLevel) const
{
    const ArtUpgradableItemLevelInfo* best = nullptr;
    for (const ArtUpgradableItemLevelInfo& entry : UpgradableItemLevelArts) {
        // Starting from -1 lets a look of level 0 count, and the strict comparison keeps the first
        // entry of a level. With entries at 1, 3, 3 and 5 and a target of 4, the first 3 wins.
        if (entry.Level <= targetLevel && entry.Level > (best ? best->Level : -1))
            best = &entry;
    }
    return best;
}

void ArtControlUpgradable::UpdateArt(int targetLevel)
{
    const ArtUpgradableItemLevelInfo* chosen = TryGetMaxAvailableArt(targetLevel);
    _currentActiveArt = chosen;
    for (const ArtUpgradableItemLevelInfo& entry : UpgradableItemLevelArts)
        entry.Art->SetActive(chosen && entry.Level == chosen->Level);
    if (chosen)
        _artUsedForHighlight = chosen->Art;

    // What isn't built yet is highlighted by its level 1 look. If there is none, the link keeps
    // what it had.
    if (!chosen || chosen->Level == 0) {
        const auto firstLook = std::ranges::find(UpgradableItemLevelArts, 1, &ArtUpgradableItemLevelInfo::Level);
        if (firstLook != UpgradableItemLevelArts.end())
            _artUsedForHighlight = firstLook->Art;
    }
}

void ArtControlUpgradable::DisableAllArt()
{
    // Only the active look is forgotten; the art for highlights stays as it was.
    _currentActiveArt = nullptr;
    for (const ArtUpgradableItemLevelInfo& entry : UpgradableItemLevelArts)
        entry.Art->SetActive(false);
}

void ArtControlDevZoneState::UpdateState(DevZoneState state, DevZoneProspects prospects)
{
    _currentState = state;
    // The calls run in order, so an object that is in two lists ends as the later one sets it.
    SetAllActive(BeforeBuildArts, state == DevZoneState::Inactive || state == DevZoneState::Unbuilt);
    SetAllActive(BuiltArts, state == DevZoneState::Operational);
    SetAllActive(UpgradingArts, state == DevZoneState::UnderConstruction || state == DevZoneState::Upgrading);
    SetAllActive(CanBuildArts, prospects.CanBuild);
    SetAllActive(CanUpgradeArts, prospects.CanUpgrade);
    SetAllActive(CannotBuildArts, prospects.CannotBuild);
}

void ArtControlUpgradeParticle::Started()
{
    // Inactive effects are gathered too, as Play activates them itself.
    _topEffects = PrepareEffects(Object(), /*activeOnly=*/false);
}

void ArtControlUpgradeParticle::Play()
{
    for (const WorldEffect* effect : _topEffects) {
        // Has to come before the playing, which finds active effects only.
        effect->Object().SetActive(true);
        PlayWithItsParts(*effect);
    }
}

void ArtControlReachMaxLvParticle::Started()
{
    // Play activates nothing here, so effects that are inactive now are left out.
    _topEffects = PrepareEffects(Object(), /*activeOnly=*/true);
}

void ArtControlReachMaxLvParticle::Play()
{
    for (const WorldEffect* effect : _topEffects)
        PlayWithItsParts(*effect);
}

void GamePlayControlEnableWhenBuilt::Set(bool isBuilt)
{
    SetAllActive(EnableWhenBuiltObjList, isBuilt);
}

} // namespace AppLogic
