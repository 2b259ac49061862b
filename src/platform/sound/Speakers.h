#pragma once

#include <memory>

namespace Platform {

class SoundClip;

/// How one voice sounds right now.
struct VoiceMix {
    float Gain = 1;
    float Pan = 0; // -1 left to 1 right
    float Pitch = 1;
    bool Loop = false;
};

/// A sound device with a fixed number of voices.
class Speakers {
public:
    virtual ~Speakers() = default;

    virtual int VoiceCount() const = 0;
    virtual void Start(int voice, SoundClip& clip, double fromSeconds, const VoiceMix& mix) = 0;
    virtual void Adjust(int voice, const VoiceMix& mix) = 0;
    virtual void Stop(int voice) = 0;
};

/// The machine's default device; none when it has none.
std::unique_ptr<Speakers> OpenSpeakers();

} // namespace Platform
