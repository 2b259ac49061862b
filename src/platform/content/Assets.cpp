/*
 * Keeps loaded content by address. Opening a bundle only lists its entries in Files; the first
 * Find for an address decodes that file, and its assets stay until the file is closed or replaced.
 * A closed asset ends its life at once, but its memory waits in Closed until FreeClosed. Resources
 * take a separate path: they need no open bundle, are read as one registered type and sit in a map
 * of their own.
 */
#include "platform/content/Assets.h"

#include "platform/content/BundleFile.h"
#include "platform/content/Json.h"
#include "platform/content/Types.h"
#include "platform/host/FrameLoop.h"
#include "platform/host/Host.h"
#include "platform/scene/Template.h"

#include <fmt/core.h>

#include <algorithm>
#include <map>

namespace Platform {

// One address, listed by a bundle or handed to Add. Bundle and Entry are set together; without
// them Decode takes Bytes.
struct Assets::File {
    std::string Extension;
    const BundleFile* Bundle = nullptr; // none: the bytes were handed in
    const BundleFile::Entry* Entry = nullptr;
    std::string Bytes;
    bool IsDecoded = false;
    std::vector<std::unique_ptr<Asset>> Held;
};

struct Assets::State {
    // std::less<> lets find take a string_view without building a string first.
    template <class T> using ByName = std::map<std::string, T, std::less<>>;

    const Types& KnownTypes;
    std::string Folder;
    // Held by pointer, so that the addresses kept in File::Bundle survive when this list grows.
    std::vector<std::unique_ptr<BundleFile>> Bundles;
    ByName<File> Files;
    ByName<std::string> AddedResources;
    ByName<std::unique_ptr<Asset>> Resources;
    std::optional<ByName<Colour>> Palette;
    std::vector<std::unique_ptr<Asset>> Closed; // kept to the end of the frame

