#pragma once

#include "platform/content/Asset.h"
#include "platform/scene/Component.h"

namespace Platform {

class SoundClip;

/// Plays one clip at a time. It keeps time by itself, so it ends at the same moment with or without a voice.
class SoundSource : public Component {
public:
    AssetLink<SoundClip> Clip; // a change counts from the next `Play`
    float Volume = 1;
    float Pitch = 1;
    bool Loop = false;
    bool Mute = false;
    int Priority = 128; // 0 gets a voice first
    float SpatialBlend = 0; // 0 flat; 1 from its place, fading in a straight line up to `MaxDistance`
    float MaxDistance = 500;
    bool PlayWhenEnabled = false;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Clip, Volume, Pitch, Loop, Mute, Priority, SpatialBlend, MaxDistance, PlayWhenEnabled);
    }

    void Play(); // from the start; nothing without a clip, or while it isn't working
    void Pause();
    void Resume();
    void Stop();

    bool IsPlaying() const { return _state == State::Playing; }
    double Position() const { return _position; } // seconds into the clip

protected:
    void Enabled() override;
    void Disabled() override { Stop(); }
    void Paused(bool paused) override;

private:
    friend class Sound;

    enum class State { Stopped, Playing, Paused };

    void SetState(State state);
    void Advance(float seconds);

    State _state = State::Stopped;
    Link<SoundClip> _playing;
    double _position = 0;
    bool _hasJustBegun = false;
    int _voice = -1;
};

/// The player's ears. The first one that works counts.
class SoundListener : public Component {
protected:
    void Enabled() override;
};

} // namespace Platform
