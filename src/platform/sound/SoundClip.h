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
    static constexpr int HalfRate = Rate / 2; // for music, which would take much memory
    // Files hold nothing but the samples: signed, 16 bits, little-endian
    static constexpr std::string_view FileKind = "pcm", HalfRateFileKind = "halfpcm";

    explicit SoundClip(std::vector<int16_t> samples, int rate = Rate) : _samples(std::move(samples)), _rate(rate) { }

    template <int SampleRate>
    static std::vector<std::unique_ptr<Asset>> Load(const std::string& address, std::string bytes)
    {
        std::vector<std::unique_ptr<Asset>> assets;
        assets.push_back(std::make_unique<SoundClip>(SamplesIn(address, bytes), SampleRate));
        return assets;
    }

    std::span<const int16_t> Samples() const { return _samples; }
    int SamplesASecond() const { return _rate; }
    double Seconds() const { return static_cast<double>(_samples.size()) / _rate; }

private:
    static std::vector<int16_t> SamplesIn(const std::string& address, std::string_view bytes);

    std::vector<int16_t> _samples;
    int _rate;
};

} // namespace Platform
