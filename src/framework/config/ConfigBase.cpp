/*
 * Loads configuration assets by type name and picks the variant that fits the build. Resolve reads
 * the target and branch from BuildRuntimeConfig, tries the matching variants and falls back to the
 * default asset. A missing variant is only a null pointer, but a missing default or
 * BuildRuntimeConfig throws.
 */
#include "framework/config/ConfigBase.h"

#include "platform/content/Assets.h"
#include "platform/host/Host.h"

#include <stdexcept>

namespace Vornet {

namespace {

// The name SimConfig gives "GameConfigs/SimConfig", to which a variant adds a suffix such as
// "_IOS_CN".
std::string PathOf(std::string_view typeName)
{
    return "GameConfigs/" + std::string(typeName);
}

ConfigAsset* Load(const std::string& path, const std::type_info& type)
{
    return static_cast<ConfigAsset*>(Platform::Host::Current().Assets().Resource(path, type));
}

} // namespace

BuildRuntimeConfig& BuildRuntimeConfig::Instance()
{
    auto* config = Platform::Host::Current().Assets().Resource<BuildRuntimeConfig>("BuildRuntimeConfig");
    if (!config)
        throw std::runtime_error("The configuration asset BuildRuntimeConfig is missing");
    return *config;
}

ConfigAsset& ConfigAsset::Resolve(const Kind& kind)
{
    const GameBuildSdkTargetType target = BuildRuntimeConfig::SdkTarget();
    const GameBranchType branch = BuildRuntimeConfig::GameBranch();

    // The SDK target outranks the branch: with IOS_CN and branch A, the suffix _IOS_CN is tried
    // first, then _A, then none.
    ConfigAsset* variant = target != GameBuildSdkTargetType::None ? LoadVariant(kind, target) : nullptr;
    if (!variant && branch != GameBranchType::Default)
        variant = LoadVariant(kind, branch);
    return variant ? *variant : LoadDefault(kind);
}

ConfigAsset& ConfigAsset::LoadDefault(const Kind& kind)
{
    ConfigAsset* config = Load(PathOf(kind.Name), kind.Type);
    if (!config)
        throw std::runtime_error("The configuration asset " + PathOf(kind.Name) + " is missing");
    return *config;
}

ConfigAsset* ConfigAsset::LoadVariant(const Kind& kind, GameBuildSdkTargetType target)
{
    ConfigAsset* config = Load(PathOf(kind.Name) + "_" + Platform::ToString(target), kind.Type);
    // Marks the asset as a variant, so that IsDefault turns false.
    if (config)
        config->_sdkTarget = target;
    return config;
}

ConfigAsset* ConfigAsset::LoadVariant(const Kind& kind, GameBranchType branch)
{
    ConfigAsset* config = Load(PathOf(kind.Name) + "_" + Platform::ToString(branch), kind.Type);
    if (config)
        config->_branch = branch;
    return config;
}

} // namespace Vornet
