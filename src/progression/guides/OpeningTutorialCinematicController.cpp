#include "progression/guides/OpeningTutorialCinematicController.h"

#include "app/App.h"
#include "crowd/SimActorLines.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/AircraftActor.h"
#include "framework/audio/AudioManager.h"
#include "platform/graphics/WorldEffect.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/Scenes.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/UiTweens.h"
#include "platform/ui/controls/Button.h"
#include "platform/walking/Splines.h"
#include "progression/guides/TutorialConfig.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

namespace {

constexpr float GreetingSeconds = 1.3f;
constexpr float SecondsToShowPages = 0.5f;

SceneObject& Layer(std::string_view name)
{
    return *UIManager::Instance().GetLayerTransform(name);
}

} // namespace

/// What the opening takes over. It is given back however the opening ends.
class OpeningTutorialCinematicController::Stage {
public:
    explicit Stage(OpeningTutorialCinematicController& opening)
        : _opening(opening),
          _camera(*SimManager::Instance().MainCamera),
          _mapPages(*Layer("Main").Get<UiGroup>()),
          _skipButton(Host::Current().Scenes().Copy(*TutorialConfig::Instance().SkipButton, &Layer("Guide"))),
          _path(opening.AircraftPath->Path()),
          _aircraft(App::Instance().AircraftManager().SpawnAircraftActor(opening.AircraftId))
    {
        _opening->_isPlaying = true;
        _camera->SetDisableMoves(true);
        _mapPages->Alpha = 0;
        _skipButton->Get<Button>()->OnClick([this] { _isSkipped = true; });
        _aircraft->PlayLandingAnim();
    }

    ~Stage()
    {
        RemoveAircraft();
        if (_skipButton)
            _skipButton->Destroy();
        if (_mapPages)
            Fade(*_mapPages, 1, {.Seconds = SecondsToShowPages, .Unscaled = true});
        if (_camera)
            _camera->SetDisableMoves(false);
        if (_opening)
            _opening->_isPlaying = false;
    }

    Stage(const Stage&) = delete;
    Stage& operator=(const Stage&) = delete;

    bool IsSkipped() const { return _isSkipped; }

    void PoseAt(float seconds)
    {
        const float flown = _opening->AircraftProgress.Evaluate(seconds);
        const Vec3 aircraft = _path.Position(flown);
        if (seconds >= _opening->AircraftProgress.Length())
            RemoveAircraft();
        else
            _aircraft->Object().SetPlace(aircraft, LookAlong(_path.Tangent(flown), _path.Up(flown)));

        const Vec3 end = _camera->CalculateNewCenter(_opening->GreetingPlace->Position());
        const Vec3 offset = Blend(_camera->CalculateNewCenter(aircraft), end, _opening->ViewProgress.Evaluate(seconds));
        _camera->DirectSet(offset, _opening->ViewSize.Evaluate(seconds));
    }

private:
    void RemoveAircraft()
    {
        if (_aircraft)
            AircraftManager::DespawnAircraftActor(*_aircraft);
        _aircraft.Reset();
    }

    Ref<OpeningTutorialCinematicController> _opening;
    Ref<SimMainCamera> _camera;
    Ref<UiGroup> _mapPages;
    Ref<SceneObject> _skipButton;
    SplinePath _path;
    Ref<AircraftActor> _aircraft;
    bool _isSkipped = false;
};

Task<> OpeningTutorialCinematicController::Play()
{
    Stage stage(*this);
    AudioManager::PlaySound(AudioClipName::AircraftLanding);
    for (float seconds = 0; seconds < Length() && !stage.IsSkipped();) {
        stage.PoseAt(seconds);
        co_await NextFrame();
        const float before = std::exchange(seconds, seconds + FrameTime().Unscaled);
        StartWhatBegins(before, seconds);
    }
    stage.PoseAt(Length());
}

void OpeningTutorialCinematicController::StartWhatBegins(float after, float upTo)
{
    const auto begins = [=](float start) { return after < start && start <= upTo; };
    if (begins(TouchdownStart))
        Dust->Play();
    if (begins(GreetingStart)) {
        Greeter->Play();
        SimActorLines::TriggerSimActorLineDirect(
            *GreetingPlace, Greeting, SimActorLinesEmojiType::Emoji2, GreetingSeconds, /*delay=*/0);
    }
}

} // namespace AppLogic