    // Leaves empty pointers behind in Held, so a caller must drop or overwrite the File before it
    // is searched again.
    void Close(File& file)
    {
        for (auto& asset : file.Held) {
            asset->EndLife();
            Closed.push_back(std::move(asset));
        }
    }
};

namespace {

bool IsExactly(const Asset& asset, const std::type_info& type)
{
    return typeid(asset) == type;
}

/// A described asset when the text names its "Kind", else a tree.
std::unique_ptr<Asset> DecodeText(std::string_view address, std::string_view text)
{
    const auto json = ParseJson(address, text);
    // A ContentValue keeps only the address of its source, so this must outlive root.
    const ContentSource source{.File = address, .Root = json.get()};
    const ContentValue root(json.get(), source);
    if (!root.Member("Kind").IsGiven())
        return std::make_unique<Template>(json);

    std::unique_ptr<Asset> described;
    ReadContent(root, described);
    return described;
}

} // namespace

Asset* FindAsset(std::string_view address, AssetTest test)
{
    return Host::Current().Assets().Find(address, test);
}

// The types are kept by reference and must outlive this object. Whether the palette can be read
// decides if there is content to open.
Assets::Assets(const Types& types, std::string contentFolder) : _state(new State{types, std::move(contentFolder)})
{
    // Tests and the content build itself start without content.
    if (ResourceBytes("Palette"))
        OpenBundleNow(std::string(BuiltInBundle));
}

// Defined here because the unique_ptr needs the complete State to delete it.
Assets::~Assets() = default;

std::optional<std::string> Assets::ResourceBytes(std::string_view path) const
{
    // Added bytes win over a packaged file. Otherwise, with the folder "content", the path
    // "Palette" leads to "content/Resources/Palette".
    if (const auto added = _state->AddedResources.find(path); added != _state->AddedResources.end())
        return added->second;
    return ReadPackagedFile(fmt::format("{}/{}/{}", _state->Folder, ResourceFolder, path));
}

Asset* Assets::Resource(std::string_view path, const std::type_info& registeredType)
{
    // A kept resource answers only to the exact class it was read as; asking for another, even a
    // base of it, gives none. The static_cast in the template relies on the class being right.
    if (const auto known = _state->Resources.find(path); known != _state->Resources.end())
        return IsExactly(*known->second, registeredType) ? known->second.get() : nullptr;
    const auto bytes = ResourceBytes(path);
    if (!bytes)
        return nullptr;

    const DescribedType& type = _state->KnownTypes.Get(registeredType);
    std::unique_ptr<Referable> made = type.Make();
    auto& asset = dynamic_cast<Asset&>(*made);
    const ContentText text(std::string(path), *bytes);
    FieldReader reader(text.Root());
    type.Read(asset, reader);
    reader.RefuseUnknown();
    // Set before AfterLoad, which may already ask for the address.
    asset._address = path;
    asset.AfterLoad();

    // Kept only now, so that an exception while reading frees the asset and leaves no half-read
    // entry in the map.
    _state->Resources[std::string(path)].reset(static_cast<Asset*>(made.release()));
    return &asset;
}

std::optional<Colour> Assets::NamedColour(std::string_view name)
{
    if (!_state->Palette) {
        // Without a palette this reads an empty record, and every name then gives none.
        const ContentText text("Palette", ResourceBytes("Palette").value_or("{}"));
        _state->Palette.emplace();
        for (size_t i = 0; i < text.Root().MemberCount(); ++i)
            ReadContent(text.Root()[i], (*_state->Palette)[text.Root().KeyAt(i)]);
    }
    const auto found = _state->Palette->find(name);
    return found == _state->Palette->end() ? std::nullopt : std::optional(found->second);
}

// The name is taken by value since the coroutine goes on after the caller's own string may be
// gone.
Task<> Assets::OpenBundle(std::string name)
{
    co_await NextArrivals();
    OpenBundleNow(name);
}

void Assets::OpenBundleNow(const std::string& name)
{
    if (IsBundleOpen(name))
        return;
    const std::string path = fmt::format("{}/{}/{}", _state->Folder, BundleFolder, name);
    // The bundle is made before the list grows, so one that can't be read leaves nothing behind.
    const BundleFile& bundle = *_state->Bundles.emplace_back(std::make_unique<BundleFile>(name, path));
    for (const BundleFile::Entry& entry : bundle.Entries()) {
        const size_t dot = entry.Name.rfind('.');
        // "Menus/Main.json" becomes the address "Menus/Main" with the extension "json". An address
        // that is already there keeps its file, whether it came from Add or from a bundle opened
        // earlier. The pointer to the entry stays good because a bundle fills its list only while
        // it is constructed.
        _state->Files.try_emplace(entry.Name.substr(0, dot), File{entry.Name.substr(dot + 1), &bundle, &entry});
    }
}

void Assets::CloseBundle(std::string_view name)
{
    const auto bundle = std::ranges::find(_state->Bundles, name, &BundleFile::Name);
    if (bundle == _state->Bundles.end())
        return;
    // The files go before the bundle, since they point into it and are picked out by its address.
    for (auto& [address, file] : _state->Files)
        if (file.Bundle == bundle->get())
            _state->Close(file);
    std::erase_if(_state->Files, [&](const auto& entry) { return entry.second.Bundle == bundle->get(); });
    _state->Bundles.erase(bundle);
}

bool Assets::IsBundleOpen(std::string_view name) const
{
    return std::ranges::find(_state->Bundles, name, &BundleFile::Name) != _state->Bundles.end();
}

// Files that need each other may meet here in a circle: the AfterLoad of A finds B, whose
// AfterLoad finds A again. A counts as decoded by then and is returned, so AfterLoad can't rely on
// the other asset having finished its own.
void Assets::Decode(const std::string& address, File& file)
{
    // Handed-in bytes are copied, not moved, so that a file whose decoding threw can be tried
    // again.
    std::string bytes = file.Bundle ? file.Bundle->Read(*file.Entry) : file.Bytes;
    if (file.Extension == "json")
        file.Held.push_back(DecodeText(address, bytes));
    else if (const AssetLoader load = _state->KnownTypes.LoaderOf(file.Extension))
        file.Held = load(address, std::move(bytes));
    else
        throw ContentError(fmt::format("{}: nothing reads files of kind \"{}\"", address, file.Extension));

    file.IsDecoded = true; // from here on, so that assets which name each other find each other
    try {
        // All assets of the file get their address before the first AfterLoad, since one may link
        // to another, and a link copies the address.
        for (const auto& asset : file.Held)
            asset->_address = address;
        for (const auto& asset : file.Held)
            asset->AfterLoad();
    } catch (...) {
        file.Held.clear();
        file.IsDecoded = false;
        throw;
    }
}

Asset* Assets::Find(std::string_view address, AssetTest test)
{
    const auto found = _state->Files.find(address);
    // None can mean an unknown address or a file without a fitting asset. A file that can't be
    // decoded throws instead.
    if (found == _state->Files.end())
        return nullptr;
    File& file = found->second;
    if (!file.IsDecoded)
        Decode(found->first, file);
    const auto held = std::ranges::find_if(file.Held, [&](const auto& asset) { return !test || test(*asset); });
    return held == file.Held.end() ? nullptr : held->get();
}

Asset& Assets::Get(std::string_view address, AssetTest test)
{
    Asset* asset = Find(address, test);
    if (!asset)
        throw std::runtime_error(fmt::format("No open bundle holds an asset of the wanted kind at \"{}\"", address));
    return *asset;
}

// Doesn't decode, so it says nothing about whether the file can be read or which kind it holds.
bool Assets::Contains(std::string_view address) const
{
    return _state->Files.contains(address);
}

// The new entry has no bundle, so CloseBundle passes it by; it stays until the next Add at this
// address or CloseAll. Assets decoded from the file it replaces are closed.
void Assets::Add(std::string address, std::string bytes, std::string extension)
{
    File& file = _state->Files[std::move(address)];
    _state->Close(file);
    file = {.Extension = std::move(extension), .Bytes = std::move(bytes)};
}

void Assets::AddResource(std::string path, std::string bytes)
{
    // Dropped so that the next NamedColour reads the new bytes.
    if (path == "Palette")
        _state->Palette.reset();
    // Otherwise Resource would go on returning the asset made from the old bytes.
    if (const auto known = _state->Resources.find(path); known != _state->Resources.end()) {
        known->second->EndLife();
        _state->Closed.push_back(std::move(known->second));
        _state->Resources.erase(known);
    }
    _state->AddedResources[std::move(path)] = std::move(bytes);
}

// Plain pointers to closed assets dangle from here on, so this must run when nobody still uses
// them.
void Assets::FreeClosed()
{
    _state->Closed.clear();
}

void Assets::CloseAll()
{
    for (auto& [address, file] : _state->Files)
        _state->Close(file);
    _state->Files.clear();
    _state->Resources.clear();
    FreeClosed();
}

} // namespace Platform
