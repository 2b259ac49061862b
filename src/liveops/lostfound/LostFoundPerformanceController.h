/*
 * Declares the component that holds a map's lost and found spots and the actors, item and bubble
 * now on show. The spots and offsets are listed in Fields, while the three Refs are filled at run
 * time and tested before use, as what they point to can vanish first.
 */
#pragma once

#include "app/Prelude.h"
#include "config/rows/LostAndFound.h"
#include "platform/scene/SceneObject.h"

#include <optional>

namespace AppLogic {

class LostFoundActor;
class LostFoundBubble;
class LostFoundItemActor;

/// A map's stage for lost and found: where the owner may wait with officer and dog, and where the item may lie.
class LostFoundPerformanceController final : public Component {
public:
    // The first two are the empty shells handed to Take. The police addresses are the looks that
    // Init puts into such a shell.
    static constexpr std::string_view ActorAddress = "Assets/Airport/Prefabs/LostFound/LostFoundActor.prefab",
                                      ItemActorAddress = "Assets/Airport/Prefabs/LostFound/LostFoundItemActor.prefab",
                                      PoliceManAddress =
                                          "Assets/Airport/Prefabs/LostFound/NPC/LostFound_PoliceMan.prefab",
                                      PoliceDogAddress =
                                          "Assets/Airport/Prefabs/LostFound/NPC/LostFound_PoliceDog.prefab";

    // One entry is drawn at random from the list concerned, so a list needs an entry before its
    // spawn method is called.
    std::vector<Link<SceneObject>> NpcTransList, LostItemTransList;

    template <class F> void Fields(F& f)
    {
        f("_npcTransList", NpcTransList);
        f("_lostItemTransList", LostItemTransList);
        f("actorTrans", _actorTrans);
        FIELDS(f, _policeManOffset, _policeDogOffset, _lostOwnerOffset);
        FIELDS(f, _policeManRotate, _policeDogRotate, _lostOwnerRotate, _worldUIOffset);
    }

    void StartNewPerformance(const LostFoundNpcData& owner);
    void SpawnLostItem(const LostFoundLostItemData& item);
    void RefreshWorldUI();
    void Dispose(bool needAnim);
    // Empty before the first performance, and again once the first actor is gone.
    std::optional<Vec3> FirstActorPosition() const;

private:
    SceneObject& Take(std::string_view shellAddress, Vec3 position);
    void SpawnLostFoundActor(std::string_view address, Vec3 position, Vec3 degrees);

    Link<SceneObject> _actorTrans;
    // Added to the chosen spot's position: with the spot at x = 10, the officer stands at 10.4 and
    // the dog at 9.6, while the owner is 1 further along z.
    Vec3 _policeManOffset{0.4f, 0, 0}, _policeDogOffset{-0.4f, 0, 0}, _lostOwnerOffset{0, 0, 1};
    Vec3 _policeManRotate{0, -10, 0}, _policeDogRotate{0, 10, 0}, _lostOwnerRotate{0, 180, 0};
    Vec3 _worldUIOffset{-1, 4.5f, 2};

    std::vector<Ref<LostFoundActor>> _actors; // each goes dead when it has faded out
    Ref<LostFoundItemActor> _lostItemActor;
    Ref<LostFoundBubble> _lostFoundBubble;
};

} // namespace AppLogic
