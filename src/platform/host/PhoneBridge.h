#pragma once

#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace Platform {

/// Named texts in the order of adding. A call with several arguments passes them as one of these.
using PhoneMap = std::vector<std::pair<std::string, std::string>>;
using PhoneValue = std::variant<std::monostate, bool, int, std::string, PhoneMap>;

/// The text under a key; empty when there is none.
std::string TextIn(const PhoneMap& map, std::string_view key);

/// The phone's side of the mobile SDK: calls by method name, answers by method name to a named object.
class PhoneBridge {
public:
    virtual ~PhoneBridge() = default;

    /// Main thread only, except for "SetSaveInfo", which the save worker calls.
    virtual PhoneValue Call(std::string_view method, const PhoneValue& argument = {}) = 0;

    std::function<void(std::string_view object, std::string_view method, std::string_view text)> OnAnswer;

    /// Queues an answer, from any thread.
    void Answer(std::string_view object, std::string_view method, std::string text = {});

    /// Hands the queued answers to `OnAnswer`, among the arrivals of a frame. An error ends one answer only.
    void DeliverAnswers();

private:
    struct QueuedAnswer {
        std::string Object;
        std::string Method;
        std::string Text;
    };

    std::mutex _answersLock;
    std::vector<QueuedAnswer> _answers;
};

} // namespace Platform
