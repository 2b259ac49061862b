#include "content/ContentBuild.h"

#include "platform/content/ReadContent.h"
#include "platform/host/Host.h"
#include "platform/scene/Template.h"

#include <fmt/core.h>
#include <minizip/zip.h>

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <fstream>
#include <sstream>

namespace Content {
namespace {

namespace fs = std::filesystem;
using namespace Platform;

std::optional<std::string> ReadFile(const fs::path& file)
{
    const std::ifstream stream(file, std::ios::binary);
    if (!stream)
        return std::nullopt;
    std::ostringstream bytes;
    bytes << stream.rdbuf();
    return std::move(bytes).str();
}

void WriteFile(const fs::path& file, std::string_view bytes)
{
    fs::create_directories(file.parent_path());
    std::ofstream stream(file, std::ios::binary);
    if (!stream.write(bytes.data(), static_cast<std::streamsize>(bytes.size())).flush())
        throw std::runtime_error("can't write " + file.string());
}

std::string Fingerprint(std::string_view bytes)
{
    return fmt::format("{:016x}", std::hash<std::string_view>()(bytes));
}

} // namespace

std::string SourceFile::Read() const
{
    auto bytes = ReadFile(Path);
    if (!bytes)
        throw ContentError(Name + ": can't be read");
    return std::move(*bytes);
}

ContentBuild::ContentBuild(fs::path sources, fs::path output)
    : _sources(std::move(sources)), _output(std::move(output)), _cache(_output.string() + "-cache")
{
    const SourceFile rules = File("bundles.json");
    ReadContent(ContentText(rules.Name, rules.Read()).Root(), _bundleRules);
    Host::Current().Assets().OnMention = [this](const AssetMention& mention) {
        _mentions[mention.File].push_back(mention);
    };
}

ContentBuild::~ContentBuild()
{
    Host::Current().Assets().OnMention = nullptr;
}

std::vector<SourceFile> ContentBuild::Files(std::string_view folder, std::string_view extension) const
{
    std::vector<SourceFile> files;
    if (fs::is_directory(_sources / folder))
        for (const auto& entry : fs::recursive_directory_iterator(_sources / folder))
            if (entry.is_regular_file() && entry.path().extension() == extension)
                files.push_back(File(entry.path().lexically_relative(_sources).generic_string()));
    std::ranges::sort(files, {}, &SourceFile::Name);
    return files;
}

SourceFile ContentBuild::File(std::string_view name) const
{
    return {_sources / name, std::string(name), fs::path(name).replace_extension().generic_string()};
}

const std::string* ContentBuild::BundleFor(std::string_view address) const
{
    for (const auto& [bundle, prefixes] : _bundleRules)
        if (std::ranges::any_of(prefixes, [&](const std::string& prefix) { return address.starts_with(prefix); }))
            return &bundle;
    return nullptr;
}

void ContentBuild::Pack(const std::string& address, const std::string& extension, std::string bytes)
{
    const std::string* bundle = BundleFor(address);
    if (!bundle || _packed.contains(address)) {
        Refuse(address, bundle ? "two files have this address" : "bundles.json puts it into no bundle");
        return;
    }
    std::vector<std::string>& addresses = _bundles[*bundle];
    addresses.insert(std::ranges::upper_bound(addresses, address), address);
    Host::Current().Assets().Add(address, bytes, extension);
    _packed[address] = {extension, std::move(bytes)};
}

void ContentBuild::WriteResource(const std::string& path, std::string bytes)
{
    const fs::path file = _written.emplace_back(_output / Assets::ResourceFolder / path);
    if (ReadFile(file) != bytes)
        WriteFile(file, bytes);
    Host::Current().Assets().AddResource(path, std::move(bytes));
}

std::string ContentBuild::Cached(
    const std::string& key, std::string_view inputs, const std::function<std::string()>& make) const
{
    const fs::path file = _cache / Fingerprint(key);
    const std::string stamp = Fingerprint(inputs);
    if (const auto kept = ReadFile(file); kept && kept->ends_with(stamp))
        return kept->substr(0, kept->size() - stamp.size());

    std::string made = make();
    WriteFile(file, made + stamp); // the stamp last: a file cut short has none
    return made;
}

std::string ContentBuild::RunTool(const std::vector<std::string>& arguments)
{
    std::vector<char*> words;
    for (const std::string& argument : arguments)
        words.push_back(const_cast<char*>(argument.c_str()));
    words.push_back(nullptr);

    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0)
        throw std::runtime_error("can't open a pipe to " + arguments.front());
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
    pid_t tool = 0;
    const bool hasStarted = posix_spawnp(&tool, words.front(), &actions, nullptr, words.data(), environ) == 0;
    posix_spawn_file_actions_destroy(&actions);
    close(ends[1]);

