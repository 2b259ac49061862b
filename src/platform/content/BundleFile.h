#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace Platform {

/// The bytes of a file of the app package; none when it can't be read.
std::optional<std::string> ReadPackagedFile(const std::string& path);

/// An open bundle: a zip archive whose entries are named address plus extension.
class BundleFile {
public:
    struct Entry {
        std::string Name;
        uint64_t Position = 0, Number = 0; // where the archive's directory lists it
        uint64_t Size = 0;
    };

    BundleFile(std::string name, const std::string& path); // throws, naming the bundle
    BundleFile(const BundleFile&) = delete;
    BundleFile& operator=(const BundleFile&) = delete;
    ~BundleFile();

    const std::string& Name() const { return _name; }
    const std::vector<Entry>& Entries() const { return _entries; }
    std::string Read(const Entry& entry) const; // throws when it is damaged

private:
    bool ListEntries();

    std::string _name;
    void* _archive;
    std::vector<Entry> _entries;
};

} // namespace Platform
