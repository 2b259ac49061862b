#include "crowd/actor/CrowdActor.h"

#include "config/TableManager.h"
#include "config/rows/Crowd.h"
#include "crowd/CrowdConfig.h"
#include "crowd/actor/Crowd.h"
#include "crowd/actor/CrowdActorModels.h"
#include "crowd/ai/CrowdActorAi.h"
#include "platform/host/Host.h"
#include "platform/scene/Pools.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "rendering/skinned/FastSkinMesh.h"

#include <algorithm>
#include <memory_resource>

namespace AppLogic {
namespace {

constexpr size_t UsualPathLength = 64;

std::pmr::memory_resource& PassengerMemory()
{
    static std::pmr::unsynchronized_pool_resource memory;
    return memory;
}

SceneObject& MakeContainer()
{
    Scenes& scenes = Host::Current().Scenes();
    SceneObject& container = scenes.Make("CrowdActorContainer");
    scenes.KeepAlive(container);
    return container;
}

void Dress(const FastSkinMesh& model, int number)
{
    const auto& [skins, hairs, shirts] = CrowdConfig::Current().GuestColours;
    const auto inTurn = [number](const std::vector<Colour>& colours) { return colours.at(number % colours.size()); };
    model.SetOwnColours(inTurn(skins), inTurn(hairs), inTurn(shirts));
}

} // namespace

void* CrowdActor::operator new(size_t size)
{
    return PassengerMemory().allocate(size);
}

void CrowdActor::operator delete(void* memory, size_t size)
{
    PassengerMemory().deallocate(memory, size);
}

CrowdActor& CrowdActor::Spawn(
    int crowdActorId, const Vec3& position, const Quat& rotation, bool forceDisableLuggage, std::string_view crowdName)
{
    const CrowdActorInfo& kind =
        TableManager::Tables().TbCrowdActor.Get(crowdActorId); // throws before anything is made
    Crowd& crowd = TheCrowd();
    if (!crowd.Container)
        crowd.Container = MakeContainer();

    SceneObject& object =
        Host::Current().Pools().Take(*CrowdConfig::Current().CrowdActorBasePrefab, crowd.Container.Get());
    CrowdActor& actor = object.GetOrAdd<CrowdActor>();
    if (actor._number < 0) {
        actor._number = crowd.NextNumber++;
        actor._movePath.reserve(UsualPathLength);
    }
    object.SetName(crowdName.empty() ? "CrowdActor_" + std::to_string(actor._number) : std::string(crowdName));
    actor._aside = Vec3(0);
    actor.SetPositionAndRotation(position, rotation);
    actor.SittWaitTimeout = false;
    actor.Init(kind.Id, forceDisableLuggage, /*isNotInit=*/false);

    actor._isLive = true;
    crowd.AllActorList.push_back(&actor);
    return actor;
}

void CrowdActor::Init(int crowdActorId, bool forceDisableLuggage, bool isNotInit)
{
    _info = &TableManager::Tables().TbCrowdActor.Get(crowdActorId);
    if (!isNotInit)
        Init_Anim();
    _boardingMoveSpeedRate = _leaveTerminalMoveSpeedFactor = 1;
    UpdateFinalMoveSpeed();

    DisposeLuggage();
    InstantiateModel(_info->ActorPrefabPath);
    SetCurrentModelVisible(true);
    if (!forceDisableLuggage)
        InitLuggage();
}

void CrowdActor::InstantiateModel(const std::string& prefabPath)
{
    const Template* model = CrowdActorModels::Find(prefabPath);
    if (!model || model == _currentModelTemplate)
        return;

    const float progress = _skinMesh ? _skinMesh->Handle.AnimProgress() : 0;
    ReleaseModel();
    _currentModelTemplate = model;
    _currentModel = Host::Current().Pools().Take(*model, &Object());
    _skinMesh = _currentModel->FirstBelow<FastSkinMesh>();
    if (_skinMesh)
        Dress(*_skinMesh, _number);

    if (_skinMesh && _currentAnim.Config) {
        PlayCurrentClip();
        _skinMesh->Handle.SetAnimProgress(progress);
    }
    for (ActorSlotEffectState& state : _slotEffectList)
        AttachSlotEffect(state);
}

void CrowdActor::ReleaseModel()
{
    for (ActorSlotEffectState& state : _slotEffectList)
        DetachSlotEffect(state);
    if (_skinMesh)
        _skinMesh->Handle.StopAnim();
    if (_currentModel)
        Host::Current().Pools().GiveBack(*_currentModel);
    _currentModelTemplate = nullptr;
}

void CrowdActor::Despawn()
{
    if (!_isLive)
        return;
    Unlist();
    SetAi(nullptr);
    StopMove();
    DisposeLuggage();
    ReleaseModel();
    _slotEffectList.clear();
    Host::Current().Pools().GiveBack(Object());
}

void CrowdActor::DespawnAll()
{
    const std::vector<CrowdActor*>& actors = AllActorList();
    while (!actors.empty())
        actors.back()->Despawn();
}

void CrowdActor::Destroyed()
{
    if (IsMoving())
        LeaveMoveList();
    if (_isLive)
        Unlist();
}

void CrowdActor::Unlist()
{
    _isLive = false;
    Crowd& crowd = TheCrowd();
    const auto place = std::ranges::find(crowd.AllActorList, this);
    if (place - crowd.AllActorList.begin() <= crowd.AiPassIndex)
        --crowd.AiPassIndex;
    crowd.AllActorList.erase(place);
}

const std::vector<CrowdActor*>& CrowdActor::AllActorList()
{
    return TheCrowd().AllActorList;
}

void CrowdActor::SetAi(CrowdActorAi* ai)
{
    if (CrowdActorAi* former = std::exchange(_ai, nullptr))
        former->Stop();
    _ai = ai;
    if (!ai)
        return;
    ai->Start(*this);
    _aiTickCd = ai->NeedAiTickInterval();
}

void CrowdActor::TickAllAi(float unscaledDeltaTime)
{
    Crowd& crowd = TheCrowd();
    for (crowd.AiPassIndex = 0; crowd.AiPassIndex < std::ssize(crowd.AllActorList); ++crowd.AiPassIndex)
        crowd.AllActorList[crowd.AiPassIndex]->AiTick(unscaledDeltaTime);
}

void CrowdActor::AiTick(float unscaledDeltaTime)
{
    if (!_ai)
        return;
    if (_aiTickCd <= 0) {
        _aiTickCd = _ai->NeedAiTickInterval();
        _ai->Tick();
    }
    _aiTickCd -= unscaledDeltaTime;
}

void CrowdActor::SetShowPlace(const Vec3& position, const Quat& rotation)
{
    _showPosition = position;
    _showRotation = rotation;
}

void CrowdActor::SetPositionAndRotation(const Vec3& position, const Quat& rotation)
{
    SetShowPlace(position, rotation);
    Object().SetLocalPosition(position);
    Object().SetLocalRotation(rotation);
}

void CrowdActor::PlaceAll()
{
    const std::vector<CrowdActor*>& actors = AllActorList();
    for (size_t i = 0; i < actors.size(); ++i) {
        __builtin_prefetch(&SoonAfter(i, actors).Object().LocalPosition());
        const CrowdActor* actor = actors[i];
        // Passengers who stand still are not touched, so the scene keeps what it has worked out from their place.
        SceneObject& object = actor->Object();
        if (const Vec3 drawn = actor->DrawnPosition(); object.LocalPosition() != drawn)
            object.SetLocalPosition(drawn);
        if (object.LocalRotation() != actor->_showRotation)
            object.SetLocalRotation(actor->_showRotation);
    }
}

void CrowdActor::SetCurrentModelVisible(bool visible)
{
    if (_currentModel)
        _currentModel->SetActive(visible);
    _currentModelVisible = visible;
}

} // namespace AppLogic
