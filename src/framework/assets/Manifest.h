#pragma once

#include "framework/assets/AssetGuid.h"
#include "framework/config/ConfigBase.h"
#include "platform/core/Fields.h"
#include "platform/core/OrderedMap.h"
#include "platform/tasks/Running.h"

#include <map>
#include <unordered_map>

namespace Vornet {

enum class LoadState {
    None,
    LoadingAB, // the file is being opened
    LoadedAB, // open, and waiting for the bundles that it depends on
    LoadedManifest, // usable
};

/// One packed file of assets.
struct AssetBundleRuntime {
    std::string Name;
    std::vector<std::string> Dependencies; // bundles that hold what this one's assets name
    std::vector<std::string> Assets; // addresses

    Vornet::LoadState LoadState = Vornet::LoadState::None;
    int RefCount = 0; // requested packages that list it
    Platform::Running<> CreateRequest;
    std::string Failure; // why the last opening failed

    template <class F> void Fields(F& f) { FIELDS(f, Name, Dependencies, Assets); }
};

/// Bundles that are asked for together, with all that they depend on.
struct GameAssetPackageRuntime {
    std::string Name;
    std::vector<std::string> AssetBundles;

    bool IsNeedLoad = false; // requested
    bool IsLoad = false;
    std::string Failure; // why the last request was given up

    template <class F> void Fields(F& f) { FIELDS(f, Name, AssetBundles); }
};

/// What the content build says about packages, bundles and assets, and how far each of them is loaded.
class Manifest {
public:
    struct AssetEntry {
        std::string_view Address;
        const AssetBundleRuntime* Bundle = nullptr;
    };

    std::vector<GameAssetPackageRuntime> GameAssetPackages;
    std::vector<AssetBundleRuntime> AssetBundleList;
    Platform::OrderedMap<std::string, std::string> Aliases; // to addresses

    template <class F> void Fields(F& f) { FIELDS(f, GameAssetPackages, AssetBundleList, Aliases); }

    void Init(bool enableCdn);

    GameAssetPackageRuntime* FindPackage(std::string_view name);
    AssetBundleRuntime& Bundle(std::string_view name);
    const AssetEntry* FindEntry(std::string_view addressOrAlias) const;
    const AssetEntry* FindEntry(const AssetGuid& guid) const;

    void SetNeedLoad(GameAssetPackageRuntime& package, bool isNeeded);

    /// The frame step: opens and closes bundles as their counts say.
    void UpdateLoadState();

private:
    void Advance(AssetBundleRuntime& bundle);
    void StartOpening(AssetBundleRuntime& bundle);
    bool AreDependenciesOpen(const AssetBundleRuntime& bundle);
    void Advance(GameAssetPackageRuntime& package);

    std::unordered_map<std::string_view, AssetEntry> _byAddress; // aliases too
    std::map<AssetGuid, AssetEntry> _byGuid;
    bool _enableCdn = false;
    bool _isNeedUpdateLoadState = false;
};

/// Written by the content build.
struct AssetBundleRuntimeConfig : GameConfig<AssetBundleRuntimeConfig> {
    std::optional<Vornet::Manifest> Manifest;
    bool EnableCdn = false; // remote delivery, which is refused

    template <class F> void Fields(F& f) { FIELDS(f, Manifest, EnableCdn); }
};

} // namespace Vornet
