#include "platform/sound/SoundClip.h"

#include "platform/content/ContentValue.h"

#include <cstring>

namespace Platform {

std::vector<std::unique_ptr<Asset>> SoundClip::Load(const std::string& address, std::string bytes)
{
    if (bytes.empty() || bytes.size() % sizeof(int16_t) != 0)
        throw ContentError(address + ": not a whole number of samples");

    std::vector<int16_t> samples(bytes.size() / sizeof(int16_t));
    std::memcpy(samples.data(), bytes.data(), bytes.size());

    std::vector<std::unique_ptr<Asset>> assets;
    assets.push_back(std::make_unique<SoundClip>(std::move(samples)));
    return assets;
}

} // namespace Platform
