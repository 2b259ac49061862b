/*
 * Supplies what the app handlers have in common: typed reads of remote settings, and links that
 * leave the game. Each getter takes the text from RemoteText, which the derived handler provides,
 * and turns to the caller's default when there is nothing usable. The page openers build an
 * address from the config and hand it to Open, which starts a task for it.
 */
#include "app/sdk/ISdkAppHandler.h"

#include "app/App.h"
#include "app/SaveMessages.h"
#include "app/sdk/AppConfig.h"
#include "app/utility/Parsing.h"
#include "framework/localization/UiUtility.h"
#include "platform/host/Device.h"
#include "platform/host/Host.h"
#include "platform/tasks/Running.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

namespace {

/// Every build links to the terms and the policy of the Android store's build.
const AppConfig& LegalAddresses()
{
    const AppConfig* store = AppConfig::GetInstance(GameBuildSdkTargetType::Android_GooglePlay);
    return store ? *store : AppConfig::Instance();
}

/// A notice that has opened since then stays: its button may do something.
Task<> OpenOrTell(std::string address)
{
    const bool isOpened = co_await Host::Current().Device().OpenAddress(address);
    if (isOpened || App::Instance().UIManager().IsPageOpen(UIPageId::CommonPopPage))
        co_return;
    constexpr std::string_view Mail = "mailto:";
    // For a mail only the recipient is told. If it has 10 characters, the question mark stands at
    // index 17, and 17 - 7 leaves those 10. Without a question mark find returns npos, and the
    // huge count takes all the rest.
    if (address.starts_with(Mail))
        address = address.substr(Mail.size(), address.find('?') - Mail.size());
    SaveMessages::Tell(UiUtility::GetText("Address_NotOpened", address));
}

} // namespace

std::string ISdkAppHandler::GetString(std::string_view key, std::string_view defaultValue)
{
    const std::string text = RemoteText(key);
    // An empty remote text counts as no value, so a setting can't be blanked remotely.
    return text.empty() ? std::string(defaultValue) : text;
}

int ISdkAppHandler::GetInt(std::string_view key, int defaultValue)
{
    // A remote 0 is kept; the default is used only when parsing gives nothing.
    return ParseNumber<int>(RemoteText(key)).value_or(defaultValue);
}

float ISdkAppHandler::GetFloat(std::string_view key, float defaultValue)
{
    return ParseNumber<float>(RemoteText(key)).value_or(defaultValue);
}

bool ISdkAppHandler::GetBool(std::string_view key, bool defaultValue)
{
    return ParseBool(RemoteText(key)).value_or(defaultValue);
}

void ISdkAppHandler::ExitGame()
{
    Host::Current().RequestQuit();
}

std::string ISdkAppHandler::GetAppName()
{
    return Host::Current().Device().ProductName;
}

std::string ISdkAppHandler::GetChannelName()
{
    return Host::Current().Device().PlatformName;
}

void ISdkAppHandler::ShowUserProtocol()
{
    Open(LegalAddresses().protocolURL);
}

void ISdkAppHandler::ShowPrivacyPolicy()
{
    Open(LegalAddresses().privacyURL);
}

void ISdkAppHandler::ShowStorePage()
{
    // The id is joined on without a separator, so the configured address must end exactly where
    // the id belongs.
    Open(AppConfig::Instance().storePageURL + Host::Current().Device().ApplicationId);
}

void ISdkAppHandler::Open(std::string address)
{
    // The task gets its own string, because a reference could dangle once the caller has returned.
    Start(OpenOrTell(std::move(address)));
}

} // namespace AppLogic
