/*
 * Keeps the playing sources sorted by priority and, once a frame, moves them on in time before it
 * lends voices to the front of the list. Sources that get no voice still count their position, so
 * one that gains a voice later starts at the right place. A voice is either in the free list or
 * held by one source. Without speakers the sources advance all the same, and no voices are lent.
 */
#include "platform/sound/Sound.h"

#include "platform/core/RunState.h"
#include "platform/host/Clock.h"
#include "platform/host/FrameLoop.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"

#include <algorithm>
#include <utility>

namespace Platform {

namespace {

constexpr int NoVoice = -1;
constexpr float WidestPan = 0.7f; // nothing is heard on one ear alone

} // namespace

Sound& Sound::Get()
{
    return RunState<Sound>();
}

Sound::Sound()
{
    Host& host = Host::Current();
    host.FrameLoop().InsertAfter(Phase::LateUpdate, "Sound", [this] { Update(); });
    if (host.Options().Kind == HostKind::Window)
        Connect(OpenSpeakers());
}

void Sound::Connect(std::unique_ptr<Speakers> speakers)
{
    // Voices go back while the old speakers still exist, as their numbers mean nothing to the new
    // ones. The sources stay in the list and get new voices at the next `Update`.
    for (SoundSource* source : _playing)
        TakeVoiceFrom(*source);
    _speakers = std::move(speakers);
    _freeVoices.clear();
    for (int voice = 0; _speakers && voice < _speakers->VoiceCount(); ++voice)
        _freeVoices.push_back(voice);
}

SoundListener* Sound::Listener() const
{
    const auto found =
        std::ranges::find_if(_listeners, [](auto& listener) { return listener && listener->IsWorking(); });
    return found == _listeners.end() ? nullptr : found->Get();
}

void Sound::Offer(SoundListener& listener)
{
    // Its own earlier entry goes too, so a listener enabled again appears once and moves to the
    // end.
    std::erase_if(_listeners, [&](const auto& known) { return !known || known == &listener; });
    _listeners.emplace_back(listener);
}

void Sound::Join(SoundSource& source)
{
    // Goes before the first higher number, so equals stay in order of start: a 5 joining 1, 5, 9
    // lands between 5 and 9.
    _playing.insert(
        std::ranges::find_if(_playing, [&](auto* other) { return other->Priority > source.Priority; }), &source);
}

void Sound::Leave(SoundSource& source)
{
    TakeVoiceFrom(source);
    std::erase(_playing, &source);
}

void Sound::TakeVoiceFrom(SoundSource& source)
{
    if (source._voice == NoVoice)
        return;
    _speakers->Stop(source._voice);
    _freeVoices.push_back(std::exchange(source._voice, NoVoice));
}

void Sound::Update()
{
    for (size_t i = _playing.size(); i-- > 0;) // one that ends leaves the list
        _playing[i]->Advance(FrameTime().Unscaled);
    if (_speakers)
        LendVoices();
}

void Sound::LendVoices()
{
    const size_t heard = std::min<size_t>(_playing.size(), _speakers->VoiceCount());
    // Must come before the lending. After it only the first `heard` sources can hold voices, so
    // `_freeVoices` has one for each of them that lacks it.
    for (size_t i = heard; i < _playing.size(); ++i)
        TakeVoiceFrom(*_playing[i]);

    for (size_t i = 0; i < heard; ++i) {
        SoundSource& source = *_playing[i];
        if (source._voice != NoVoice) {
            _speakers->Adjust(source._voice, MixOf(source));
            continue;
        }
        source._voice = _freeVoices.back();
        _freeVoices.pop_back();
        _speakers->Start(source._voice, *source._playing, source._position, MixOf(source));
    }
}

VoiceMix Sound::MixOf(const SoundSource& source) const
{
    VoiceMix mix{
        .Gain = source.Mute ? 0 : Clamp01(source.Volume) * _volume, .Pitch = source.Pitch, .Loop = source.Loop};
    const SoundListener* listener = source.SpatialBlend > 0 ? Listener() : nullptr;
    if (!listener || source.MaxDistance <= 0)
        return mix;

    const float blend = Clamp01(source.SpatialBlend);
    const Vec3 reach = (source.Object().Position() - listener->Object().Position()) / source.MaxDistance;
    // At full blend, a source 250 to the right with a `MaxDistance` of 500 has a reach of 0.5:
    // half the gain, and a pan of 0.5. At a blend of 0.5 the gain falls only to 0.75.
    mix.Gain *= 1 - blend * Clamp01(glm::length(reach));
    mix.Pan = blend * std::clamp(glm::dot(reach, listener->Object().Right()), -WidestPan, WidestPan);
    return mix;
}

} // namespace Platform
