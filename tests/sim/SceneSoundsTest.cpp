#include "crowd/Crowd.h"
#include "framework/audio/AudioConfig.h"
#include "framework/audio/AudioManager.h"
#include "platform/sound/Sound.h"
#include "platform/sound/SoundClip.h"
#include "sim/camera/SimMainCamera.h"
#include "sim/sounds/AudioInSceneManager.h"

using namespace Airport;
using enum AudioClipName;

namespace {

constexpr Vec3 OverThePowerYard{-7, 0, 4.5f}, OverTheKitchens{-15, 0, 40.5f}, OverTheBusBay{12.5f, 0, -4};
constexpr Vec3 OverTheMeadow{-25, 0, 12};

/// Speakers that only note what they are told.
struct Recorder final : Speakers {
    struct Voice {
        const SoundClip* Clip = nullptr;
        VoiceMix Mix;
    };
    std::array<Voice, 16> Voices;

    int VoiceCount() const override { return std::ssize(Voices); }
    void Start(int voice, SoundClip& clip, double, const VoiceMix& mix) override { Voices[voice] = {&clip, mix}; }
    void Adjust(int voice, const VoiceMix& mix) override { Voices[voice].Mix = mix; }
    void Stop(int voice) override { Voices[voice] = {}; }
};

class SceneSounds : public testing::Test {
protected:
    SceneSounds()
    {
        auto recorder = std::make_unique<Recorder>();
        _recorder = recorder.get();
        Sound::Get().Connect(std::move(recorder));
    }

    void Look(const Vec3& place)
    {
        TheSim().MainCamera->DirectSet(place, 22);
        Game.Play(1.5f);
    }

    /// None: it doesn't even play silently.
    std::optional<float> Level(AudioClipName name) const
    {
        const SoundClip* clip = AudioConfig::Instance().GetAudioClip(name);
        const auto voice = std::ranges::find(_recorder->Voices, clip, &Recorder::Voice::Clip);
        return voice == _recorder->Voices.end() ? std::nullopt : std::optional(voice->Mix.Gain);
    }

    bool Hears(AudioClipName name) const { return Level(name) > 0.0f; }

    /// The map gets one more sound, around that place.
    void Add(const std::string& sound, const Vec3& place, const std::string& fields = "")
    {
        Game.Make(R"({ "template": "props/sounds/)" + sound + R"(", "components": { "AudioPlayInScene": {)" + fields
                + "} } }")
            .SetPosition(place);
        Game.App().AudioInSceneManager().Init();
    }

    QuietGame Game;

private:
    Recorder* _recorder;
};

} // namespace

TEST_F(SceneSounds, ThePowerYardHumsLouderTowardsItsMiddleOnEveryVisitToTheMap)
{
    for (int visit = 0; visit < 2; ++visit) {
        for (const auto& [metresAway, level] : {std::pair{12.f, 0.f}, {6, 0.7f * 2 / 3}, {0, 0.7f}, {-10, 0}}) {
            Look(OverThePowerYard + Vec3(0, 0, metresAway));
            EXPECT_NEAR(Level(GeneratorHum).value(), level, 0.01) << metresAway;
        }
        Game.SwitchMap(2);
        Game.SwitchMap(1);
    }
}

TEST_F(SceneSounds, AKitchenSizzlesWhileItIsOpen)
{
    UnlockFood(Game);
    Buy(Game, Zone(Food));
    Look(OverTheKitchens);
    EXPECT_FALSE(Hears(KitchenSizzle));
    Game.Play(21);
    EXPECT_TRUE(Hears(KitchenSizzle));

    Look(OverTheKitchens - Vec3(8, 0, 0)); // the coffee corner isn't built
    EXPECT_FALSE(Hears(KitchenSizzle));
    Look(OverTheKitchens);
    Buy(Game, Zone(Food));
    Game.Play(1);
    EXPECT_FALSE(Hears(KitchenSizzle));
}

TEST_F(SceneSounds, TheBayChimesForEveryBus)
{
    Look(OverTheBusBay);
    CrowdSpawner& buses = SpawnerNamed("Buses");
    buses.SwitchOn(true);
    buses.UnInit();
    for (int bus = 0; bus < 2; ++bus) {
        EXPECT_FALSE(Game.PlayUntil([&] { return Hears(DevZone_ArrivalSound); }, 20));
        buses.SpawnOneWave(0);
        ASSERT_TRUE(Game.PlayUntil([&] { return Hears(DevZone_ArrivalSound); }, 10));
        EXPECT_EQ(Level(DevZone_ArrivalSound), 0.5f);
        Game.Play(2);
    }
}

TEST_F(SceneSounds, TheArcadesTuneReplacesTheMusicAlsoWhileSoundsAreOff)
{
    Add("ArcadeMusic", OverTheMeadow);
    Look(OverTheMeadow);
    EXPECT_TRUE(Hears(ArcadeMusic) && !Hears(MainBGM));

    AudioManager::SetSoundEnabled(false);
    Look(OverThePowerYard);
    EXPECT_TRUE(!Hears(ArcadeMusic) && Hears(MainBGM));
}

TEST_F(SceneSounds, ACrowdMurmursAndAllComeBackWhenSoundsAreSwitchedOnAgain)
{
    Add("KitchenSizzle", OverThePowerYard);
    for (int guest = 0; guest < 4; ++guest)
        Arrive({2, 0, 4});
    Look(OverThePowerYard);
    EXPECT_FALSE(Hears(Crowed));
    Arrive({2, 0, 4});

    for (const bool isOn : {true, false, true}) {
        AudioManager::SetSoundEnabled(isOn);
        Game.Play(1);
        for (const AudioClipName name : {Crowed, GeneratorHum, KitchenSizzle})
            EXPECT_EQ(Hears(name), isOn) << ToString(name);
    }
    Look(OverTheKitchens);
    EXPECT_FALSE(Hears(Crowed));
}

TEST_F(SceneSounds, StandStillUnderAZonePage)
{
    Look(OverTheMeadow);
    TheSim().SelectDevZone(PowerYard);
    Game.Play(0.1f);
    Look(OverThePowerYard);
    EXPECT_FALSE(Hears(GeneratorHum));
}

TEST_F(SceneSounds, ALoopThatHasFadedEndsWithItsMap)
{
    Add("KitchenSizzle", OverTheMeadow, R"("Is3D": false)");
    Look(OverTheMeadow);
    Look(OverThePowerYard);
    EXPECT_EQ(Level(KitchenSizzle), 0.0f);

    Game.SwitchMap(2);
    Game.Play(1);
    EXPECT_EQ(Level(KitchenSizzle), std::nullopt);
    EXPECT_TRUE(Hears(MainBGM));
}
