#include "platform/sound/SoundSource.h"

#include "platform/sound/Sound.h"
#include "platform/sound/SoundClip.h"

#include <cmath>
#include <utility>

namespace Platform {

void SoundSource::Play()
{
    Stop();
    _playing = Clip.Get();
    if (_playing && IsWorking())
        SetState(State::Playing);
}

void SoundSource::Pause()
{
    if (_state == State::Playing)
        SetState(State::Paused);
}

void SoundSource::Resume()
{
    if (_state == State::Paused)
        SetState(State::Playing);
}

void SoundSource::Stop()
{
    SetState(State::Stopped);
    _position = 0;
}

void SoundSource::SetState(State state)
{
    if (IsPlaying())
        Sound::Get().Leave(*this);
    _state = state;
    _hasJustBegun = true;
    if (IsPlaying())
        Sound::Get().Join(*this);
}

void SoundSource::Advance(float seconds)
{
    if (!_playing) // its bundle has closed
        return Stop();
    if (std::exchange(_hasJustBegun, false))
        return;

    _position += seconds * std::max(Pitch, 0.0f);
    if (_position < _playing->Seconds())
        return;
    if (Loop)
        _position = std::fmod(_position, _playing->Seconds());
    else
        Stop();
}

void SoundSource::Enabled()
{
    if (PlayWhenEnabled)
        Play();
}

void SoundSource::Paused(bool paused)
{
    // In the background no frame runs. The first one after it hands the voice back, at the place where it was left.
    if (paused)
        Sound::Get().TakeVoiceFrom(*this);
}

void SoundListener::Enabled()
{
    Sound::Get().Offer(*this);
}

} // namespace Platform
