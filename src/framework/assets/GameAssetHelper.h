#pragma once

#include "framework/assets/AssetGuid.h"
#include "platform/content/Asset.h"
#include "platform/tasks/Task.h"

#include <string>

namespace Platform {
class Scene;
enum class LoadMode;
} // namespace Platform

namespace Vornet {

struct GameAssetPackageRuntime;

/// Loads named packages of bundles, and finds assets and scenes in what is loaded. Nothing is loaded on demand.
class GameAssetHelper {
public:
    /// Indexes the manifest and joins the frame loop.
    static void Init();

    /// Ends when the package is loaded or no longer requested. Throws for an unknown name or an unreadable bundle.
    static Platform::Task<const GameAssetPackageRuntime*> LoadPackage(std::string packageName);

    /// Requests aren't counted: one release ends them all. A bundle stays while a requested package lists it.
    static void UnloadGameAssetPackage(std::string_view packageName);

    /// The package, then the first scene in that mode, then the second, if one is named, in addition.
    static Platform::Task<> LoadScenePackage(std::string packageName, Platform::LoadMode loadScene1Mode,
        std::string sceneName1, std::string sceneName2 = {});

    // Scenes go by their aliases. Both throw when they can't begin.
    static Platform::Task<Platform::Scene*> LoadSceneAsync(std::string alias, Platform::LoadMode mode);
    static Platform::Task<> UnloadSceneAsync(std::string alias);

    static bool IsAssetExistInManifest(const AssetGuid& guid);
    static bool IsAssetExistInManifest(std::string_view addressOrAlias);

    /// The file's first asset of that type. None, with a warning, when the file is unknown or not loaded.
    template <class T> static T* FindAsset(std::string_view addressOrAlias)
    {
        return static_cast<T*>(FindAsset(addressOrAlias, &Platform::IsAssetOf<T>));
    }
    template <class T> static T* FindAsset(const AssetGuid& guid)
    {
        return static_cast<T*>(FindAsset(guid, &Platform::IsAssetOf<T>));
    }

private:
    static Platform::Asset* FindAsset(std::string_view addressOrAlias, Platform::AssetTest test);
    static Platform::Asset* FindAsset(const AssetGuid& guid, Platform::AssetTest test);
};

} // namespace Vornet
