/*
 * Puts a static front on the one current Manifest. Packages are requested there, and a step after
 * LateUpdate opens and closes bundles until the request is met or given up. Lookups turn an alias
 * or id into an address through the same manifest, then ask the host for the asset or scene under
 * it. Init has to come first: until then lookups find no entry, and loading a package or scene
 * throws.
 */
#include "framework/assets/GameAssetHelper.h"

#include "framework/assets/Manifest.h"
#include "platform/content/Assets.h"
#include "platform/core/Log.h"
#include "platform/host/Clock.h"
#include "platform/host/FrameLoop.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"

#include <fmt/format.h>

namespace Vornet {

using namespace Platform;

namespace {

struct AssetSystem {
    Manifest* CurrentManifest = nullptr;
};

Manifest* CurrentManifest()
{
    return RunState<AssetSystem>().CurrentManifest;
}

template <class Key> const Manifest::AssetEntry* FindEntry(const Key& key)
{
    return CurrentManifest() ? CurrentManifest()->FindEntry(key) : nullptr;
}

/// `failure` opens the message of what is thrown.
std::string SceneAddress(const std::string& alias, std::string_view failure)
{
    if (!CurrentManifest())
        throw std::runtime_error(fmt::format("{}, 没有清单文件, 请先尝试调用GameAssetHelper.Init()", failure));
    // The index holds addresses beside aliases, so a scene's plain address is accepted here too.
    const Manifest::AssetEntry* entry = FindEntry(alias);
    if (!entry)
        throw std::runtime_error(fmt::format("{}，资产别名[{}]不存在,请检查配置", failure, alias));
    return std::string(entry->Address);
}

} // namespace

void GameAssetHelper::Init()
{
    // A second call changes nothing, so the index isn't built again and the frame step isn't added
    // twice.
    if (CurrentManifest())
        return;

    auto& config = AssetBundleRuntimeConfig::Instance();
    if (!config.Manifest)
        throw std::runtime_error("Manifest is null");
    config.Manifest->Init(config.EnableCdn);
    // Set before the step joins the loop, because the step uses the pointer without a test. It
    // points into the config's own optional, so that manifest has to stay in place while it is
    // current.
    RunState<AssetSystem>().CurrentManifest = &*config.Manifest;
    Host::Current().FrameLoop().InsertAfter(
        Phase::LateUpdate, "GameAssetHelper", [] { CurrentManifest()->UpdateLoadState(); });
}

Task<const GameAssetPackageRuntime*> GameAssetHelper::LoadPackage(std::string packageName)
{
    GameAssetPackageRuntime* package = CurrentManifest() ? CurrentManifest()->FindPackage(packageName) : nullptr;
    if (!package)
        throw std::runtime_error("游戏资产包[" + packageName + "]，不存在！");

    CurrentManifest()->SetNeedLoad(*package, true);
    const Clock& clock = Host::Current().Clock();
    const double start = clock.RealSeconds();
    // The request is only noted above and the frame step does the work, so this waits on the
    // flags. IsNeedLoad falls when loading fails, but also when the package is released meanwhile.
    // Only a failure leaves a text to throw; after a plain release the caller gets the package
    // back with IsLoad still false.
    co_await Until([package] { return !package->IsNeedLoad || package->IsLoad; });
    if (!package->Failure.empty())
        throw std::runtime_error(package->Failure);

    Log::Info(fmt::format("游戏资产包[{}]加载耗时：{:.3f}秒", packageName, clock.RealSeconds() - start));
    co_return package;
}

void GameAssetHelper::UnloadGameAssetPackage(std::string_view packageName)
{
    if (GameAssetPackageRuntime* package = CurrentManifest() ? CurrentManifest()->FindPackage(packageName) : nullptr)
        CurrentManifest()->SetNeedLoad(*package, false);
}

Task<> GameAssetHelper::LoadScenePackage(
    std::string packageName, LoadMode loadScene1Mode, std::string sceneName1, std::string sceneName2)
{
    co_await LoadPackage(packageName);
    co_await LoadSceneAsync(sceneName1, loadScene1Mode);
    if (!sceneName2.empty())
        co_await LoadSceneAsync(sceneName2, LoadMode::Add);
}

Task<Scene*> GameAssetHelper::LoadSceneAsync(std::string alias, LoadMode mode)
{
    const std::string address = SceneAddress(alias, "加载场景失败");
    Scene* scene = co_await Host::Current().Scenes().Load(address, mode);
    if (!scene)
        throw std::runtime_error("加载场景失败, 没有找到名为[" + address + "]的场景");
    co_return scene;
}

Task<> GameAssetHelper::UnloadSceneAsync(std::string alias)
{
    const std::string address = SceneAddress(alias, "卸载场景失败");
    Scenes& scenes = Host::Current().Scenes();
    Scene* scene = scenes.Loaded(address);
    if (!scene)
        throw std::runtime_error("卸载场景失败, 此场景没有被加载过[" + address + "]");
    co_await scenes.Unload(scene);
}

bool GameAssetHelper::IsAssetExistInManifest(const AssetGuid& guid)
{
    return FindEntry(guid) != nullptr;
}

bool GameAssetHelper::IsAssetExistInManifest(std::string_view addressOrAlias)
{
    return FindEntry(addressOrAlias) != nullptr;
}

Asset* GameAssetHelper::FindAsset(std::string_view addressOrAlias, AssetTest test)
{
    const Manifest::AssetEntry* entry = FindEntry(addressOrAlias);
    // A text that the manifest doesn't know is still tried as an address. The entry matters again
    // below, where it tells a listed file that isn't loaded from one that isn't listed.
    const std::string_view address = entry ? entry->Address : addressOrAlias;

    Assets& assets = Host::Current().Assets();
    if (assets.Contains(address))
        return assets.Find(address, test);

    if (entry)
        Log::Warning(fmt::format("目标资产未加载！Address：{} AssetPath：{}", addressOrAlias, address));
    else
        Log::Warning(fmt::format("资产查找失败！Address无效，请检查资产是否被收集！ Address：{}", addressOrAlias));
    return nullptr;
}

Asset* GameAssetHelper::FindAsset(const AssetGuid& guid, AssetTest test)
{
    // Goes on by address, so both overloads share the check for loaded files and its warning.
    if (const Manifest::AssetEntry* entry = FindEntry(guid))
        return FindAsset(entry->Address, test);

    Log::Warning("资产加载失败！AssetGuid_FileId无效，请检查资产是否被收集！ AssetGuid：" + guid.ToString());
    return nullptr;
}

} // namespace Vornet
