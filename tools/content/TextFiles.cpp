/*
 * Carries hand-written JSON from the sources into the output, and later reads all of it back
 * through the headless host. The three Build functions do little more than choose files and names;
 * trees and configuration assets go through as they are written, while palettes are flattened into
 * one resource. Faults in the content therefore come to light mainly in CheckEverythingLoads,
 * which has to run after everything has been packed. Reading is also what fills the list of
 * mentions that its last loop follows.
 */
#include "content/TextFiles.h"

#include "content/ContentBuild.h"
#include "platform/content/Types.h"
#include "platform/host/Host.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

namespace Content {
namespace {

using namespace Platform;

/// Folders that have a step of their own.
constexpr std::array OtherFolders{"configs/", "fonts/", "models/", "pictures/", "sounds/", "tables/", "texts/"};

// BuildConfigs writes under this path and CheckConfig reads from it, so both must go through here.
// "configs/AppConfig.json" becomes "GameConfigs/AppConfig", while BuildRuntimeConfig stays outside
// that folder.
std::string ResourcePathOf(const SourceFile& config)
{
    return config.Stem() == "BuildRuntimeConfig" ? config.Stem() : "GameConfigs/" + config.Stem();
}

/// A palette groups its colours by use; the game knows them by name alone.
void CollectColours(const ContentValue& group, std::string_view prefix, std::vector<std::string>& entries)
{
    // A record with a text member "colour" is an entry; any other record is a group and is
    // searched with the same prefix, so group names are lost. With the prefix "map/", {"roofs":
    // {"red": {"colour": "#C03020"}}} gives "map/red": "#C03020".
    for (size_t i = 0; i < group.MemberCount(); ++i) {
        if (!group[i].IsRecord())
            continue;
        if (const ContentValue colour = group[i].Member("colour"); colour.IsText())
            entries.push_back(fmt::format(R"("{}{}": "{}")", prefix, group.KeyAt(i), colour.AsText()));
        else
            CollectColours(group[i], prefix, entries);
    }
}

void CheckConfig(const SourceFile& file)
{
    const std::string name = file.Stem(); // "AppConfig", or "AppConfig_Android_GooglePlay" for a variant
    // Without an underscore, find gives npos and substr keeps the whole name, so plain files and
    // variants take the same path to their class.
    const DescribedType* type = Host::Current().Types().Find(name.substr(0, name.find('_')));
    if (!type)
        throw ContentError(file.Name + ": there is no such configuration class");
    // The result is dropped: the call is made for the reading itself, and the Try around
    // CheckConfig turns an exception into a refusal.
    Host::Current().Assets().Resource(ResourcePathOf(file), *type->Info);
}

void CheckMention(ContentBuild& build, const AssetMention& mention)
{
    // Presence is asked first, so that a null from Find can be told as a wrong kind and not as a
    // missing asset.
    if (!build.HasAsset(mention.Address))
        build.Refuse(mention.Where, fmt::format("there is no asset \"{}\"", mention.Address));
    else if (!Host::Current().Assets().Find(mention.Address, mention.Test))
        build.Refuse(mention.Where, fmt::format("\"{}\" is another kind of asset", mention.Address));
}

} // namespace

void BuildPalette(ContentBuild& build)
{
    std::vector<std::string> entries;
    // Each palette has a Try of its own, so one that cannot be read does not cost the colours of
    // the other. The prefix keeps equal names in the two files apart.
    for (const auto& [name, prefix] : {std::pair("palette.json", ""), std::pair("models/palette.json", "map/")})
        build.Try(name, [&] { CollectColours(ContentText(name, build.File(name).Read()).Root(), prefix, entries); });
    // Doubled braces are literal ones to fmt, so the outer pairs become the braces of the JSON
    // object; without entries the result is "{}".
    build.WriteResource("Palette", fmt::format("{{{}}}", fmt::join(entries, ",")));
}

void BuildTrees(ContentBuild& build)
{
    for (const SourceFile& file : build.Files("", ".json")) {
        // Files that lie directly in content/, such as palette.json, are no trees and are left out
        // here.
        const bool isInFolder = file.Name.find('/') != std::string::npos;
        if (isInFolder
            && std::ranges::none_of(OtherFolders, [&](const char* other) { return file.Name.starts_with(other); }))
            build.Try(file.Name, [&] { build.PackText(file); });
    }
}

void BuildConfigs(ContentBuild& build)
{
    for (const SourceFile& file : build.Files("configs", ".json"))
        build.WriteResource(ResourcePathOf(file), file.Read());
}

void CheckEverythingLoads(ContentBuild& build)
{
    for (const SourceFile& file : build.Files("configs", ".json"))
        build.Try(file.Name, [&] { CheckConfig(file); });
    // A null test asks for no particular kind; whether an asset is of the kind wanted is judged
    // per mention below.
    for (const auto& [bundle, addresses] : build.Bundles())
        for (const std::string& address : addresses)
            build.Try(address, [&] { Host::Current().Assets().Find(address, nullptr); });
    // This must come before the mentions are read, since reading a tree is what records the
    // addresses it names.
    for (const std::string& address : build.TreeAddresses())
        build.Tree(address);

    // A copy, since reading a refused file again mentions its addresses again.
    for (const auto& [file, mentions] : std::map(build.Mentions()))
        for (const AssetMention& mention : mentions)
            build.Try(mention.Where, [&] { CheckMention(build, mention); });
}

} // namespace Content
