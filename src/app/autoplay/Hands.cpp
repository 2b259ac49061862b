/*
 * Turns what the scripted player wants into taps, key presses and scrolling, as tasks that try,
 * let time pass and look again. `Tap` is the common loop: the presses and map taps hand it a
 * function that tells whether a try has worked. `PressWhile` and `GoHome` loop by themselves, with
 * longer pauses and a limit on their looks, as they sit through rewards and guides. Nothing is
 * remembered between calls, so each look asks the app's pages and managers anew.
 */
#include "app/autoplay/Hands.h"

#include "app/App.h"
#include "app/states/MainPageState.h"
#include "gacha/boxes/GachaManagerV2.h"
#include "liveops/turntable/TurntableManager.h"
#include "platform/graphics/Camera.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "platform/host/Input.h"
#include "platform/scene/SceneObject.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/UiSystem.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Finger.h"
#include "platform/ui/controls/ScrollView.h"
#include "progression/guides/TutorialManager.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "ui/pages/UIManager.h"
#include "ui/popups/TriggeredEventManager.h"

#include <algorithm>

namespace AppLogic {
namespace {

constexpr float PatienceSeconds = 4;
constexpr float SecondsBetweenTaps = 0.15f;
constexpr float SecondsBetweenLooks = 0.3f;
// With the pause between looks, this gives up after about 200 x 0.3 = 60 seconds.
constexpr int MostLooks = 200; // at something that takes its time: a guide, a draw, the way to another airport
constexpr size_t MostPressesInARow = 24;

bool IsOpen(UIPageId page)
{
    return App::Instance().UIManager().IsPageOpen(page);
}

bool IsAtZone()
{
    return IsOpen(UIPageId::DevZoneBuildPage) || IsOpen(UIPageId::DevZoneOperatePage);
}

// Stricter than `IsUndisturbed`, which puts up with a zone's page and an active triggered event.
bool IsHome()
{
    return Hands::IsUndisturbed() && !IsAtZone() && !App::Instance().TriggeredEventManager().HasActiveTriggeredEvent();
}

// True through a draw's cinematic and the turntable's spin as well, so that `PressWhile` doesn't
// press on before the reward has come.
bool IsRewardOnShow()
{
    const App& app = App::Instance();
    return IsOpen(UIPageId::RewardsDialogPage) || app.GachaManagerV2().IsInCinematic()
        || app.TurntableManager().IsTurntableRotating();
}

bool TryPress(std::string_view path)
{
    return std::ranges::any_of(Finger::FindAll(path), [](SceneObject* control) { return Finger::Press(*control); });
}

// Tries the control where it is, then at five places of its list, all within one call. If none
// helps, the list goes back to where it was.
bool TryScrollAndPress(SceneObject& control)
{
    if (Finger::Press(control))
        return true;
    ScrollView* list = control.OnSelfOrAbove<ScrollView>();
    if (!list)
        return false;
    const float before = list->Position();
    for (const float position : {0.f, 0.25f, 0.5f, 0.75f, 1.f}) {
        list->SetPosition(position);
        if (Finger::Press(control))
            return true;
    }
    list->SetPosition(before);
    return false;
}

bool TryCollectReward()
{
    constexpr std::array buttons{
        "RewardsDialogPage/BtnConfirm", "GachaResultPageV2/BtnClaim", "RankRewardResultPage/GetButton"};
    return std::ranges::any_of(buttons, TryPress);
}

/// By the back key, which one page ignores.
void LeavePage()
{
    if (TryPress("GrowthFundPage/BtnClose"))
        return;
    // Pressed and released in one go, or the key would stay held down.
    Host::Current().Input().PressKey(Key::Back);
    Host::Current().Input().ReleaseKey(Key::Back);
}

// A mark counts only while it is active; a control that lacks all three is free.
bool IsFreeToTake(const SceneObject& control)
{
    return std::ranges::none_of(std::array{"_video", "_lock", "_check"}, [&](const char* name) {
        const SceneObject* mark = control.FirstBelowNamed(name);
        return mark && mark->IsActive();
    });
}

/// A long list makes its cells only as they come into sight: without one, it is the list of the path's page.
ScrollView* ListOf(const std::vector<SceneObject*>& controls, std::string_view path)
{
    if (!controls.empty())
        return controls.front()->OnSelfOrAbove<ScrollView>();
    // The page is what precedes the first slash: "RewardsDialogPage/BtnConfirm" gives
    // "RewardsDialogPage". A path without a slash is taken whole.
    const std::vector<SceneObject*> pages = Finger::FindAll(path.substr(0, path.find('/')));
    return pages.empty() ? nullptr : pages.front()->FirstBelow<ScrollView>();
}

/// Scrolls on by a part of the list, from its end back to its start, when none can be pressed.
void PressOneOrScroll(std::string_view path)
{
    const std::vector<SceneObject*> controls = Finger::FindAll(path);
    const auto tryTake = [](SceneObject* control) { return IsFreeToTake(*control) && Finger::Press(*control); };
    if (std::ranges::any_of(controls, tryTake))
        return;
    // One step a call, so the next turn of `PressWhile` can press what has come into sight: 0.4
    // goes to 0.6, 0.9 stops at 1, and from there it starts again at 0.
    if (ScrollView* list = ListOf(controls, path))
        list->SetPosition(list->Position() > 0.99f ? 0 : std::min(list->Position() + 0.2f, 1.f));
}

// Callers repeat this every frame, so a camera already on its way is left alone. The zoom stays as
// it is.
void LookAt(const Vec3& place)
{
    SimMainCamera& camera = *SimManager::Instance().MainCamera;
    if (!camera.IsFocusing())
        camera.FocusCameraOnPosition(place, camera.Size());
}

/// A pixel of the floor around that point over which no page or bubble lies.
std::optional<Vec2> FreePixelAround(const Vec3& point)
{
    const Camera& camera = *Camera::Main();
    const Rect screen{Vec2(0), Vec2(camera.PixelWidth(), camera.PixelHeight())};
    // The point itself comes first, then two units to either side along x and z. When none will
    // do, `TapOnMap` moves the camera instead.
    for (const Vec3& aside : {Vec3(0), Vec3(2, 0, 0), Vec3(-2, 0, 0), Vec3(0, 0, 2), Vec3(0, 0, -2)}) {
        const Vec2 pixel = camera.WorldToScreen(point + aside);
        if (screen.Contains(pixel) && !UiSystem::Get().IsOverUi(pixel))
            return pixel;
    }
    return std::nullopt;
}

} // namespace

// The first try comes before any waiting, and at least one more follows each frame's wait.
// Patience runs on unscaled time, so the game's speed doesn't change it. Only a tap that worked is
// followed by the rest.
Task<bool> Hands::Tap(std::function<bool()> tryTap)
{
    for (float waited = 0; !tryTap(); waited += FrameTime().Unscaled) {
        if (waited > PatienceSeconds)
            co_return false;
        co_await NextFrame();
    }
    co_await UnscaledSeconds(SecondsBetweenTaps);
    co_return true;
}

Task<bool> Hands::Press(Ref<Button> button)
{
    // The reference is tested at each try, as frames pass in between. An empty one counts as out
    // of reach, and ends in false once patience runs out.
    return Tap([button] { return button && TryScrollAndPress(button->Object()); });
}

Task<bool> Hands::Press(std::string_view path)
{
    // The task keeps a view of the path, not a copy, so its text must live until the task ends.
    return Tap([path] { return TryPress(path); });
}

Task<bool> Hands::PressOnMap(Ref<SceneObject> bubble, std::string_view button)
{
    return Tap([bubble, button] {
        // A bubble that has gone or been hidden counts as done, since nothing is left to press.
        // One that is shown must have a child of that name.
        if (!bubble || !bubble->IsActive() || Finger::Press(*bubble->FirstBelowNamed(button)))
            return true;
        LookAt(bubble->Position());
        return false;
    });
}

Task<bool> Hands::TapOnMap(Vec3 place, std::function<bool()> hasWorked)
{
    return Tap([place, hasWorked = std::move(hasWorked)] {
        // While the camera moves, the place's pixel moves too, and a tap could land beside it.
        if (SimManager::Instance().MainCamera->IsFocusing())
            return false;
        if (const std::optional<Vec2> pixel = FreePixelAround(place))
            Finger::TapAt(*pixel);
        else
            LookAt(place);
        return hasWorked();
    });
}

Task<> Hands::PressWhile(std::string_view path, std::function<bool()> isDue)
{
    // A scroll uses up a turn just as a press does. The limit ends the loop even if `isDue` stays
    // true.
    for (size_t turn = 0; turn < MostPressesInARow && isDue(); ++turn) {
        PressOneOrScroll(path);
        co_await UnscaledSeconds(SecondsBetweenLooks);

        for (int looks = 0; looks < MostLooks && IsRewardOnShow(); ++looks) {
            TryCollectReward();
            co_await UnscaledSeconds(SecondsBetweenLooks);
        }
    }
}

Task<bool> Hands::GoHome()
{
    for (int looks = 0; looks < MostLooks && !IsHome(); ++looks) {
        // The order matters: a running guide is left alone, a reward is collected rather than
        // backed out of, and the back key is kept for when a page lies open, never for the bare
        // main page.
        if (!TutorialManager::IsGuideRunning() && !TryCollectReward() && (MainPageState::IsMapCovered() || IsAtZone()))
            LeavePage();
        co_await UnscaledSeconds(SecondsBetweenLooks);
    }
    // Asked once more, as the loop also ends when its looks run out.
    co_return IsHome();
}

bool Hands::IsUndisturbed()
{
    // An open zone page passes, which lets `ScriptedPlayer::Play` buy level after level without
    // going home in between.
    return (IsAtZone() || MainPageState::Get().IsActive()) && !MainPageState::IsMapCovered()
        && !TutorialManager::IsGuideRunning();
}

} // namespace AppLogic
