/*
 * Switches a sound on and off as the listener enters and leaves its circles, subject to conditions
 * on zones, facilities and vehicles. `Evaluate` compares what should be heard with `_isTriggered`
 * and acts only on a difference. Three kinds share that path: music on a layer, sources that run
 * constantly and change only in volume, and sounds started on demand. `Init` must come first,
 * since it sets up the source that the constant and the 3D kinds use.
 */
#include "sim/sounds/AudioPlayInScene.h"

#include "crowd/spawn/Vehicle.h"
#include "framework/audio/AudioConfig.h"
#include "framework/audio/AudioManager.h"
#include "platform/scene/SceneObject.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/DevZoneModel.h"
#include "sim/zones/Facility.h"

#include <algorithm>

namespace AppLogic {
namespace {

// Asking for the model first lets a place without one count as not built.
constexpr auto HasALevel = [](const auto& place) { return place->HasModel() && place->Model().Level() > 0; };

} // namespace

bool IsWithinOnTheGround(const Vec3& one, const Vec3& other, float distance)
{
    const Vec2 apart(one.x - other.x, one.z - other.z);
    // Comparing squares saves the root. The edge is outside: 3 and 4 apart at distance 5 gives 25
    // < 25, so a radius of 0 contains nothing.
    return glm::dot(apart, apart) < distance * distance;
}

bool AudioPlayTrigger::Contains(const Vec3& position) const
{
    return IsWithinOnTheGround(position, TriggerCenter->Position(), Radius);
}

SoundSource* AudioPlayInScene::AudioSource() const
{
    return _audioSource.Get();
}

void AudioPlayInScene::Init(float listenerHeight)
{
    const Vec3 position = Object().Position();
    // At the listener's height, only the distance along the ground affects a 3D sound.
    Object().SetPosition({position.x, listenerHeight, position.z});
    // Music and passive flat sounds go through the audio service when triggered, so they need no
    // source of their own.
    if (IsBGM || (IsPassive && !Is3D))
        return;

    SoundSource& source = Object().GetOrAdd<SoundSource>();
    _audioSource = source;
    source.SpatialBlend = Is3D ? 1 : 0;
    // `at` throws without a circle, so a sound that gets this far needs at least one.
    source.MaxDistance = 2 * Triggers.at(0).Radius;
    source.PlayWhenEnabled = PlaysByItself();
    if (PlaysByItself()) {
        source.Clip = AudioConfig::Instance().GetAudioClip(ClipType);
        source.Loop = IsLoop;
        // It runs silently from the start, and `Trigger` only raises the volume.
        source.Volume = 0;
        source.Play();
    }
}

void AudioPlayInScene::Enabled()
{
    if (PlaysByItself() && _audioSource)
        _audioSource->Volume = _isTriggered ? Volume : 0;
}

bool AudioPlayInScene::PassesZoneCheck() const
{
    // Without zones the check passes at once, and the facilities aren't looked at.
    if (RelativeDevzones.empty())
        return true;
    const auto isOpen = [](const Link<DevZone>& zone) { return HasALevel(zone) && !zone->RefModel().IsUpgrading(); };
    return std::ranges::any_of(RelativeDevzones, isOpen)
        && (RelativeFacilitys.empty() || std::ranges::any_of(RelativeFacilitys, HasALevel));
}

bool AudioPlayInScene::PassesVehicleCheck() const
{
    // A vehicle in any of the circles will do, not just in the one that holds the listener.
    return !IsNeedCarInside || std::ranges::any_of(Vehicle::AllVehicleList(), [this](const Vehicle* vehicle) {
        return std::ranges::any_of(
            Triggers, [&](const AudioPlayTrigger& circle) { return circle.Contains(vehicle->Object().Position()); });
    });
}

bool AudioPlayInScene::IsHeardAt(const Vec3& listener) const
{
    const auto holdsListener = [&](const AudioPlayTrigger& circle) {
        // The extra zones bind only their own circle, so another circle around the listener can
        // still let the sound be heard.
        return circle.Contains(listener) && std::ranges::all_of(circle.ExtraDevZoneCondition, HasALevel);
    };
    return std::ranges::any_of(Triggers, holdsListener) && PassesZoneCheck() && PassesVehicleCheck();
}

void AudioPlayInScene::Evaluate(const Vec3& listener)
{
    if (IsHeardAt(listener) != _isTriggered)
        _isTriggered ? Mute() : Trigger();
}

void AudioPlayInScene::Trigger()
{
    // With this kind of audio switched off the flag stays false, so each evaluation tries again
    // and the sound starts once it is enabled.
    _isTriggered = IsBGM ? AudioManager::IsBgmEnabled() : AudioManager::IsSoundEnabled();
    if (!_isTriggered)
        return;
    if (IsBGM)
        AudioManager::SetBgmLayer(LayerId, ClipType, FadeTime, 1);
    else if (PlaysByItself())
        _audioSource->Volume = Volume;
    else
        StartOrFadeIn();
}

void AudioPlayInScene::StartOrFadeIn()
{
    // A muted sound may still be playing, and is then faded in where it is. Otherwise a 3D sound
    // starts on its own source, and a flat one gets its source from the service.
    if (AudioManager::IsSoundExist(AudioSource()) && _audioSource->IsPlaying()) {
        AudioManager::UnMuteSound(AudioSource(), Volume, FadeTime);
    } else if (Is3D) {
        AudioManager::PlaySoundInScene(ClipType, *_audioSource, Volume, IsLoop);
    } else {
        _audioSource = AudioManager::PlaySound(ClipType, IsLoop);
        AudioManager::ChangeSoundVolume(AudioSource(), Volume, 0);
    }
}

void AudioPlayInScene::Mute()
{
    _isTriggered = false;
    if (IsBGM)
        AudioManager::MuteBGM(LayerId, FadeOutTime);
    else if (PlaysByItself())
        _audioSource->Volume = 0;
    else
        AudioManager::MuteSound(AudioSource(), FadeOutTime);
}

void AudioPlayInScene::Stop()
{
    if (_isTriggered)
        Mute();
    AudioManager::StopSound(AudioSource()); // also one that has faded and plays on unheard
}

/// The audio service has stopped the sounds that it knows, and leaves the music alone.
void AudioPlayInScene::OnAllSoundMute()
{
    // Clearing the flag lets the next evaluation start the sound again; music keeps its flag
    // because it still plays.
    if (_isTriggered && !IsBGM)
        Mute();
}

} // namespace AppLogic
