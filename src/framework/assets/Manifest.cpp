/*
 * Indexes assets by address, alias and id, and moves bundles through their load states.
 * SetNeedLoad only changes counts and raises a flag; UpdateLoadState, called once a frame, does
 * the opening and closing that follow from them. While a requested package is incomplete the flag
 * is raised again, so the steps go on until it is loaded or given up.
 */
#include "framework/assets/Manifest.h"

#include "platform/content/Assets.h"
#include "platform/core/Log.h"
#include "platform/host/Host.h"

#include <algorithm>

namespace Vornet {

namespace {

Platform::Task<> Open(AssetBundleRuntime& bundle)
{
    try {
        co_await Platform::Host::Current().Assets().OpenBundle(bundle.Name);
    } catch (const std::exception& error) {
        // The error is kept as text, for Advance to read once the request has stopped running.
        bundle.Failure = error.what();
    }
}

} // namespace

void Manifest::Init(bool enableCdn)
{
    _enableCdn = enableCdn;
    for (const AssetBundleRuntime& bundle : AssetBundleList) {
        for (const std::string& address : bundle.Assets) {
            // Keys and entries point into the bundle list and its strings, so the lists must not
            // change after this. The first bundle that lists an address keeps it.
            _byAddress.try_emplace(address, AssetEntry{address, &bundle});
            _byGuid.try_emplace(AssetGuid::OfAddress(address), AssetEntry{address, &bundle});
        }
    }
    // Aliases come second because they copy the entry of an address already indexed. One whose
    // target is unknown is left out, and one that equals an indexed address doesn't replace it.
    for (const auto& [alias, address] : Aliases) {
        if (const AssetEntry* entry = FindEntry(address))
            _byAddress.try_emplace(alias, *entry);
    }
}

GameAssetPackageRuntime* Manifest::FindPackage(std::string_view name)
{
    const auto found = std::ranges::find(GameAssetPackages, name, &GameAssetPackageRuntime::Name);
    return found == GameAssetPackages.end() ? nullptr : &*found;
}

AssetBundleRuntime& Manifest::Bundle(std::string_view name)
{
    const auto found = std::ranges::find(AssetBundleList, name, &AssetBundleRuntime::Name);
    if (found == AssetBundleList.end())
        throw std::runtime_error("The manifest has no bundle " + std::string(name));
    return *found;
}

const Manifest::AssetEntry* Manifest::FindEntry(std::string_view addressOrAlias) const
{
    const auto found = _byAddress.find(addressOrAlias);
    return found == _byAddress.end() ? nullptr : &found->second;
}

const Manifest::AssetEntry* Manifest::FindEntry(const AssetGuid& guid) const
{
    const auto found = _byGuid.find(guid);
    return found == _byGuid.end() ? nullptr : &found->second;
}

void Manifest::SetNeedLoad(GameAssetPackageRuntime& package, bool isNeeded)
{
    // A repeated request must not count twice. If two packages list a bundle, its count is 2;
    // releasing one of them, however often, leaves 1, and the bundle stays open.
    if (package.IsNeedLoad == isNeeded)
        return;

    package.IsNeedLoad = isNeeded;
    package.IsLoad = false;
    package.Failure.clear();
    for (const std::string& name : package.AssetBundles)
        Bundle(name).RefCount += isNeeded ? 1 : -1;
    _isNeedUpdateLoadState = true;
}

void Manifest::UpdateLoadState()
{
    // The flag is lowered before the work, so that a package below can raise it for the next
    // frame.
    if (!std::exchange(_isNeedUpdateLoadState, false))
        return;

    for (AssetBundleRuntime& bundle : AssetBundleList)
        Advance(bundle);
    for (AssetBundleRuntime& bundle : AssetBundleList) {
        // Dependencies need only be open, not usable themselves, so two bundles that depend on
        // each other don't wait forever.
        if (bundle.LoadState == LoadState::LoadedAB && AreDependenciesOpen(bundle))
            bundle.LoadState = LoadState::LoadedManifest;
    }
    for (GameAssetPackageRuntime& package : GameAssetPackages) {
        if (package.IsNeedLoad && !package.IsLoad)
            Advance(package);
    }
}

void Manifest::Advance(AssetBundleRuntime& bundle)
{
    const bool isNeeded = bundle.RefCount > 0;
    switch (bundle.LoadState) {
    case LoadState::None:
        if (isNeeded)
            StartOpening(bundle);
        break;
    case LoadState::LoadingAB: // one that was released meanwhile rests here until it is asked for again
        // A failed opening goes back to None, which the packages see later in this same step.
        if (isNeeded && !bundle.CreateRequest.IsRunning())
            bundle.LoadState = bundle.Failure.empty() ? LoadState::LoadedAB : LoadState::None;
        break;
    case LoadState::LoadedAB:
    case LoadState::LoadedManifest:
        if (!isNeeded) {
            Platform::Host::Current().Assets().CloseBundle(bundle.Name);
            bundle.LoadState = LoadState::None;
        }
        break;
    }
}

void Manifest::StartOpening(AssetBundleRuntime& bundle)
{
    if (_enableCdn) {
        // The state stays None with a reason set, so the requesting package is given up in this
        // step.
        bundle.Failure = "remote delivery must be enabled in the build settings, together with the web-request modules";
        return;
    }
    bundle.Failure.clear();
    bundle.LoadState = LoadState::LoadingAB;
    bundle.CreateRequest = Platform::Start(Open(bundle));
}

bool Manifest::AreDependenciesOpen(const AssetBundleRuntime& bundle)
{
    return std::ranges::all_of(
        bundle.Dependencies, [&](const std::string& name) { return Bundle(name).LoadState >= LoadState::LoadedAB; });
}

void Manifest::Advance(GameAssetPackageRuntime& package)
{
    bool isLoad = true;
    for (const std::string& name : package.AssetBundles) {
        const AssetBundleRuntime& bundle = Bundle(name);
        if (bundle.LoadState == LoadState::None) { // it was tried in this very step
            // This clears Failure, so the reason is stored only afterwards. It also lowers the
            // counts and raises the flag, so bundles that no other package needs are closed in a
            // following step.
            SetNeedLoad(package, false);
            Platform::Log::Error(
                "游戏资产包[" + package.Name + "]加载失败！AssetBundle[" + name + "]：" + bundle.Failure);
            package.Failure = bundle.Failure; // a failed launch shows it to the player
            return;
        }
        isLoad = isLoad && bundle.LoadState == LoadState::LoadedManifest;
    }
    package.IsLoad = isLoad;
    // Nothing signals the end of an opening, so the next frame has to look again.
    if (!isLoad)
        _isNeedUpdateLoadState = true;
}

} // namespace Vornet
