/*
 * Plays clips through the audio manager into a fake output with two voices and reads back which
 * clip holds a voice, and at what gain. The fixture connects the fake to Sound and keeps a raw
 * pointer for looking at its voices. Tests move simulated time with the host, then ask Heard or
 * VoiceOf. Both step the host one more frame, so that changes made just before have reached the
 * voices.
 */
#include "framework/FrameworkHost.h"
#include "framework/audio/AudioManager.h"
#include "framework/messages/MessageSystem.h"
#include "platform/scene/Scenes.h"
#include "platform/sound/Sound.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"

#include <gtest/gtest.h>

using namespace Platform;
using namespace Vornet;

namespace {

/// Two voices that only note what they are told.
struct TwoVoices final : Speakers {
    struct Voice {
        const SoundClip* Clip = nullptr;
        double StartedFrom = 0;
        VoiceMix Mix;
    };
    Voice Voices[2];

    int VoiceCount() const override { return 2; }
    void Start(int voice, SoundClip& clip, double from, const VoiceMix& mix) override
    {
        Voices[voice] = {&clip, from, mix};
    }
    // Leaves Clip and StartedFrom alone, so StartedFrom stays the position at which the voice was
    // started.
    void Adjust(int voice, const VoiceMix& mix) override { Voices[voice].Mix = mix; }
    void Stop(int voice) override { Voices[voice] = {}; }
};

class Audio : public testing::Test {
protected:
    Audio()
    {
        AudioManager::Initialize();
        auto made = std::make_unique<TwoVoices>();
        speakers = made.get();
        Sound::Get().Connect(std::move(made));
    }

    // Zeroed samples will do, because the tests look at clip, position and mix but not at the
    // signal.
    static SoundClip Lasting(int seconds) { return SoundClip(std::vector<int16_t>(seconds * SoundClip::Rate)); }

    // Finds the voice by the clip's address, so of two sources playing one clip it reports the
    // first voice. A clip without a voice comes back with a null Clip and a gain of 0, which Heard
    // reads as silence.
    TwoVoices::Voice VoiceOf(const SoundClip& clip)
    {
        host.Step();
        for (const auto& voice : speakers->Voices) {
            if (voice.Clip == &clip)
                return voice;
        }
        return {.Mix{.Gain = 0}};
    }
    float Heard(const SoundClip& clip) { return VoiceOf(clip).Mix.Gain; }

    // Declared before the host, so the clips are destroyed after it and outlive the sources that
    // play them.
    SoundClip launch = Lasting(2), map = Lasting(2), click = Lasting(1), murmur = Lasting(4);
    FrameworkHost host;
    // Owned by Sound once the constructor has moved it there.
    TwoVoices* speakers;
};

} // namespace

TEST_F(Audio, TheFirstUnmutedLayerWithAClipIsHeard)
{
    AudioManager::SetBgmLayer(AudioBgmLayerId::LoginBGM, &launch, 0, 0.8f);
    AudioManager::SetBgmLayer(AudioBgmLayerId::Sim, &map, 1, 0.4f);
    // Nearly halfway through the one-second fade the map is expected near three quarters of its
    // 0.4 and the launch music near a quarter of its 0.8. A linear fade would give about 0.2 and
    // 0.4 instead.
    host.Play(0.45f);
    EXPECT_NEAR(Heard(map), 0.3f, 0.03f);
    EXPECT_NEAR(Heard(launch), 0.2f, 0.05f);
    host.Play(3);
    EXPECT_FLOAT_EQ(Heard(map), 0.4f);
    EXPECT_FLOAT_EQ(Heard(launch), 0);

    AudioManager::MuteBGM(AudioBgmLayerId::Sim, 0);
    EXPECT_FLOAT_EQ(Heard(launch), 0.8f);
    AudioManager::SetBgmLayer(AudioBgmLayerId::Sim, nullptr, 0, 1);
    EXPECT_FLOAT_EQ(Heard(launch), 0.8f);
    EXPECT_FLOAT_EQ(Heard(map), 0);
}

