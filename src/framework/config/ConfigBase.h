#pragma once

#include "platform/content/Asset.h"
#include "platform/core/Enums.h"
#include "platform/core/Fields.h"
#include "platform/core/RunState.h"
#include "platform/core/TypeName.h"

#include <optional>
#include <typeinfo>

namespace Vornet {

NAMED_ENUM(GameBuildSdkTargetType, int, None, Android_GooglePlay, IOS_GL, IOS_CN, WebGl_WeiXin);
NAMED_ENUM(GameBranchType, int, Default, A, B, C);

/// What this build was made for. It chooses among the variants of every configuration asset.
class BuildRuntimeConfig : public Platform::Asset {
public:
    static BuildRuntimeConfig& Instance(); // throws when it is missing
    static GameBuildSdkTargetType SdkTarget() { return Instance()._sdkTarget; }
    static GameBranchType GameBranch() { return Instance()._gameBranch; }

    template <class F> void Fields(F& f) { FIELDS(f, _sdkTarget, _gameBranch); }

private:
    GameBuildSdkTargetType _sdkTarget = GameBuildSdkTargetType::None;
    GameBranchType _gameBranch = GameBranchType::Default;
};

/// A loaded configuration asset, which knows what variant it is.
class ConfigAsset : public Platform::Asset {
public:
    std::optional<GameBuildSdkTargetType> SdkTarget() const { return _sdkTarget; }
    std::optional<GameBranchType> Branch() const { return _branch; }
    bool IsDefault() const { return !_sdkTarget && !_branch; }

protected:
    struct Kind {
        std::string_view Name;
        const std::type_info& Type;
    };

    static ConfigAsset& Resolve(const Kind& kind);
    static ConfigAsset& LoadDefault(const Kind& kind);
    static ConfigAsset* LoadVariant(const Kind& kind, GameBuildSdkTargetType target);
    static ConfigAsset* LoadVariant(const Kind& kind, GameBranchType branch);

private:
    std::optional<GameBuildSdkTargetType> _sdkTarget;
    std::optional<GameBranchType> _branch;
};

/// The one instance of a configuration type, read on first use from content/configs/<T>.json or a variant of it.
template <class T> class ConfigBase : public ConfigAsset {
public:
    /// The variant for the build's SDK target, else that for its branch, else the default asset. Only tests change it.
    static T& Instance()
    {
        Platform::Link<ConfigAsset>& chosen = Platform::RunState<Choice>().Instance;
        if (!chosen)
            chosen = Resolve(OwnKind());
        return static_cast<T&>(*chosen);
    }

    static T& DefaultInstance() { return static_cast<T&>(LoadDefault(OwnKind())); } // throws when it is missing

    /// None when there is no such variant.
    static T* GetInstance(GameBuildSdkTargetType target) { return static_cast<T*>(LoadVariant(OwnKind(), target)); }
    static T* GetInstance(GameBranchType branch) { return static_cast<T*>(LoadVariant(OwnKind(), branch)); }

private:
    struct Choice {
        Platform::Link<ConfigAsset> Instance;
    };

    static Kind OwnKind() { return {Platform::TypeName<T>(), typeid(T)}; }
};

/// `struct SimConfig : GameConfig<SimConfig>`, with `Fields`, and registered in its room's list of types.
template <class T> using GameConfig = ConfigBase<T>;

} // namespace Vornet
