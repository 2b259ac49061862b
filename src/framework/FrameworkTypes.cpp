/*
 * Adds the framework's types to the registry that the caller passes in, the configuration types in
 * one call, LocalizationText and UIRefresh in another. The types are template arguments, so one
 * that joins a list needs its header included here too.
 */
#include "framework/FrameworkTypes.h"

#include "framework/assets/Manifest.h"
#include "framework/audio/AudioConfig.h"
#include "framework/config/ShaderVariantCollectionToolInfo.h"
#include "framework/console/GameConsoleConfig.h"
#include "framework/localization/LocalizationConfig.h"
#include "framework/localization/LocalizationFontConfig.h"
#include "framework/localization/LocalizationText.h"
#include "framework/performance/PerformanceConfig.h"
#include "framework/utility/UIRefresh.h"
#include "platform/content/Types.h"

namespace Vornet {

void RegisterFrameworkTypes(Platform::Types& types)
{
    types.Add<AssetBundleRuntimeConfig, AudioConfig, BuildRuntimeConfig, GameConsoleConfig, LocalizationConfig,
        LocalizationFontConfig, LocalizationStringConfig, PerformanceConfig, ShaderVariantCollectionToolInfo>();
    types.Add<LocalizationText, UIRefresh>();
}

} // namespace Vornet
