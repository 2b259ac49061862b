/*
 * Turns a sound file's bytes into samples, or throws when they are empty or odd in number.
 */
#include "platform/sound/SoundClip.h"

#include "platform/content/ContentValue.h"

#include <cstring>

namespace Platform {

std::vector<int16_t> SoundClip::SamplesIn(const std::string& address, std::string_view bytes)
{
    if (bytes.empty() || bytes.size() % sizeof(int16_t) != 0)
        throw ContentError(address + ": not a whole number of samples");

    std::vector<int16_t> samples(bytes.size() / sizeof(int16_t));
    // Copied, since the bytes needn't be aligned for `int16_t`.
    std::memcpy(samples.data(), bytes.data(), bytes.size());
    return samples;
}

} // namespace Platform
