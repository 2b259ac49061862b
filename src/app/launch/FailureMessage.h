#pragma once

#include <string>
#include <string_view>

namespace Platform {
struct Device;
}

namespace AppLogic {

/// What the player is told when the game can't start. It needs neither host nor content, since they may be the cause.
class FailureMessage {
public:
    /// Speaks the language chosen in that home folder's preferences, else the device's. An empty name: there is none.
    FailureMessage(const std::string& homeFolder, const Platform::Device& device);

    std::string CannotStart(std::string_view reason) const;
    std::string AlreadyRunning() const;

private:
    std::string Say(const std::string& chinese, const std::string& english) const;

    bool _isChinese;
};

} // namespace AppLogic