    std::string printed;
    char buffer[1 << 16];
    for (ssize_t count; (count = read(ends[0], buffer, sizeof buffer)) > 0;)
        printed.append(buffer, static_cast<size_t>(count));
    close(ends[0]);

    int status = 0;
    if (!hasStarted || waitpid(tool, &status, 0) != tool || status != 0)
        throw std::runtime_error(arguments.front() + (hasStarted ? " failed" : " isn't installed"));
    return printed;
}

void ContentBuild::Refuse(std::string_view where, std::string_view why)
{
    std::string refusal = where.empty() ? std::string(why) : fmt::format("{}: {}", where, why);
    if (constexpr std::string_view builtFolder = "GameConfigs"; refusal.starts_with(builtFolder))
        refusal.replace(0, builtFolder.size(), "configs"); // where the designer finds it
    if (std::ranges::find(_refusals, refusal) == _refusals.end())
        _refusals.push_back(std::move(refusal));
}

void ContentBuild::Try(std::string_view where, const std::function<void()>& work)
{
    try {
        work();
    } catch (const ContentError& error) {
        Refuse("", error.what()); // it says where
    } catch (const std::exception& error) {
        Refuse(where, error.what());
    }
}

bool ContentBuild::HasAsset(std::string_view address) const
{
    return _packed.contains(address);
}

const SceneObject* ContentBuild::Tree(const std::string& address)
{
    const auto [tree, isNew] = _trees.try_emplace(address);
    if (isNew) {
        Try(address, [&] {
            if (const Template* original = Host::Current().Assets().Find<Template>(address))
                tree->second = original->Inspect();
        });
    }
    return tree->second.get();
}

std::vector<std::string> ContentBuild::TreeAddresses(std::string_view prefix) const
{
    std::vector<std::string> addresses;
    for (const auto& [address, file] : _packed)
        if (address.starts_with(prefix) && file.IsTree)
            addresses.push_back(address);
    return addresses;
}

void ContentBuild::PackText(const SourceFile& file)
{
    std::string text = file.Read();
    const bool isTree = !ContentText(file.Name, text).Root().Member("Kind").IsGiven();
    Pack(file.Address, "json", std::move(text));
    if (const auto packed = _packed.find(file.Address); packed != _packed.end())
        packed->second.IsTree = isTree;
}

void ContentBuild::WriteBundle(const std::string& name, const std::vector<std::string>& addresses)
{
    const fs::path file = _written.emplace_back(_output / Assets::BundleFolder / name);
    fs::create_directories(file.parent_path());
    const zipFile archive = zipOpen64(file.c_str(), APPEND_STATUS_CREATE);

    bool isWhole = archive != nullptr;
    for (const std::string& address : addresses) {
        const PackedFile& packed = _packed.at(address);
        const std::string entry = address + "." + packed.Extension;
        constexpr int Stored = 0; // the app package is compressed as a whole
        isWhole = isWhole
            && zipOpenNewFileInZip(archive, entry.c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr, Stored, 0)
                == ZIP_OK
            && zipWriteInFileInZip(archive, packed.Bytes.data(), static_cast<unsigned>(packed.Bytes.size())) == ZIP_OK
            && zipCloseFileInZip(archive) == ZIP_OK;
    }
    if (zipClose(archive, nullptr) != ZIP_OK || !isWhole)
        Refuse(file.string(), "can't be written");
}

void ContentBuild::Finish()
{
    for (const auto& [name, addresses] : _bundles)
        WriteBundle(name, addresses);

    std::vector<fs::path> stale;
    for (const std::string_view folder : {Assets::ResourceFolder, Assets::BundleFolder})
        if (fs::is_directory(_output / folder))
            for (const auto& entry : fs::recursive_directory_iterator(_output / folder))
                if (entry.is_regular_file() && std::ranges::find(_written, entry.path()) == _written.end())
                    stale.push_back(entry.path());
    for (const fs::path& file : stale)
        fs::remove(file);
}

} // namespace Content
