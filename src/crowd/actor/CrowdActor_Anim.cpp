#include "crowd/actor/CrowdActor.h"

#include "config/rows/Crowd.h"
#include "crowd/Chance.h"
#include "crowd/CrowdConfig.h"
#include "crowd/bubbles/CrowdEmojiBubble.h"
#include "framework/utility/GameUtility.h"
#include "platform/core/Log.h"
#include "platform/scene/Pools.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"
#include "platform/tasks/Running.h"
#include "rendering/skinned/FastSkinMesh.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {
namespace {

constexpr int FramesBeforeAnimApplies = 2; // so that a stop between two walks isn't seen

Task<> ShowSadBubbleDelayed(CrowdActor& actor)
{
    co_await Seconds(static_cast<float>(Host::Current().Random().Int(5, 7)));
    actor.ShowBubble(CrowdEmojiType::Sad);
}

} // namespace

const std::string& CrowdActor::AnimTag() const
{
    return _info->AnimTag;
}

void CrowdActor::Init_Anim()
{
    _currentAnim = _nextAnim = {};
    _randomAnimTime = 0;
}

void CrowdActor::PlayAnimGroup(const ActorAnimGroup* animGroup, const ActorAnimGroup* notLoopEndAnimGroup)
{
    const auto* entry = animGroup ? animGroup->GetRandomAnim(AnimTag(), /*firstPlay=*/true) : nullptr;
    if (!entry)
        return; // nothing suits this passenger: the running clip goes on
    PlayAnim(entry);
    if (std::exchange(_nextAnim.Group, animGroup) != animGroup)
        _nextAnim.NotLoopEndGroup = notLoopEndAnimGroup;
}

void CrowdActor::PlayAnim(const ActorAnimGroup::AnimConfig* animConfig)
{
    if (animConfig && std::exchange(_nextAnim.Config, animConfig) != animConfig)
        _delayApplyAnimFrame = FramesBeforeAnimApplies;
}

void CrowdActor::TickAllAnims(float deltaTime)
{
    for (CrowdActor* actor : AllActorList())
        actor->AnimTick(deltaTime);
}

void CrowdActor::AnimTick(float deltaTime)
{
    if (_currentAnim.Config != _nextAnim.Config && --_delayApplyAnimFrame < 0 && _skinMesh)
        ApplyAnim();
    if (!_currentAnim.Group)
        return;

    if (_currentAnim.NotLoopEndGroup && _skinMesh->Handle.IsAnimEnd())
        PlayAnimGroup(_currentAnim.NotLoopEndGroup);
    else if (_currentAnim.Group == _nextAnim.Group) // a group that is on its way out draws no more
        TickRandomAnim(deltaTime);
}

void CrowdActor::TickRandomAnim(float deltaTime)
{
    const ActorAnimGroup& group = *_currentAnim.Group;
    const bool isRepeatDue = _currentAnim.Config->IsRepeatRandom && !_repeatRandom && _skinMesh->Handle.IsAnimEnd();
    if (!isRepeatDue && (!group.IsRandomAnim || (_randomAnimTime -= deltaTime) > 0))
        return;

    _repeatRandom |= isRepeatDue;
    _randomAnimTime = RandomIn(group.RandomAnimInterval);
    if (isRepeatDue || GameUtility::RandomChance(group.RandomAnimProbability))
        PlayAnim(group.GetRandomAnim(AnimTag(), /*firstPlay=*/false));
}

void CrowdActor::ApplyAnim()
{
    const AnimChoice former = std::exchange(_currentAnim, _nextAnim);
    _repeatRandom = false;
    PlayCurrentClip();

    if (former.Config)
        RemoveSlotEffects(former.Config->Anim->EffectList);
    if (former.Group != _currentAnim.Group) {
        if (former.Group)
            RemoveSlotEffects(former.Group->EffectList);
        AddSlotEffects(_currentAnim.Group->EffectList);
    }
    AddSlotEffects(CurrentAnim()->EffectList);
}

void CrowdActor::PlayCurrentClip() const
{
    const ActorAnim& anim = *CurrentAnim();
    _skinMesh->Handle.PlayAnim(anim.Name, {.Speed = anim.GetPlaySpeedByMoveSpeed(_finalMoveSpeed)});
}

void CrowdActor::AddSlotEffects(std::span<const ActorSlotEffect> effects)
{
    for (const ActorSlotEffect& effect : effects)
        AddSlotEffect(effect);
}

void CrowdActor::RemoveSlotEffects(std::span<const ActorSlotEffect> effects)
{
    for (const ActorSlotEffect& effect : effects)
        RemoveSlotEffect(effect);
}

void CrowdActor::AddSlotEffect(const ActorSlotEffect& effectInfo)
{
    AttachSlotEffect(_slotEffectList.emplace_back(ActorSlotEffectState{.EffectInfo = &effectInfo}));
}

void CrowdActor::RemoveSlotEffect(const ActorSlotEffect& effectInfo)
{
    const auto state = std::ranges::find(_slotEffectList, &effectInfo, &ActorSlotEffectState::EffectInfo);
    if (state == _slotEffectList.end())
        return;
    DetachSlotEffect(*state);
    _slotEffectList.erase(state);
}

void CrowdActor::AttachSlotEffect(ActorSlotEffectState& state) const
{
    if (!_currentModel)
        return;
    const std::string& slotName = state.EffectInfo->SlotName;
    SceneObject* slot = _currentModel->FirstBelowNamed(slotName);
    if (!slot) {
        Log::Warning("模型[ " + _currentModel->Name() + " ]缺少[ " + slotName + " ]插槽！");
        return;
    }
    for (const AssetLink<Template>& prop : state.EffectInfo->AssetList)
        state.InstanceList.emplace_back(Host::Current().Pools().Take(*prop, slot));
}

void CrowdActor::DetachSlotEffect(ActorSlotEffectState& state)
{
    for (const Ref<SceneObject>& instance : state.InstanceList)
        if (instance)
            Host::Current().Pools().GiveBack(*instance);
    state.InstanceList.clear();
}

void CrowdActor::ShowBubble(CrowdEmojiType emojiType)
{
    WorldUIElement& bubble = UIManager::Instance().OpenWorldUI(
        WorldUIId::CrowdEmojiBubble, *UIBubbleRoot, /*needAnim=*/true, /*needFollowTransform=*/true);
    dynamic_cast<CrowdEmojiBubble&>(bubble).SetData(emojiType);

    const bool isLetDown =
        emojiType == CrowdEmojiType::NoQueueAtTheTicketOffice || emojiType == CrowdEmojiType::WaitedTooLong;
    if (isLetDown && GameUtility::RandomIndex(100) < CrowdConfig::Current().SadBubbleAppearingProbability)
        StartFor(*this, ShowSadBubbleDelayed(*this));
}

} // namespace AppLogic
