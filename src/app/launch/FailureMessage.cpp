/*
 * Builds the texts for a game that can't start. Whether Chinese goes before the English is settled
 * once, in the constructor: by the saved language if there is one, else by the device's.
 */
#include "app/launch/FailureMessage.h"

#include "app/Prelude.h"
#include "platform/core/Log.h"
#include "platform/host/Device.h"
#include "platform/host/Preferences.h"

namespace AppLogic {

namespace {

bool ReadsChinese(const std::string& homeFolder, const Device& device)
{
    std::string chosen;
    if (!homeFolder.empty()) {
        // Trouble with the preferences must not displace the message itself; the text then stays
        // empty and the device decides. They are opened with workers made on the spot, as there
        // may be no host to ask.
        Guarded("reading the language", [&] {
            Workers workers(Workers::Mode::InsideCall);
            chosen = Preferences(homeFolder, workers).GetText("settings_LocalizationHelper.CurrentLanguage");
        });
    }
    // A saved choice outweighs the device: "en" gives English even on a Chinese one.
    if (!chosen.empty())
        return chosen.starts_with("zh");

    using enum SystemLanguage;
    return device.Language == Chinese || device.Language == ChineseSimplified || device.Language == ChineseTraditional;
}

} // namespace

FailureMessage::FailureMessage(const std::string& homeFolder, const Device& device)
    : _isChinese(ReadsChinese(homeFolder, device))
{
}

std::string FailureMessage::CannotStart(std::string_view reason) const
{
    return Say("遊戲無法開始。", "The game can't start.") + "\n\n" + std::string(reason);
}

std::string FailureMessage::AlreadyRunning() const
{
    return Say("遊戲已在其他視窗中執行。", "The game is already running in another window.");
}

// English follows the Chinese, which the system's box leaves blank where its locale isn't installed.
std::string FailureMessage::Say(const std::string& chinese, const std::string& english) const
{
    return _isChinese ? chinese + "\n" + english : english;
}

} // namespace AppLogic
