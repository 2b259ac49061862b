/*
 * Reads zip bundles through minizip, with SDL doing the file access, and single package files
 * through SDL alone. The constructor lists the whole archive once; Read later jumps straight to a
 * listed place. The archive handle has one current entry, which Read moves although it is const,
 * so two reads of the same bundle must not overlap.
 */
#include "platform/content/BundleFile.h"

#include <SDL_rwops.h>
#include <SDL_stdinc.h>
#include <minizip/unzip.h>

#include <stdexcept>

namespace Platform {
namespace {

constexpr uint64_t LargestEntry = 256 << 20; // a larger size is damage, and no reason to ask for that much memory

/// Lets minizip read through SDL, since a phone keeps these files inside the app package.
zlib_filefunc64_def ThroughSdl()
{
    zlib_filefunc64_def calls{};
    calls.zopen64_file = [](void*, const void* path, int) -> void* {
        return SDL_RWFromFile(static_cast<const char*>(path), "rb");
    };
    // With items of one byte, the result is the number of bytes, as minizip expects.
    calls.zread_file = [](void*, void* file, void* into, uLong size) -> uLong {
        return SDL_RWread(static_cast<SDL_RWops*>(file), into, 1, size);
    };
    calls.ztell64_file = [](void*, void* file) -> ZPOS64_T { return SDL_RWtell(static_cast<SDL_RWops*>(file)); };
    calls.zseek64_file = [](void*, void* file, ZPOS64_T offset, int origin) -> long {
        // The origin is passed on unchanged, so both libraries must number it alike.
        static_assert(ZLIB_FILEFUNC_SEEK_CUR == RW_SEEK_CUR && ZLIB_FILEFUNC_SEEK_END == RW_SEEK_END);
        // SDL returns the new position, while minizip wants zero for success.
        return SDL_RWseek(static_cast<SDL_RWops*>(file), static_cast<Sint64>(offset), origin) < 0 ? -1 : 0;
    };
    calls.zclose_file = [](void*, void* file) { return SDL_RWclose(static_cast<SDL_RWops*>(file)); };
    calls.zerror_file = [](void*, void*) { return 0; };
    return calls;
}

} // namespace

std::optional<std::string> ReadPackagedFile(const std::string& path)
{
    size_t size = 0;
    void* loaded = SDL_LoadFile(path.c_str(), &size);
    if (!loaded)
        return std::nullopt;
    // Built with its size, so that zero bytes inside the file don't end it early.
    std::string bytes(static_cast<const char*>(loaded), size);
    SDL_free(loaded);
    return bytes;
}

BundleFile::BundleFile(std::string name, const std::string& path) : _name(std::move(name))
{
    zlib_filefunc64_def calls = ThroughSdl();
    _archive = unzOpen2_64(path.c_str(), &calls);
    if (_archive && ListEntries())
        return;
    // The destructor doesn't run when a constructor throws, so the archive is closed here.
    unzClose(_archive);
    throw std::runtime_error("The bundle " + _name + " can't be read from " + path);
}

BundleFile::~BundleFile()
{
    unzClose(_archive);
}

bool BundleFile::ListEntries()
{
    int status = unzGoToFirstFile(_archive);
    for (; status == UNZ_OK; status = unzGoToNextFile(_archive)) {
        // minizip adds no terminator to a name that fills its buffer, so the last byte of the
        // zeroed array is held back from it.
        char name[512] = {};
        unz_file_info64 info{};
        unz64_file_pos place{};
        if (unzGetCurrentFileInfo64(_archive, &info, name, sizeof name - 1, nullptr, 0, nullptr, 0) != UNZ_OK
            || unzGetFilePos64(_archive, &place) != UNZ_OK || info.uncompressed_size > LargestEntry)
            return false;
        _entries.push_back({name, place.pos_in_zip_directory, place.num_of_file, info.uncompressed_size});
    }
    // Only the end of the list means success; another status says that the directory broke off
    // midway.
    return status == UNZ_END_OF_LIST_OF_FILE;
}

std::string BundleFile::Read(const Entry& entry) const
{
    const unz64_file_pos place{entry.Position, entry.Number};
    std::string bytes(entry.Size, '\0');
    // The limit in ListEntries keeps the size below 2^31, so neither this cast nor the one to int
    // loses anything.
    const auto size = static_cast<unsigned>(entry.Size);
    const bool isWhole = unzGoToFilePos64(_archive, &place) == UNZ_OK && unzOpenCurrentFile(_archive) == UNZ_OK
        && unzReadCurrentFile(_archive, bytes.data(), size) == static_cast<int>(size);
    // The close stands first so that it also runs after a failed read and leaves no entry open.
    if (unzCloseCurrentFile(_archive) != UNZ_OK || !isWhole) // closing tests the checksum
        throw std::runtime_error("The bundle " + _name + " is damaged at " + entry.Name);
    return bytes;
}

} // namespace Platform
