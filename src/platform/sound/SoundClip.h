#pragma once

#include "platform/content/Asset.h"

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

namespace Platform {

/// A recorded sound of one channel.
class SoundClip : public Asset {
public:
    static constexpr int Rate = 32000; // samples a second
    static constexpr std::string_view FileKind = "pcm"; // nothing but the samples: signed, 16 bits, little-endian

    explicit SoundClip(std::vector<int16_t> samples) : _samples(std::move(samples)) { }

    static std::vector<std::unique_ptr<Asset>> Load(const std::string& address, std::string bytes);

    std::span<const int16_t> Samples() const { return _samples; }
    double Seconds() const { return static_cast<double>(_samples.size()) / Rate; }

private:
    std::vector<int16_t> _samples;
};

} // namespace Platform
