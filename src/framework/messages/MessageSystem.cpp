/*
 * Keeps the handlers of each message type in a shared list and calls them in turn. `Deliver` holds
 * on to the list it walks, and `Add` and `Remove` change a copy while it is held, so handlers may
 * register and unregister during a send. `Subscription` adds a flag, shared with its copies in the
 * lists, that silences a handler even in a list being walked.
 */
#include "framework/messages/MessageSystem.h"

#include "platform/core/RunState.h"

#include <algorithm>
#include <unordered_map>
#include <vector>

namespace Vornet {

namespace {

using HandlerList = std::vector<MessageHandler>;

struct Bus {
    std::unordered_map<MessageKey, std::shared_ptr<HandlerList>> Handlers;
    // `Clear` leaves these alone: a merge channel adds its action only once, so a dropped one
    // wouldn't come back.
    std::vector<void (*)()> PushActions;
};

Bus& TheBus()
{
    return Platform::RunState<Bus>();
}

/// A send holds the list that it walks; a change made meanwhile goes into a copy.
HandlerList& ListToChange(std::shared_ptr<HandlerList>& list)
{
    if (!list)
        list = std::make_shared<HandlerList>();
    else if (list.use_count() > 1)
        list = std::make_shared<HandlerList>(*list);
    return *list;
}

} // namespace

void MessageSystem::Clear()
{
    // A lambda that goes may hold subscriptions of its own, which then look into the map.
    const auto dropped = std::exchange(TheBus().Handlers, {});
}

void MessageSystem::Add(MessageKey key, MessageHandler handler)
{
    ListToChange(TheBus().Handlers[key]).push_back(std::move(handler));
}

void MessageSystem::Remove(MessageKey key, const MessageHandler& handler)
{
    auto& handlers = TheBus().Handlers;
    const auto entry = handlers.find(key);
    if (entry == handlers.end())
        return;

    HandlerList& list = ListToChange(entry->second);
    const auto latest = std::find_if(list.rbegin(), list.rend(), [&](auto& other) { return other.IsSameAs(handler); });
    // A reverse iterator's `base()` lies one past its element, hence the `next`: in A, B, A it
    // erases the last A.
    if (latest != list.rend())
        list.erase(std::next(latest).base());
}

void MessageSystem::Deliver(MessageKey key, const void* message)
{
    auto& handlers = TheBus().Handlers;
    const auto entry = handlers.find(key);
    if (entry == handlers.end())
        return;

    // This copy raises the use count, which makes `ListToChange` copy. If A registers C while A
    // and B are walked, C waits for the next send.
    const std::shared_ptr<const HandlerList> list = entry->second;
    for (const MessageHandler& handler : *list) {
        if (!handler.IsTokenDestroyed || !*handler.IsTokenDestroyed)
            handler.Call(handler, message);
    }
}

void MessageSystem::AddPushAction(void (*push)())
{
    TheBus().PushActions.push_back(push);
}

void MessageSystem::PushAllMergeMessage()
{
    const auto& actions = TheBus().PushActions;
    // By index, because a new channel may make the vector reallocate.
    for (size_t i = 0; i < actions.size(); ++i) // a handler may open another channel
        actions[i]();
}

Subscription::Subscription(MessageKey key, MessageHandler handler) : _key(key), _handler(std::move(handler))
{
    // Made before `Add`, so that the registered copy shares the flag.
    _handler.IsTokenDestroyed = std::make_shared<bool>(false);
    MessageSystem::Add(_key, _handler);
}

Subscription::~Subscription()
{
    // Null after a move, when the flag belongs to the new owner.
    if (_handler.IsTokenDestroyed)
        *_handler.IsTokenDestroyed = true;
    Reset();
}

Subscription& Subscription::operator=(Subscription&& other) noexcept
{
    if (this != &other) {
        Reset();
        // Without its key the source removes nothing when it is destroyed.
        _key = std::exchange(other._key, nullptr);
        _handler = std::move(other._handler);
    }
    return *this;
}

void Subscription::Reset()
{
    if (_key)
        MessageSystem::Remove(std::exchange(_key, nullptr), _handler);
    _handler = {.IsTokenDestroyed = std::move(_handler.IsTokenDestroyed)}; // a send under way may still ask
}

} // namespace Vornet
