#pragma once

#include "platform/core/Text.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

namespace Platform {

class FileError : public std::system_error {
public:
    FileError(int errorNumber, const std::string& file);
};

enum class FileStep { Read, Write, Flush, Rename, Delete };

/// The files inside one folder that this game made for itself. Names are relative to it, with '/' between folders, and
/// can't lead out of it. Failures throw `FileError`. Usable from any thread.
class Files {
public:
    /// Makes the folder when it is missing.
    explicit Files(std::string folder);

    const std::string& Folder() const { return _folder; }

    /// None: there is no such file. A longer one than `maxSize` is the error `file_too_large`.
    std::optional<Bytes> Read(std::string_view file, size_t maxSize = SIZE_MAX) const;
    /// The names of a folder's files that match a pattern such as "*.sav", sorted.
    std::vector<std::string> List(std::string_view folder, const std::string& pattern) const;

    void MakeFolder(std::string_view folder);
    /// Replaces a file that is already there.
    void Move(std::string_view from, std::string_view to);
    void Delete(std::string_view file);

    /// Writes beside the file, flushes to disk and renames over it, so that a kill at any moment leaves the old or the
    /// new file whole. Without a `bufferName` the buffer is named after the file.
    void Replace(std::string_view file, ByteView bytes, std::string_view bufferName = {});

    /// Empties the folder, without following links, and gives the names of what stayed.
    /// Refuses a root or a home folder.
    std::vector<std::string> WipeDataFolder();

    /// Lets a test throw the error of a full disk or a locked file, or stop the process between two steps.
    std::function<void(FileStep step, std::string_view file)> BeforeStep;

private:
    std::string PathOf(std::string_view name) const;
    void Announce(FileStep step, std::string_view file) const;

    std::string _folder;
};

/// Keeps other processes out of a folder for as long as it lives. The folder is made when it is missing.
class FolderLock {
public:
    /// The folder is locked already.
    struct Taken : std::runtime_error {
        using std::runtime_error::runtime_error;
    };

    explicit FolderLock(const std::string& folder);
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;
    ~FolderLock();

private:
    int _descriptor;
};

} // namespace Platform
