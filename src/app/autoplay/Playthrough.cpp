/*
 * Drives a whole game from outside, one frame at a time, while the scripted player acts in its own
 * task. All play goes through `StepOrThrow`, and waits are limited by the frame clock. The
 * constructor plays the launch and only then makes the player, so its minutes count from the map.
 * Pictures and visits first bring the player to rest and afterwards let it go on; the hours
 * between visits pass in one jump of the clock, with the host paused.
 */
#include "app/autoplay/Playthrough.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/pages/settings/PrivacyPopupPage.h"
#include "app/utility/FormatUtility.h"
#include "fleet/AircraftManager.h"
#include "fleet/flights/AircraftActor.h"
#include "fleet/flights/FlightEvents.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/OrderedMap.h"
#include "platform/graphics/Graphics.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Finger.h"
#include "sim/SimManager.h"
#include "sim/camera/SimMainCamera.h"
#include "ui/pages/UIManager.h"

#include <fmt/core.h>

#include <stdexcept>

namespace AppLogic {
namespace {

constexpr double LongestLaunchSeconds = 60;
// Six seconds: `LookAndSave` takes half of them for the camera, which leaves three for going home.
constexpr double MinutesToClosePage = 0.1;
constexpr double LongestWaitMinutes = 30; // more than a simulated day
constexpr double FirstSittingMinutes = 120, VisitMinutes = 15;
constexpr int VisitsADay = 3;
// The night is what the day's other gaps leave: 24 - 2 x 5 = 14 hours.
constexpr double HoursBetweenVisits = 5, HoursOverNight = 24 - (VisitsADay - 1) * HoursBetweenVisits;

bool HaveCloudsParted()
{
    return App::Exists() && App::Instance().InitCompleted()
        && !App::Instance().UIManager().IsPageOpen(UIPageId::CloudLoadPage);
}

// Called at each frame of the launch, and does nothing until the page exists.
void AgreeToPrivacyPolicy()
{
    if (!App::Exists())
        return;
    if (const auto* page = App::Instance().UIManager().GetPage<PrivacyPopupPage>(UIPageId::PrivacyPopupPage))
        Finger::Press(page->BtnAgree->Object());
}

void StepOrThrow()
{
    // Looked at before the step, so a host that has quit is not stepped again.
    if (Host::Current().HasQuit())
        throw std::runtime_error("The game has ended by itself");
    Host::Current().Step(Playthrough::FrameSeconds);
}

// The condition is asked before the first step, so one that already holds costs no frame. The
// limit counts from this call.
void PlayUntil(const std::function<bool()>& isReached, const char* complaint)
{
    const double start = FrameTime().UnscaledTotal;
    while (!isReached()) {
        if (FrameTime().UnscaledTotal - start > LongestWaitMinutes * 60)
            throw std::runtime_error(complaint);
        StepOrThrow();
    }
}

void StayAway(double seconds)
{
    Host& host = Host::Current();
    // The time must pass between pausing and resuming, so that the game meets it as an absence. No
    // frame is stepped meanwhile.
    host.SetPaused(true);
    host.Clock().Pass(seconds);
    host.SetPaused(false);
}

/// How often each feature's chores were done, in the order of a round.
OrderedMap<std::string_view, int> TimesByFeature(const ScriptedPlayer& player)
{
    OrderedMap<std::string_view, int> times;
    // Duties of one feature are added up. One never done still gets its entry, with 0, and
    // `FeaturesNeverMet` relies on that.
    for (const ScriptedPlayer::Duty& duty : player.Duties())
        times[duty.Feature] += duty.TimesDone;
    return times;
}

} // namespace

Playthrough::Playthrough()
{
    while (!HaveCloudsParted()) {
        if (FrameTime().UnscaledTotal > LongestLaunchSeconds)
            throw std::runtime_error("The launch has not reached the map");
        AgreeToPrivacyPolicy();
        StepOrThrow();
    }
    // Made only now, because it starts its clock and its first chores when it is constructed.
    _player = std::make_unique<ScriptedPlayer>();
}

// A minute that has already passed steps no frame.
void Playthrough::PlayToMinute(double minute)
{
    while (_player->MinutesPlayed() < minute)
        StepOrThrow();
}

void Playthrough::PlayToPicture(int minute, const std::string& folder)
{
    // For minute 10 the player plays to 9.9, then goes home. `LeanBack` must precede the look,
    // since the first one sets `_firstLookedAt`. The last call fills up whatever time is left.
    PlayToMinute(minute - MinutesToClosePage);
    LeanBack();
    LookAndSave(_firstLookedAt, fmt::format("{}/minute-{}.png", folder, minute));
    PlayToMinute(minute);
}

void Playthrough::PlayToAircraftPicture(const std::string& folder)
{
    // The player rests through the whole wait, so it starts no purchase or chore until
    // `LookAndSave` lets it go on.
    LeanBack();
    bool isBoarding = false;
    // The handler writes to `isBoarding`, so the subscription is declared after it and ends before
    // it.
    const Subscription boarding = MessageSystem::Subscribe<BoardingStartEventData>(
        [&](const BoardingStartEventData& shift) { isBoarding = !shift.RunningActions.empty(); });
    PlayUntil([&] { return isBoarding; }, "No aircraft has come");
    const auto* aircraft = Host::Current().Scenes().First<AircraftActor>(Inactive::No);
    LookAndSave(aircraft->Object().Position(), folder + "/aircraft.png");
}

void Playthrough::LeanBack()
{
    _player->LeanBack();
    PlayUntil([this] { return _player->IsAtRest(); }, "The player finds no way back to the main page");

    // A size of 0 means that no view is stored yet. Only the first rest stores one, so later
    // pictures share its zoom.
    if (_firstViewSize == 0) {
        const SimMainCamera& camera = *SimManager::Instance().MainCamera;
        _firstLookedAt = camera.FinalOffset();
        _firstViewSize = camera.Size();
    }
}

void Playthrough::LookAndSave(const Vec3& place, const std::string& file)
{
    SimManager::Instance().MainCamera->FocusCameraOnPosition(place, _firstViewSize);
    // Three seconds for the camera to arrive. No frame is stepped between `GoOn` and saving, so
    // the player can't spoil the picture.
    PlayToMinute(_player->MinutesPlayed() + MinutesToClosePage / 2);
    _player->GoOn();
    if (!Graphics::Current().SavePicture(file))
        throw std::runtime_error("No picture can be saved as " + file);
}

void Playthrough::PlayToEndOfDay(int day, const std::function<bool()>& endsEarly)
{
    PlayToMinute(FirstSittingMinutes);
    // Day 1 is the first sitting alone; day 3 ends once `_visits` reaches 6. The count lasts
    // across calls, so a later day carries on from an earlier one. `endsEarly` is asked between
    // visits, not during them, and may be empty.
    while (_visits < (day - 1) * VisitsADay && !(endsEarly && endsEarly()))
        PlayVisit();
}

void Playthrough::PlayUntilAllIsMet(int lastDay)
{
    PlayToEndOfDay(lastDay, [this] { return FeaturesNeverMet().empty(); });
}

void Playthrough::PlayVisit()
{
    LeanBack();
    // Visits 0, 3, 6 and so on follow a night. The visit's own length is taken off the absence, so
    // 14 hours become 49500 seconds away and 5 hours 17100, and three visits fill a day.
    const double hours = _visits++ % VisitsADay == 0 ? HoursOverNight : HoursBetweenVisits;
    StayAway(hours * 3600 - VisitMinutes * 60);
    _player->GoOn();
    PlayToMinute(_player->MinutesPlayed() + VisitMinutes);
}

// Only chores that succeeded count: a feature that was tried and failed each time is still listed.
std::vector<std::string_view> Playthrough::FeaturesNeverMet() const
{
    std::vector<std::string_view> features;
    for (const auto& [feature, times] : TimesByFeature(*_player)) {
        if (times == 0)
            features.push_back(feature);
    }
    return features;
}

std::string Playthrough::Story() const
{
    const AccountManager& account = App::Instance().AccountManager();
    std::string story = fmt::format("In {:.0f} min guests were served {} times, and paid {} cash with their tips.\n",
        _player->MinutesPlayed(), _player->Services(), FormatUtility::FormatMoney(_player->CashEarned()));
    story += fmt::format("The airport has {} stars and {} cash in hand. Levels bought: {}\n", account.GlobalRating(),
        FormatUtility::FormatMoney(account.GetCurrency(GameCurrencyType::Cash)), _player->Purchases().size());

    // A later purchase replaces an earlier one of the same id, so levels 2, 3 and 4 of one
    // facility give a single line with level 4. The pointers hold because nothing is bought while
    // the story is told.
    OrderedMap<int, const ScriptedPlayer::Purchase*> latest;
    for (const ScriptedPlayer::Purchase& purchase : _player->Purchases())
        latest[purchase.Id] = &purchase;
    for (const auto& [id, purchase] : latest)
        story += fmt::format("  {}, level {}\n", UiUtility::GetText(purchase->NameIdt), purchase->Level);

    story += fmt::format("Flights that have paid: {}. Aircraft in the fleet: {}. Visits after the first: {}.\n",
        _player->Flights(), App::Instance().AircraftManager().UnlockedAircraftCount(), _visits);
    story += "Opened and played:\n";
    for (const auto& [feature, times] : TimesByFeature(*_player)) {
        if (times > 0)
            story += fmt::format("  {}, {} x\n", feature, times);
    }
    return story;
}

} // namespace AppLogic
