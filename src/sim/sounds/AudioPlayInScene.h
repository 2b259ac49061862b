#pragma once

#include "app/Prelude.h"
#include "framework/audio/AudioClipName.h"
#include "platform/core/Math.h"
#include "platform/scene/Component.h"
#include "sim/zones/DevZone.h"
#include "sim/zones/Facility.h"

#include <vector>

namespace Platform {
class SoundSource;
}

namespace AppLogic {

/// Whether two places are less than that far apart, whatever their heights.
bool IsWithinOnTheGround(const Vec3& one, const Vec3& other, float distance);

/// A circle on the ground in which a sound is heard.
struct AudioPlayTrigger {
    Link<SceneObject> TriggerCenter;
    float Radius = 0;
    std::vector<Link<DevZone>> ExtraDevZoneCondition; // all must be built
    bool IsStage = false; // makes no difference

    template <class F> void Fields(F& f) { FIELDS(f, TriggerCenter, Radius, ExtraDevZoneCondition, IsStage); }

    bool Contains(const Vec3& position) const;
};

/// A sound of a place, heard while the camera looks at one of its circles.
class AudioPlayInScene final : public Component {
public:
    std::vector<Link<DevZone>> RelativeDevzones; // one must be open, and then one of the facilities built
    std::vector<Link<Facility>> RelativeFacilitys;
    AudioClipName ClipType{};
    float Volume = 1;
    float FadeTime = 0.3f, FadeOutTime = 0.3f;
    std::vector<AudioPlayTrigger> Triggers; // in 3D it carries twice as far as the first
    bool IsBGM = false; // it plays as music on that layer
    AudioBgmLayerId LayerId{};
    bool Is3D = false;
    bool IsLoop = true;
    bool IsPassive = true; // otherwise it plays all the time, and only its volume changes
    bool IsNeedCarInside = false;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, RelativeDevzones, RelativeFacilitys, ClipType, Volume, FadeTime, FadeOutTime, Triggers, IsBGM,
            LayerId, Is3D, IsLoop, IsPassive, IsNeedCarInside);
    }

    void Init(float listenerHeight);
    void Evaluate(const Vec3& listener);
    void Stop(); // the map is left
    void OnAllSoundMute();

    bool IsTriggered() const { return _isTriggered; }
    SoundSource* AudioSource() const; // may be none

protected:
    void Enabled() override;

private:
    bool PlaysByItself() const { return !IsPassive && !IsBGM; }
    bool PassesZoneCheck() const;
    bool PassesVehicleCheck() const;
    bool IsHeardAt(const Vec3& listener) const;
    void Trigger();
    void StartOrFadeIn();
    void Mute();

    bool _isTriggered = false;
    Ref<SoundSource> _audioSource;
};

} // namespace AppLogic
