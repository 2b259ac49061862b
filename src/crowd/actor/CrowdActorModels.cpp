#include "crowd/actor/CrowdActorModels.h"

#include "config/TableManager.h"
#include "config/rows/Crowd.h"
#include "framework/assets/GameAssetHelper.h"
#include "platform/core/OrderedMap.h"
#include "platform/core/RunState.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"
#include "platform/tasks/Running.h"
#include "rendering/skinned/FastSkinMesh.h"
#include "rendering/skinned/SkeletalMeshAsset.h"
#include "rendering/skinned/SkeletonAsset.h"
#include "rendering/skinned/VertexAnimTextureGroupManager.h"

namespace AppLogic {
namespace {

struct Models {
    OrderedMap<std::string, Link<const Template>> ByPath;
    Running<> FastSkinAssetInit;
};

/// What several models share is prepared only once: both steps pass over what is done.
Task<> PrepareAnimations(std::vector<SkeletalMeshAsset*> meshAssets)
{
    for (const SkeletalMeshAsset* meshAsset : meshAssets)
        co_await meshAsset->Skeleton->Init(/*reset=*/false, /*async=*/true);
    co_await VertexAnimTextureGroupManager::Init(std::move(meshAssets), /*async=*/true);
}

} // namespace

void CrowdActorModels::InitAssetReference()
{
    Models& models = RunState<Models>();
    std::vector<SkeletalMeshAsset*> meshAssets;
    for (const CrowdActorInfo& kind : TableManager::Tables().TbCrowdActor.DataList()) {
        const Template* model = GameAssetHelper::FindAsset<Template>(kind.ActorPrefabPath);
        if (!model || !models.ByPath.TryAdd(kind.ActorPrefabPath, model))
            continue;
        const std::unique_ptr<SceneObject> sample = model->Inspect();
        const auto* skin = sample->FirstBelow<FastSkinMesh>();
        if (skin && skin->Skeleton() && std::ranges::count(meshAssets, skin->SkeletalMeshAsset()) == 0)
            meshAssets.push_back(skin->SkeletalMeshAsset());
    }
    models.FastSkinAssetInit = Start(PrepareAnimations(std::move(meshAssets)));
}

Task<> CrowdActorModels::WaitFastSkinAssetInit()
{
    co_await Until([] { return !RunState<Models>().FastSkinAssetInit.IsRunning(); });
}

const Template* CrowdActorModels::Find(std::string_view actorPrefabPath)
{
    const Link<const Template>* model = RunState<Models>().ByPath.Find(actorPrefabPath);
    return model ? model->Get() : nullptr;
}

} // namespace AppLogic
