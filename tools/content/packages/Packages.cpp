/*
 * Builds the runtime's JSON manifest of packages, bundles and aliases from what the build has
 * packed. Mentions of one asset in another become dependencies between their bundles, and a
 * package's own bundles are then widened by all they depend on. ManifestWriter keeps these maps
 * between its steps, so the order matters: bundles by address, then dependencies, then packages,
 * and only then the bundle list, which checks that some package holds each bundle. Whatever
 * doesn't fit together is passed to the build's Refuse.
 */
#include "content/packages/Packages.h"

#include "content/ContentBuild.h"
#include "platform/content/ReadContent.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <set>

namespace Content {

using namespace Platform;

namespace {

using Json = nlohmann::ordered_json;
using Names = std::set<std::string>;

template <class T> T ReadFile(const ContentBuild& build, std::string_view name)
{
    const SourceFile file = build.File(name);
    T value;
    ReadContent(ContentText(file.Name, file.Read()).Root(), value);
    return value;
}

class ManifestWriter {
public:
    explicit ManifestWriter(ContentBuild& build);

    Json Write();

private:
    void FindDependencies();
    void AddWithDependencies(const std::string& bundle, Names& bundles);
    Json Packages();
    Json Bundles();
    Json Aliases();
    std::string AliasOf(const std::string& address) const;

    ContentBuild& _build;
    OrderedMap<std::string, std::vector<std::string>> _packages; // to their own bundles
    std::map<std::string, std::string> _bundleOf; // by address
    std::map<std::string, Names> _dependencies; // by bundle
    // Bundles that some package loads, dependencies included. Packages() fills it and Bundles()
    // reads it.
    Names _packaged;
};

ManifestWriter::ManifestWriter(ContentBuild& build)
    : _build(build), _packages(ReadFile<decltype(_packages)>(build, "packages.json"))
{
    // FindDependencies looks up both ends of a mention here, so the map must be complete before it
    // runs.
    for (const auto& [bundle, addresses] : build.Bundles()) {
        for (const std::string& address : addresses)
            _bundleOf[address] = bundle;
    }
    FindDependencies();
}

Json ManifestWriter::Write()
{
    Json manifest;
    // Must come before Bundles(), which would otherwise find _packaged empty and refuse every
    // bundle but the built-in one.
    manifest["GameAssetPackages"] = Packages();
    manifest["AssetBundleList"] = Bundles();
    manifest["Aliases"] = Aliases();
    return manifest;
}

// Records direct dependencies only. If an asset in bundle "x" mentions one in "y", "x" gets "y";
// mentions within a bundle, of the built-in bundle or of an address in no bundle add nothing.
void ManifestWriter::FindDependencies()
{
    for (const auto& [address, mentions] : _build.Mentions()) {
        const auto own = _bundleOf.find(address);
        if (own == _bundleOf.end()) // a configuration asset: what it names is looked up when it is used
            continue;
        for (const AssetMention& mention : mentions) {
            const auto other = _bundleOf.find(mention.Address);
            if (other == _bundleOf.end() || other->second == own->second || other->second == Assets::BuiltInBundle)
                continue;
            // The built-in bundle can't wait for another one, so this is refused rather than
            // recorded.
            if (own->second == Assets::BuiltInBundle)
                _build.Refuse(mention.Where, fmt::format("is built in, but \"{}\" isn't", mention.Address));
            else
                _dependencies[own->second].insert(other->second);
        }
    }
}

void ManifestWriter::AddWithDependencies(const std::string& bundle, Names& bundles)
{
    // Stopping at a bundle already in the set is what ends the recursion when two bundles depend
    // on each other.
    if (!bundles.insert(bundle).second)
        return;
    // The lookup adds an empty entry for a bundle without dependencies. The recursion may do so
    // during this loop, which is fine because a std::map doesn't move its other entries.
    for (const std::string& dependency : _dependencies[bundle])
        AddWithDependencies(dependency, bundles);
}

Json ManifestWriter::Packages()
{
    Json packages = Json::array();
    for (const auto& [name, ownBundles] : _packages) {
        Names bundles;
        for (const std::string& bundle : ownBundles) {
            // Naming the built-in bundle is refused just like naming one that doesn't exist.
            if (_build.Bundles().Contains(bundle) && bundle != Assets::BuiltInBundle)
                AddWithDependencies(bundle, bundles);
            else
                _build.Refuse("packages.json, " + name, fmt::format("there is no bundle \"{}\" to load", bundle));
        }
        _packaged.insert(bundles.begin(), bundles.end());
        // If a package lists "a", which needs "b", which needs "c", all three are written, once
        // each and sorted by name, as they come from a set.
        packages.push_back({{"Name", name}, {"AssetBundles", bundles}});
    }
    return packages;
}

Json ManifestWriter::Bundles()
{
    Json bundles = Json::array();
    for (const auto& [name, addresses] : _build.Bundles()) {
        // The built-in bundle is exempt, since no package may list it.
        if (!_packaged.contains(name) && name != Assets::BuiltInBundle)
            _build.Refuse("packages.json", fmt::format("no package holds the bundle \"{}\"", name));
        // These are the direct dependencies, unlike the full set written for a package.
        bundles.push_back({{"Name", name}, {"Dependencies", _dependencies[name]}, {"Assets", addresses}});
    }
    return bundles;
}

/// The alias that follows from where a file lies; empty for most.
std::string ManifestWriter::AliasOf(const std::string& address) const
{
    const std::filesystem::path path(address);
    const std::string name = path.filename();
    // The folder must match exactly: "pages/shop" becomes "UIPages_shop", but "pages/extra/shop"
    // gets no alias.
    if (path.parent_path() == "pages")
        return "UIPages_" + name;
    if (path.parent_path() == "bubbles")
        return "WorldUI_" + name;
    if (path.parent_path() == "scenes") {
        // The first package that lists the scene's bundle itself gives the prefix; having it as a
        // mere dependency doesn't count. The address must be in _bundleOf, or at() throws.
        for (const auto& [package, ownBundles] : _packages) {
            if (std::ranges::count(ownBundles, _bundleOf.at(address)) > 0)
                return package + "_" + name;
        }
    }
    return {};
}

Json ManifestWriter::Aliases()
{
    Json aliases = Json::object();
    for (const auto& [address, bundle] : _bundleOf) {
        if (const std::string alias = AliasOf(address); !alias.empty())
            aliases[alias] = address;
    }
    // Runs after the derived aliases, so an entry in addresses.json replaces a derived alias of
    // the same name.
    for (const auto& [alias, address] : ReadFile<OrderedMap<std::string, std::string>>(_build, "addresses.json")) {
        if (!_build.HasAsset(address))
            _build.Refuse("addresses.json, " + alias, fmt::format("there is no asset \"{}\"", address));
        aliases[alias] = address;
    }
    return aliases;
}

} // namespace

void BuildManifest(ContentBuild& build)
{
    const Json config{{"Manifest", ManifestWriter(build).Write()}, {"EnableCdn", false}};
    build.WriteResource("GameConfigs/AssetBundleRuntimeConfig", config.dump());
}

} // namespace Content
