#pragma once

#include "platform/content/Assets.h"
#include "platform/content/ContentValue.h"
#include "platform/core/OrderedMap.h"

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace Platform {
class SceneObject;
}

namespace Content {

/// One file below content/.
struct SourceFile {
    std::filesystem::path Path;
    std::string Name; // "pictures/icons/cash.svg"
    std::string Address; // "pictures/icons/cash"

    std::string Stem() const { return Path.stem().string(); }
    std::string Read() const;
};

/// What the steps of the content build share: the sources, the output so far, and the list of what was refused.
/// It runs beside a headless host that knows every type of the game. What a step has packed, that host can find at
/// once, so later steps and the checks read it just as the game will.
class ContentBuild {
public:
    ContentBuild(std::filesystem::path sources, std::filesystem::path output);
    ~ContentBuild();

    // Sources, in order of name
    std::vector<SourceFile> Files(std::string_view folder, std::string_view extension) const; // ("pictures", ".svg")
    SourceFile File(std::string_view name) const;

    /// Puts a file into the bundle that content/bundles.json chooses for its address.
    void Pack(const std::string& address, const std::string& extension, std::string bytes);
    /// Packs a tree or a described asset as it is written.
    void PackText(const SourceFile& file);
    /// Writes a built-in resource.
    void WriteResource(const std::string& path, std::string bytes);

    /// What `make` gave when this key last had these inputs; only otherwise is it called. The inputs are all that the
    /// result depends on, with a word for the version of the code that makes it. Safe from several threads.
    std::string Cached(const std::string& key, std::string_view inputs, const std::function<std::string()>& make) const;
    /// Runs a program without a shell and gives what it printed. Throws when it fails. Safe from several threads.
    static std::string RunTool(const std::vector<std::string>& arguments);

    /// Notes a breach and goes on, so that one run tells them all. `where` names file, row or object, and field.
    void Refuse(std::string_view where, std::string_view why);
    /// Runs one piece of work; an exception becomes a refusal.
    void Try(std::string_view where, const std::function<void()>& work);
    const std::vector<std::string>& Refusals() const { return _refusals; }

    // What has been packed
    bool HasAsset(std::string_view address) const;
    /// Bundle name to the addresses that it holds, in order of name.
    const Platform::OrderedMap<std::string, std::vector<std::string>>& Bundles() const { return _bundles; }
    /// The tree at this address with its fields bound and no hook run; none when it is missing or was refused.
    const Platform::SceneObject* Tree(const std::string& address);
    /// The addresses of all trees that begin like this: "pages/".
    std::vector<std::string> TreeAddresses(std::string_view prefix = "") const;
    /// For each file that has been read: the addresses that it names, nested templates included.
    const std::map<std::string, std::vector<Platform::AssetMention>>& Mentions() const { return _mentions; }

    /// Writes the bundles, and removes from the output what this run did not make.
    void Finish();

private:
    struct PackedFile {
        std::string Extension;
        std::string Bytes;
        bool IsTree = false;
    };

    const std::string* BundleFor(std::string_view address) const; // none: no bundle takes it
    void WriteBundle(const std::string& name, const std::vector<std::string>& addresses);

    std::filesystem::path _sources, _output, _cache;
    Platform::OrderedMap<std::string, std::vector<std::string>> _bundleRules; // name to address prefixes
    Platform::OrderedMap<std::string, std::vector<std::string>> _bundles;
    std::map<std::string, PackedFile, std::less<>> _packed;
    std::map<std::string, std::unique_ptr<Platform::SceneObject>> _trees;
    std::map<std::string, std::vector<Platform::AssetMention>> _mentions;
    std::vector<std::filesystem::path> _written;
    std::vector<std::string> _refusals;
};

} // namespace Content
