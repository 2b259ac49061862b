/*
 * Decides at intervals which sounds of the map are heard from where the listener is. `Init`
 * collects them from the loaded scenes, `Update` lets each one judge itself, and `Clear` stops
 * them. Beside them runs one looping murmur, whose volume follows the number of guests nearby. An
 * empty list halts `Update` altogether, the murmur included.
 */
#include "sim/sounds/AudioInSceneManager.h"

#include "crowd/actor/CrowdActor.h"
#include "framework/audio/AudioConfig.h"
#include "framework/audio/AudioManager.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "platform/sound/Sound.h"
#include "platform/sound/SoundSource.h"
#include "sim/sounds/AudioPlayInScene.h"
#include "ui/pages/UIManager.h"

#include <algorithm>

namespace AppLogic {
namespace {

constexpr float EvaluationInterval = 0.3f, MusicFadeOutTime = 0.3f; // seconds

Vec3 ListenerPosition()
{
    const SoundListener* listener = Sound::Get().Listener();
    return listener ? listener->Object().Position() : Vec3(0);
}

} // namespace

void AudioInSceneManager::Init()
{
    const std::vector<AudioPlayInScene*> sounds = Host::Current().Scenes().All<AudioPlayInScene>();
    _playList.assign(sounds.begin(), sounds.end());
    for (AudioPlayInScene* sound : sounds)
        sound->Init(ListenerPosition().y);
    _allSoundStop = MessageSystem::Subscribe<AllSoundStopEvent>([this] { OnAllSoundMute(); });
}

void AudioInSceneManager::Update()
{
    if (_playList.empty())
        return;
    const UIManager& pages = UIManager::Instance();
    if (pages.IsPageOpen(UIPageId::DevZoneBuildPage) || pages.IsPageOpen(UIPageId::DevZoneOperatePage)) {
        // Starting below zero lengthens the wait after the page closes: from -0.3 up to 0.3 takes
        // 0.6 seconds instead of 0.3.
        _timeCount = -EvaluationInterval;
        return;
    }
    if ((_timeCount += FrameTime().Unscaled) < EvaluationInterval)
        return;

    _timeCount = 0;
    const Vec3 listener = ListenerPosition();
    if (AudioManager::IsSoundEnabled())
        EvaluateMurmur(listener);
    // These run even with sound off, because music has a switch of its own, which each one checks
    // when triggered.
    for (const Ref<AudioPlayInScene>& sound : _playList)
        sound->Evaluate(listener);
}

void AudioInSceneManager::EvaluateMurmur(const Vec3& listener)
{
    const AudioConfig& config = AudioConfig::Instance();
    const auto guestsNear = std::ranges::count_if(CrowdActor::AllActorList(), [&](const CrowdActor* guest) {
        return IsWithinOnTheGround(guest->ShowPosition(), listener, config.CrowedSoundDistance);
    });
    const bool isCrowded = guestsNear >= config.CrowedSoundPlayCondition;
    // Only a change goes further, so a fade isn't started anew at each evaluation.
    if (std::exchange(_isCrowedTriggered, isCrowded) == isCrowded)
        return;

    // A source from an earlier crowd is faded up or down again; a new one is started only when
    // none exists and a crowd is there.
    if (AudioManager::IsSoundExist(_crowedSource.Get()))
        AudioManager::ChangeSoundVolume(_crowedSource.Get(), isCrowded ? 1 : 0, config.CrowedSoundFadeTime);
    else if (isCrowded)
        _crowedSource = AudioManager::PlaySound(AudioClipName::Crowed, /*loop=*/true, /*isAutoRecycle=*/false);
}

void AudioInSceneManager::OnAllSoundMute()
{
    for (const Ref<AudioPlayInScene>& sound : _playList)
        sound->OnAllSoundMute();
    // Forgetting the crowd makes the next evaluation with sound on see a change, which brings the
    // murmur back if guests are still near.
    _isCrowedTriggered = false;
}

void AudioInSceneManager::Clear()
{
    for (const Ref<AudioPlayInScene>& sound : std::exchange(_playList, {}))
        sound->Stop();
    _timeCount = 0;
    AudioManager::MuteBGM(AudioBgmLayerId::Sim, MusicFadeOutTime);
    if (std::exchange(_isCrowedTriggered, false))
        AudioManager::MuteSound(_crowedSource.Get(), 0);
}

} // namespace AppLogic
