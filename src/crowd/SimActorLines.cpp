#include "crowd/SimActorLines.h"

#include "config/TableManager.h"
#include "config/rows/Crowd.h"
#include "crowd/Chance.h"
#include "crowd/CrowdConfig.h"
#include "crowd/CrowdManager.h"
#include "crowd/actor/CrowdActor.h"
#include "crowd/bubbles/SimActorLinesBubble.h"
#include "framework/time/AppTimeUtil.h"
#include "platform/graphics/Camera.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/pictures/Sprite.h"
#include "progression/guides/TutorialManager.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {
namespace {

constexpr float MetresTowardsCamera = 20; // in front of the other bubbles

SimActorLinesBubble& OpenBubble(SceneObject& target, const Vec3& offset)
{
    return dynamic_cast<SimActorLinesBubble&>(UIManager::Instance().OpenWorldUI(
        WorldUIId::SimActorLinesBubble, target, /*needAnim=*/true, /*needFollowTransform=*/true, offset));
}

} // namespace

void SimActorLines::Init()
{
    _containers.clear();
    for (const SimActorLinesContainerInfo& info : TableManager::Tables().TbSimActorLinesContainer.DataList())
        _containers.TryAdd(info.Id, {.Info = &info});
}

void SimActorLines::TriggerSimActorLine(SceneObject& target, int containerId, int actorLineGroupId)
{
    Container* container = _containers.Find(containerId);
    const double now = AppTimeUtil::GetNow();
    if (!container || container->Bubble || now <= container->RestsUntil)
        return;
    if (TutorialManager::IsGuideRunning()) // it has the word
        return;

    const SimActorLinesContainerInfo& info = *container->Info;
    container->RestsUntil = now + RandomIn({info.CoolDownDurationRange.Min, info.CoolDownDurationRange.Max});
    const Camera* camera = Camera::Main();
    container->Bubble = OpenBubble(target, camera ? -MetresTowardsCamera * camera->Object().Forward() : Vec3(0));
    container->Bubble->SetData(containerId, actorLineGroupId, info.DisplayDuration, info.DisplayDelay);
}

void SimActorLines::DisposeSimActorLinesBubble(int containerId)
{
    Container* container = _containers.Find(containerId);
    if (SimActorLinesBubble* bubble = container ? std::exchange(container->Bubble, {}).Get() : nullptr)
        UIManager::Instance().CloseWorldUI(*bubble);
}

void SimActorLines::TriggerSimActorLineDirect(
    SceneObject& target, std::string_view idtStr, SimActorLinesEmojiType emojiType, float duration, float delay)
{
    OpenBubble(target, Vec3(0)).SetDataDirect(idtStr, emojiType, duration, delay);
}

const SimActorLinesInfo* SimActorLines::GetSimActorLines(int actorLineGrpId)
{
    const SimActorLinesGroupInfo* group = TableManager::Tables().TbSimActorLinesGroup.GetOrDefault(actorLineGrpId);
    if (!group || group->LinesInGrp.empty())
        return nullptr;
    const auto* line = RandomByWeight(group->LinesInGrp, [](const SimActorLinesInfo& info) { return info.Weight; });
    return line ? line : &group->LinesInGrp.front();
}

Sprite* SimActorLines::GetSimActorLinesEmojiSprite(SimActorLinesEmojiType emojiType)
{
    const AssetLink<Sprite>* sprite = CrowdConfig::Current().EmojiIconDict.Find(emojiType);
    return sprite ? sprite->Get() : nullptr;
}

void ActorLinesTask::Run(const CrowdActor& actor) const
{
    CrowdManager::Instance().Lines().TriggerSimActorLine(*actor.UIBubbleRoot, ContainerId, ActorLineGroupId);
}

void FacilityLinesTask::Run(SceneObject& facilityRoot) const
{
    CrowdManager::Instance().Lines().TriggerSimActorLine(facilityRoot, ContainerId, ActorLineGroupId);
}

} // namespace AppLogic