TEST_F(Audio, TheSwitchesActAtOnceEachOnItsOwnKindAndAreKept)
{
    int stops = 0;
    const Subscription counter = MessageSystem::Subscribe<AllSoundStopEvent>([&] { ++stops; });
    // The five-second fade is far from over in the few frames below, so hearing exactly 0.5 later
    // shows that switching the music back on skips the fade.
    AudioManager::SetBgmLayer(AudioBgmLayerId::Sim, &map, 5, 0.5f);
    AudioManager::PlaySound(&murmur, /*loop=*/true);

    AudioManager::SetBgmEnabled(false);
    EXPECT_EQ(Heard(map), 0);
    EXPECT_EQ(Heard(murmur), 1);

    AudioManager::SetBgmEnabled(true);
    AudioManager::SetSoundEnabled(false);
    EXPECT_EQ(Heard(map), 0.5f);
    EXPECT_EQ(Heard(murmur), 0);
    EXPECT_EQ(stops, 1);

    host.Relaunch();
    EXPECT_EQ(AudioManager::PlaySound(&click), nullptr);
}

TEST_F(Audio, SourcesGoBackToThePoolWhenTheyEndOrHaveFadedOut)
{
    const Ref<SoundSource> once = AudioManager::PlaySound(&click);
    const Ref<SoundSource> looping = AudioManager::PlaySound(&click, /*loop=*/true);
    host.Play(0.9f);
    EXPECT_TRUE(once);
    // The click lasts one second: it is still there at 0.9 and gone at 1.2.
    host.Play(0.3f);
    EXPECT_FALSE(once);

    // The manager disowns the sound at once, while the source plays on for the half second of its
    // fade.
    AudioManager::StopSound(looping.Get(), 0.5f);
    EXPECT_FALSE(AudioManager::IsSoundExist(looping.Get()));
    EXPECT_TRUE(looping->IsPlaying());
    host.Play(0.6f);
    EXPECT_FALSE(looping);

    AudioManager::PlaySound(&click);
    AudioManager::PlaySound(&click);
    // Four sounds were played, yet two sources exist, because the last two reuse what the first
    // two gave back.
    EXPECT_EQ(host->Scenes().All<SoundSource>().size(), 2u);
}

TEST_F(Audio, ASoundWithoutAVoiceKeepsItsTime)
{
    AudioManager::PlaySound(&click);
    AudioManager::PlaySound(&murmur);
    host.Step();
    // The click and the murmur hold both voices, so the music has to take one, and the murmur
    // loses its own.
    AudioManager::SetBgmLayer(AudioBgmLayerId::Sim, &map, 0, 1);
    EXPECT_EQ(Heard(map), 1);
    EXPECT_EQ(Heard(murmur), 0);

    host.Play(1.5f);
    // The click ends after about a second and frees a voice. The murmur takes it at the position
    // it would have reached by then, not from 0.
    EXPECT_NEAR(VoiceOf(murmur).StartedFrom, 1, 0.1);
}

TEST_F(Audio, ASoundOfTheSceneFadesWithDistanceAndEndsWithItsObject)
{
    host.Make(R"({"components": {"SoundListener": {}}})");
    SceneObject& stand =
        host.Make(R"({"at": [15, 0, 0], "components": {"SoundSource": {"SpatialBlend": 1, "MaxDistance": 20}}})");
    SoundSource& source = *stand.Get<SoundSource>();

    AudioManager::PlaySoundInScene(&click, source, 1, /*loop=*/true);
    AudioManager::StopSound(&source, 0.5f);
    // Reusing the source during its fade must cancel the fade, or the murmur would be cut off
    // within the second played next.
    AudioManager::PlaySoundInScene(&murmur, source, 0.8f, /*loop=*/true);
    host.Play(1);
    // Distance 15 of 20 leaves a quarter, and 0.25 * 0.8 = 0.2.
    EXPECT_FLOAT_EQ(Heard(murmur), 0.2f);
    EXPECT_GT(VoiceOf(murmur).Mix.Pan, 0);

    // Destroying the object must free the voice without waiting for this fade.
    AudioManager::MuteSound(&source, 5);
    stand.Destroy();
    EXPECT_EQ(VoiceOf(murmur).Clip, nullptr);
}
