/*
 * Queues answers under a lock and hands them over in order on the thread that calls
 * `DeliverAnswers`.
 */
#include "platform/host/PhoneBridge.h"

#include "platform/core/Log.h"

namespace Platform {

std::string TextIn(const PhoneMap& map, std::string_view key)
{
    for (const auto& [name, text] : map) {
        if (name == key)
            return text;
    }
    return {};
}

void PhoneBridge::Answer(std::string_view object, std::string_view method, std::string text)
{
    const std::scoped_lock lock(_answersLock);
    _answers.push_back({std::string(object), std::string(method), std::move(text)});
}

void PhoneBridge::DeliverAnswers()
{
    std::vector<QueuedAnswer> arrived;
    {
        // The lock is released before `OnAnswer` runs, so a handler may call `Answer`; what it
        // queues waits for the next delivery.
        const std::scoped_lock lock(_answersLock);
        arrived.swap(_answers);
    }
    for (const QueuedAnswer& answer : arrived) {
        if (OnAnswer)
            Guarded(answer.Method, [&] { OnAnswer(answer.Object, answer.Method, answer.Text); });
    }
}

} // namespace Platform
