#include "liveops/lostfound/LostFoundActors.h"

#include "app/App.h"
#include "app/states/FeaturePageStates.h"
#include "crowd/actor/Luggage.h"
#include "framework/audio/AudioManager.h"
#include "liveops/lostfound/LostFoundManager.h"
#include "platform/graphics/Renderer.h"
#include "platform/host/Host.h"
#include "platform/scene/BoxShape.h"
#include "platform/scene/Layers.h"
#include "platform/scene/Pools.h"
#include "platform/scene/SceneObject.h"

namespace AppLogic {

void LostFoundActor::Init(const Template& model)
{
    _objNPC = Host::Current().Pools().Take(model, &Object());
    _objNPC->SetLocalPosition(Vec3(0));
    _fadeAmount = 0;
    _fading = Fade(1);
}

Tween LostFoundActor::Fade(float to)
{
    // Characters share one material, so the amount is the renderer's own.
    const auto show = [this, renderer = Ref(*_objNPC->FirstBelow<MeshRenderer>())](float amount) {
        static const PropertyId fadeAmount = PropertyIdOf("_FadeAmount");
        _fadeAmount = amount;
        renderer->Values.SetFloat(fadeAmount, amount);
    };
    return Vary(_fadeAmount, to, {.Seconds = 1, .Easing = Ease::InOutQuad}, show).For(*this);
}

void LostFoundActor::Dispose(bool needAnim)
{
    if (needAnim) {
        _fading = Fade(0).OnEnd([this] { Dispose(/*needAnim=*/false); });
        return;
    }
    _fading.Stop();
    Host::Current().Pools().GiveBack(*_objNPC);
    Host::Current().Pools().GiveBack(Object());
}

void LostFoundItemActor::Init(const Template& model)
{
    _currItem = Host::Current().Pools().Take(model, _transSpawnItemRoot.Get());
    _currItem->SetLayerOfTree(Layers::Sim);
    _currItem->SetLocalPosition(Vec3(0));
    SceneObject& look = *_currItem->Get<Luggage>()->Root;
    look.SetLocalPosition(Vec3(0));
    look.SetLocalEuler(Vec3(0));
    look.SetLocalScale(Vec3(1));
    _clickArea->SwitchOn(false); // for this frame: the tap that has placed it mustn't find it
}

void LostFoundItemActor::Update()
{
    if (!_clickArea->IsSwitchedOn())
        _clickArea->SwitchOn(true);
}

void LostFoundItemActor::Dispose()
{
    Host::Current().Pools().GiveBack(*_currItem);
    Host::Current().Pools().GiveBack(Object());
}

void LostFoundItemActor::Selected()
{
    if (!App::Instance().LostFoundManager().SetWaitingClaim())
        return;
    AudioManager::PlaySound(AudioClipName::BubbleClick);
    LostFoundPageState::TryGoTo(/*pushToStack=*/true);
}

} // namespace AppLogic
