#include "app/autoplay/Playthrough.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/pages/settings/PrivacyPopupPage.h"
#include "app/utility/FormatUtility.h"
#include "framework/localization/UiUtility.h"
#include "platform/core/OrderedMap.h"
#include "platform/graphics/Graphics.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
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
constexpr double MinutesToClosePage = 0.1;

bool HaveCloudsParted()
{
    return App::Exists() && App::Instance().InitCompleted()
        && !App::Instance().UIManager().IsPageOpen(UIPageId::CloudLoadPage);
}

void AgreeToPrivacyPolicy()
{
    if (!App::Exists())
        return;
    if (const auto* page = App::Instance().UIManager().GetPage<PrivacyPopupPage>(UIPageId::PrivacyPopupPage))
        Finger::Press(page->BtnAgree->Object());
}

void StepOrThrow()
{
    if (Host::Current().HasQuit())
        throw std::runtime_error("The game has ended by itself");
    Host::Current().Step(Playthrough::FrameSeconds);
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
    const SimMainCamera& camera = *SimManager::Instance().MainCamera;
    _firstLookedAt = camera.FinalOffset();
    _firstViewSize = camera.Size();
    _player = std::make_unique<ScriptedPlayer>();
}

void Playthrough::PlayToMinute(double minute)
{
    while (_player->MinutesPlayed() < minute)
        StepOrThrow();
}

void Playthrough::PlayToPicture(int minute, const std::string& folder)
{
    PlayToMinute(minute - MinutesToClosePage);
    _player->LeanBack();
    PlayToMinute(minute - MinutesToClosePage / 2);
    SimManager::Instance().MainCamera->FocusCameraOnPosition(_firstLookedAt, _firstViewSize);
    PlayToMinute(minute);
    _player->GoOn();

    const std::string file = fmt::format("{}/minute-{}.png", folder, minute);
    if (!Graphics::Current().SavePicture(file))
        throw std::runtime_error("No picture can be saved as " + file);
}

std::string Playthrough::Story() const
{
    const AccountManager& account = App::Instance().AccountManager();
    std::string story = fmt::format("In {:.0f} min guests were served {} times, and paid {} cash with their tips.\n",
        _player->MinutesPlayed(), _player->Services(), FormatUtility::FormatMoney(_player->CashEarned()));
    story += fmt::format("The airport has {} stars and {} cash in hand. Levels bought: {}\n", account.GlobalRating(),
        FormatUtility::FormatMoney(account.GetCurrency(GameCurrencyType::Cash)), _player->Purchases().size());

    OrderedMap<int, const ScriptedPlayer::Purchase*> latest;
    for (const ScriptedPlayer::Purchase& purchase : _player->Purchases())
        latest[purchase.Id] = &purchase;
    for (const auto& [id, purchase] : latest)
        story += fmt::format("  {}, level {}\n", UiUtility::GetText(purchase->NameIdt), purchase->Level);
    return story;
}

} // namespace AppLogic
