/*
 * Builds and clears the lost and found scene on a map. StartNewPerformance removes the previous
 * scene, picks one random spot and places officer, dog and owner around it, with a bubble that
 * follows the spot. Actors and item are pooled shells, and Init then gives the shell the template
 * it is to show. Dispose also removes a lost item, so SpawnLostItem has to come after
 * StartNewPerformance.
 */
#include "liveops/lostfound/LostFoundPerformanceController.h"

#include "framework/assets/GameAssetHelper.h"
#include "framework/utility/ListExtensions.h"
#include "liveops/lostfound/LostFoundActors.h"
#include "liveops/lostfound/LostFoundBubble.h"
#include "platform/host/Host.h"
#include "platform/scene/Pools.h"
#include "platform/scene/Template.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

static const Template& TemplateAt(std::string_view address)
{
    // A missing asset throws with its address in the message, so callers can use the reference
    // without a check.
    if (const auto* original = GameAssetHelper::FindAsset<Template>(address))
        return *original;
    throw std::out_of_range("Lost and found: no template " + std::string(address));
}

void LostFoundPerformanceController::StartNewPerformance(const LostFoundNpcData& owner)
{
    Dispose(/*needAnim=*/false);
    // Dispose leaves its entries in the list. Without this, FirstActorPosition would look at an
    // actor of the previous scene.
    _actors.clear();

    SceneObject& spot = *RandomElement(NpcTransList);
    // The officer is spawned first, which makes his the position that FirstActorPosition returns.
    SpawnLostFoundActor(PoliceManAddress, spot.Position() + _policeManOffset, _policeManRotate);
    SpawnLostFoundActor(PoliceDogAddress, spot.Position() + _policeDogOffset, _policeDogRotate);
    SpawnLostFoundActor(owner.PrefabPath, spot.Position() + _lostOwnerOffset, _lostOwnerRotate);
    _lostFoundBubble = UIManager::Instance()
                           .OpenWorldUI(WorldUIId::LostFoundBubble, spot, /*needAnim=*/true,
                               /*needFollowTransform=*/true, _worldUIOffset)
                           .As<LostFoundBubble>();
    RefreshWorldUI();
}

SceneObject& LostFoundPerformanceController::Take(std::string_view shellAddress, Vec3 position)
{
    SceneObject& shell = Host::Current().Pools().Take(TemplateAt(shellAddress), _actorTrans.Get());
    shell.SetPosition(position);
    return shell;
}

void LostFoundPerformanceController::SpawnLostFoundActor(std::string_view address, Vec3 position, Vec3 degrees)
{
    auto& actor = *Take(ActorAddress, position).Get<LostFoundActor>();
    actor.Object().SetLocalEuler(degrees);
    actor.Init(TemplateAt(address));
    _actors.emplace_back(actor);
}

void LostFoundPerformanceController::SpawnLostItem(const LostFoundLostItemData& item)
{
    _lostItemActor = Take(ItemActorAddress, RandomElement(LostItemTransList)->Position()).Get<LostFoundItemActor>();
    _lostItemActor->Init(TemplateAt(item.PrefabPath));
}

void LostFoundPerformanceController::RefreshWorldUI()
{
    if (_lostFoundBubble)
        _lostFoundBubble->RefreshData();
}

void LostFoundPerformanceController::Dispose(bool needAnim)
{
    // The list is kept, so FirstActorPosition can still answer while the first actor fades out.
    // Actors already gone are skipped.
    for (const Ref<LostFoundActor>& actor : _actors) {
        if (actor)
            actor->Dispose(needAnim);
    }
    if (_lostItemActor)
        _lostItemActor->Dispose();
    // The link is emptied before the close, so a later Dispose or RefreshWorldUI finds no bubble
    // to act on.
    if (LostFoundBubble* bubble = std::exchange(_lostFoundBubble, {}).Get())
        UIManager::Instance().CloseWorldUI(*bubble);
}

std::optional<Vec3> LostFoundPerformanceController::FirstActorPosition() const
{
    if (_actors.empty() || !_actors.front())
        return std::nullopt;
    return _actors.front()->Object().Position();
}

} // namespace AppLogic
