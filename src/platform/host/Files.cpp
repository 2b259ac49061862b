#include "platform/host/Files.h"

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <fnmatch.h>
#include <sys/file.h>
#include <unistd.h>

namespace Platform {
namespace {

namespace fs = std::filesystem;

void Check(const std::error_code& error, std::string_view name)
{
    if (error)
        throw FileError(error.value(), std::string(name));
}

/// A file descriptor: the standard streams can neither flush to disk nor tell why they failed.
class OpenFile {
public:
    OpenFile(std::string path, int flags)
        : _path(std::move(path)), _descriptor(Call([&] { return open(_path.c_str(), flags | O_CLOEXEC, 0600); }))
    {
    }
    OpenFile(const OpenFile&) = delete;
    ~OpenFile() { close(_descriptor); }

    Bytes ReadAll(size_t maxSize)
    {
        Bytes bytes;
        std::uint8_t chunk[16384];
        while (const ssize_t count = Call([&] { return read(_descriptor, chunk, sizeof chunk); })) {
            bytes.insert(bytes.end(), chunk, chunk + count);
            if (bytes.size() > maxSize)
                throw FileError(EFBIG, _path);
        }
        return bytes;
    }

    void WriteAll(ByteView bytes)
    {
        while (!bytes.empty())
            bytes = bytes.subspan(Call([&] { return write(_descriptor, bytes.data(), bytes.size()); }));
    }

    void Flush()
    {
        Call([&] { return fsync(_descriptor); });
    }

private:
    template <class SystemCall> ssize_t Call(SystemCall call) const
    {
        for (;;) {
            if (const ssize_t result = call(); result >= 0)
                return result;
            if (errno != EINTR)
                throw FileError(errno, _path);
        }
    }

    std::string _path;
    int _descriptor;
};

/// Makes a rename outlast a power cut, on the file systems that can.
void FlushFolder(const fs::path& folder)
{
    if (const int descriptor = open(folder.c_str(), O_RDONLY | O_CLOEXEC); descriptor >= 0) {
        fsync(descriptor);
        close(descriptor);
    }
}

/// True for the home folder and for every folder above it, the root included.
bool HoldsMoreThanTheGame(const fs::path& folder)
{
    const char* home = std::getenv("HOME");
    std::error_code ignored;
    for (fs::path above = fs::weakly_canonical(home ? home : "/", ignored); above.has_relative_path();
        above = above.parent_path()) {
        if (fs::equivalent(folder, above, ignored))
            return true;
    }
    return fs::equivalent(folder, "/", ignored);
}

std::vector<fs::directory_entry> EntriesOf(const std::string& folder)
{
    std::vector<fs::directory_entry> entries;
    std::error_code error;
    for (fs::directory_iterator entry(folder, error); !error && entry != fs::end(entry); entry.increment(error))
        entries.push_back(*entry);
    if (error != std::errc::no_such_file_or_directory)
        Check(error, folder);
    std::ranges::sort(entries);
    return entries;
}

} // namespace

FileError::FileError(int errorNumber, const std::string& file)
    : std::system_error(errorNumber, std::generic_category(), file)
{
}

Files::Files(std::string folder) : _folder(std::move(folder))
{
    if (_folder.empty())
        throw FileError(EINVAL, "A data folder without a name");
    MakeFolder("");
}

std::optional<Bytes> Files::Read(std::string_view file, size_t maxSize) const
{
    Announce(FileStep::Read, file);
    try {
        return OpenFile(PathOf(file), O_RDONLY).ReadAll(maxSize);
    } catch (const FileError& error) {
        if (error.code() == std::errc::no_such_file_or_directory)
            return std::nullopt;
        throw;
    }
}

std::vector<std::string> Files::List(std::string_view folder, const std::string& pattern) const
{
    std::vector<std::string> names;
    for (const auto& entry : EntriesOf(PathOf(folder))) {
        std::error_code ignored;
        std::string name = entry.path().filename();
        if (entry.is_regular_file(ignored) && fnmatch(pattern.c_str(), name.c_str(), 0) == 0)
            names.push_back(std::move(name));
    }
    return names;
}

void Files::MakeFolder(std::string_view folder)
{
    std::error_code error;
    fs::create_directories(PathOf(folder), error);
    Check(error, PathOf(folder));
}

void Files::Move(std::string_view from, std::string_view to)
{
    Announce(FileStep::Rename, to);
    std::error_code error;
    fs::rename(PathOf(from), PathOf(to), error);
    Check(error, to);
}

void Files::Delete(std::string_view file)
{
    Announce(FileStep::Delete, file);
    std::error_code error;
    fs::remove(PathOf(file), error);
    Check(error, file);
}

void Files::Replace(std::string_view file, ByteView bytes, std::string_view bufferName)
{
    const std::string buffer =
        bufferName.empty() ? std::string(file) + ".temp" : fs::path(file).replace_filename(bufferName).string();
    try {
        Announce(FileStep::Write, file);
        {
            OpenFile output(PathOf(buffer), O_WRONLY | O_CREAT | O_TRUNC | O_NOFOLLOW);
            output.WriteAll(bytes);
            Announce(FileStep::Flush, file);
            output.Flush();
        }
        Move(buffer, file);
    } catch (const FileError&) {
        std::error_code ignored;
        fs::remove(PathOf(buffer), ignored); // on a full disk it would hold the room that the next write needs
        throw;
    }
    FlushFolder(fs::path(PathOf(file)).parent_path());
}

std::vector<std::string> Files::WipeDataFolder()
{
    if (HoldsMoreThanTheGame(_folder))
        throw FileError(EINVAL, _folder + " is not the game's own folder");

    std::vector<std::string> stayed;
    for (const auto& entry : EntriesOf(_folder)) {
        const std::string name = entry.path().filename();
        try {
            Announce(FileStep::Delete, name);
            fs::remove_all(entry.path());
        } catch (const std::system_error&) {
            stayed.push_back(name);
        }
    }
    return stayed;
}

std::string Files::PathOf(std::string_view name) const
{
    const fs::path relative(name);
    if (relative.is_absolute() || std::count(relative.begin(), relative.end(), "..") > 0)
        throw FileError(EINVAL, relative.string() + " lies outside the data folder");
    return _folder / relative;
}

void Files::Announce(FileStep step, std::string_view file) const
{
    if (BeforeStep)
        BeforeStep(step, file);
}

// The lock is on the folder itself, so that nothing which empties the folder can lift it.
FolderLock::FolderLock(const std::string& folder)
    : _descriptor(open(Files(folder).Folder().c_str(), O_RDONLY | O_CLOEXEC))
{
    if (_descriptor < 0)
        throw FileError(errno, folder);
    // Any other error is that of a file system without locks, on which the game should still run.
    if (flock(_descriptor, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
        close(_descriptor);
        throw Taken(folder + "/ is in use by another running game");
    }
}

FolderLock::~FolderLock()
{
    close(_descriptor);
}

} // namespace Platform
