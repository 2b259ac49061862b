#pragma once

#include "app/Prelude.h"
#include "config/enums/CrowdEnums.h"
#include "platform/core/OrderedMap.h"

namespace cfg {
struct SimActorLinesContainerInfo;
struct SimActorLinesInfo;
} // namespace cfg
namespace Platform {
class SceneObject;
class Sprite;
} // namespace Platform

namespace AppLogic {

class CrowdActor;
class SimActorLinesBubble;

/// What passengers and facilities say. Each container shows one bubble at a time, and rests between two.
class SimActorLines {
public:
    void Init();

    /// A line of that group over the target, unless the container is speaking or resting.
    void TriggerSimActorLine(SceneObject& target, int containerId, int actorLineGroupId);
    /// Closes the container's bubble, which calls this when its time is up.
    void DisposeSimActorLinesBubble(int containerId);

    /// A given line, which belongs to no container.
    static void TriggerSimActorLineDirect(
        SceneObject& target, std::string_view idtStr, SimActorLinesEmojiType emojiType, float duration, float delay);

    /// One line of the group by weight; none when there is no such group, or it is empty.
    static const SimActorLinesInfo* GetSimActorLines(int actorLineGrpId);
    static Sprite* GetSimActorLinesEmojiSprite(SimActorLinesEmojiType emojiType);

private:
    struct Container {
        const SimActorLinesContainerInfo* Info = nullptr;
        double RestsUntil = 0; // Unix seconds
        Ref<SimActorLinesBubble> Bubble;
    };

    OrderedMap<int, Container> _containers;
};

/// A line that a node of the crowd-flow graph has somebody say.
struct SimActorLinesTask {
    int ContainerId = 0;
    int ActorLineGroupId = 0;

    template <class F> void Fields(F& f) { FIELDS(f, ContainerId, ActorLineGroupId); }
};

struct ActorLinesTask : SimActorLinesTask {
    void Run(const CrowdActor& actor) const;
};

struct FacilityLinesTask : SimActorLinesTask {
    void Run(SceneObject& facilityRoot) const;
};

} // namespace AppLogic
