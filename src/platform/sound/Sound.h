#pragma once

#include "platform/core/Ref.h"
#include "platform/sound/Speakers.h"

#include <vector>

namespace Platform {

class SoundListener;
class SoundSource;

/// Moves the playing sources on, once a frame, and lends the speakers' voices to the most important of them.
class Sound {
public:
    static Sound& Get();

    Sound(); // a host with a window gets the machine's speakers, any other none

    float Volume() const { return _volume; }
    void SetVolume(float volume) { _volume = volume; } // of everything

    SoundListener* Listener() const;

    void Connect(std::unique_ptr<Speakers> speakers);

private:
    friend class SoundListener;
    friend class SoundSource;

    void Offer(SoundListener& listener);
    void Join(SoundSource& source);
    void Leave(SoundSource& source);
    void TakeVoiceFrom(SoundSource& source);

    void Update();
    void LendVoices();
    VoiceMix MixOf(const SoundSource& source) const;

    std::unique_ptr<Speakers> _speakers;
    std::vector<int> _freeVoices;
    std::vector<SoundSource*> _playing; // by priority, then in order of start; a source leaves before it goes
    std::vector<Link<SoundListener>> _listeners;
    float _volume = 1;
};

} // namespace Platform
