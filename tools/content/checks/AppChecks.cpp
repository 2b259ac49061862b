/*
 * Checks the configuration assets as the host has loaded them, against the types and enumerations
 * of the game itself. Because the checks walk the enumerations and the list of types, and not the
 * entries of the files, a newly added value or class is refused until its content exists.
 * CheckAppConfigs runs the groups in turn; they share only the build, in which each breach is
 * noted under its file and field.
 */
#include "content/checks/AppChecks.h"

#include "app/launch/AppLaunchConfig.h"
#include "app/pages/ParticleImageGainEffect.h"
#include "app/sdk/AppConfig.h"
#include "app/utility/DynamicsCashUIConfig.h"
#include "content/ContentBuild.h"
#include "content/texts/Texts.h"
#include "framework/console/GameConsoleConfig.h"
#include "platform/content/Types.h"
#include "platform/host/Host.h"
#include "platform/ui/pictures/Sprite.h"
#include "sim/SimConfig.h"
#include "sim/pages/DevZoneUIConfig.h"
#include "ui/messages/GameMessageUIConfig.h"

#include <algorithm>

using namespace AppLogic;

namespace Content {
namespace {

void CheckAllArePresent(ContentBuild& build)
{
    Host& host = Host::Current();
    for (const DescribedType& type : host.Types().All()) {
        // An object of each type is made just to ask whether it is a ConfigAsset, and is gone at
        // the end of the statement. Only the test's outcome is kept, never the pointer.
        const bool isConfig = dynamic_cast<const ConfigAsset*>(type.Make().get());
        // The plain type name is looked up, so a variant such as AppConfig_Android_GooglePlay does
        // not stand in for a missing AppConfig.
        if (isConfig && !host.Assets().ResourceBytes(fmt::format("GameConfigs/{}", type.Name)))
            build.Refuse(fmt::format("configs/{}.json", type.Name), "is missing");
    }
}

void CheckIcons(ContentBuild& build)
{
    for (const GameCurrencyType type : ValuesOf<GameCurrencyType>()) {
        const GameCurrencySpriteData* icons = GameCurrencyUIConfig::Instance().CurrencySpriteDict.Find(type);
        // An entry that exists but has no sprite counts as missing, just as an absent entry does.
        if (!icons || !icons->StandardSprite)
            build.Refuse("configs/GameCurrencyUIConfig.json: CurrencySpriteDict", "has no icon for " + ToString(type));
    }
    for (const FlyEffectsType type : ValuesOf<FlyEffectsType>()) {
        const AssetLink<Sprite>* icon = CurrencyGainEffectConfig::Instance().CurrencyGainEffectDic.Find(type);
        // Find gives a pointer to the link, so two things are tested: that there is an entry, and
        // that its link is set.
        if (!icon || !*icon)
            build.Refuse("configs/CurrencyGainEffectConfig.json: CurrencyGainEffectDic", "lacks " + ToString(type));
    }
    for (const DevZoneUiPropertyType type : ValuesOf<DevZoneUiPropertyType>()) {
        const std::string where = "configs/DevZoneUIConfig.json: DevZonePagePropertyUI";
        const auto* figure = DevZoneUIConfig::Instance().DevZonePagePropertyUI.Find(type);
        // The name is asked for only when the entry has its icon; otherwise one refusal covers the
        // entry as a whole.
        if (figure && !figure->icon.IsEmpty())
            RequireText(build, where, figure->nameIdt);
        else
            build.Refuse(where, "lacks " + ToString(type));
    }
}

void CheckMessageTexts(ContentBuild& build)
{
    const std::string file = "configs/GameMessageUIConfig.json: ";
    const GameMessageUIConfig& messages = GameMessageUIConfig::Instance();
    RequireText(build, file + "BulletBar_TipIdt", messages.BulletBar_TipIdt);
    RequireText(build, file + "MessageDialogPage_CancelIdt", messages.MessageDialogPage_CancelIdt);
    RequireText(build, file + "MessageDialogPage_ConfirmIdt", messages.MessageDialogPage_ConfirmIdt);
    RequireText(build, "configs/DynamicsCashUIConfig.json: IDTMin", DynamicsCashUIConfig::Instance().IDTMin);
}

void CheckLaunch(ContentBuild& build)
{
    const std::vector<std::string>& tips = AppLaunchConfig::Instance().LoadTips;
    // The loop below would pass an empty list in silence, so emptiness needs a refusal of its own.
    if (tips.empty())
        build.Refuse("configs/AppLaunchConfig.json: LoadTips", "is empty");
    for (const std::string& tip : tips)
        RequireText(build, "configs/AppLaunchConfig.json: LoadTips", tip);

    const SimConfig& sim = SimConfig::Instance();
    // The search compares the Id of each configured map. With maps 1, 2 and 3, a firstLevelId of 4
    // reaches the end and is refused.
    if (std::ranges::find(sim.SimLevelConfigs, sim.firstLevelId, &SimLevelConfig::Id) == sim.SimLevelConfigs.end())
        build.Refuse("configs/SimConfig.json: firstLevelId", "names no configured map");
}

void CheckShippedApp(ContentBuild& build, const SourceFile& file)
{
    const AppConfig& app = *Host::Current().Assets().Resource<AppConfig>("GameConfigs/" + file.Stem());
    // Each pair holds the answer to "is it set?", so that texts and the flag can share one loop. A
    // refusal names the field and never prints its value.
    const std::pair<const char*, bool> mustBeUnset[] = {
        {"mediationSdkKey", !app.mediationSdkKey.empty()},
        {"attributionId", !app.attributionId.empty()},
        {"hubAppId", !app.hubAppId.empty()},
        {"GameCodeAppKey", !app.GameCodeAppKey.empty()},
        {"acceptEveryRedemptionCode", app.acceptEveryRedemptionCode},
    };
    for (const auto& [field, isSet] : mustBeUnset) {
        if (isSet)
            build.Refuse(file.Name + ": " + field, "must not be set in the repository");
    }
}

} // namespace

void CheckAppConfigs(ContentBuild& build)
{
    // Presence comes first: should a later check throw over a missing asset, the step ends there,
    // but the refusals noted until then remain.
    CheckAllArePresent(build);
    CheckIcons(build);
    CheckMessageTexts(build);
    CheckLaunch(build);

    if (GameConsoleConfig::Instance().IsDebug)
        build.Refuse("configs/GameConsoleConfig.json: IsDebug", "must be false: the console hands out money");
    for (const SourceFile& file : build.Files("configs", ".json")) {
        // The prefix takes in AppConfig and all its variants, and each is loaded by its own name.
        // AppLaunchConfig does not begin this way and is left out.
        if (file.Stem().starts_with("AppConfig"))
            CheckShippedApp(build, file);
    }
}

} // namespace Content
