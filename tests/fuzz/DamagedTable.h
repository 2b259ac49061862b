#pragma once

#include "config/TableFileSet.h"

/// The first byte picks a table, the rest is its file. True when it loads; damage may only raise TableFormatError.
inline bool LoadDamagedTable(Platform::ByteView input)
{
    static const TableFileSet sound;
    if (input.empty())
        return false;

    const std::string damaged = cfg::Tables::FileNameOf(sound.Names[input[0] % sound.Names.size()]);
    try {
        const cfg::Tables tables([&](const std::string& file) {
            return cfg::TableByteReader(
                file == damaged ? Platform::Bytes(input.begin() + 1, input.end()) : sound.Files.at(file));
        });
        return true;
    } catch (const cfg::TableFormatError&) {
        return false;
    }
}
