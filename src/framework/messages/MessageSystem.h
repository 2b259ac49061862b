#pragma once

#include <array>
#include <concepts>
#include <cstring>
#include <memory>
#include <type_traits>
#include <utility>

namespace Vornet {

/// Names a message type, by the address of something that exists once per type.
using MessageKey = const void*;
template <class T> inline constexpr char MessageKeyOf = 0;

/// One registration. Two are the same handler when they call the same function on the same receiver.
struct MessageHandler {
    void* Receiver = nullptr;
    std::array<char, 2 * sizeof(void*)> Function{}; // the bytes of a pointer to a function or method
    void (*Call)(const MessageHandler&, const void* message) = nullptr;
    std::shared_ptr<void> Closure; // keeps a lambda alive for a send that is under way
    std::shared_ptr<bool> IsTokenDestroyed; // null without a `Subscription`

    bool IsSameAs(const MessageHandler& other) const
    {
        return Receiver == other.Receiver && Function == other.Function;
    }
};

/// Keeps a handler registered for as long as it lives.
class Subscription {
public:
    Subscription() = default;
    Subscription(MessageKey key, MessageHandler handler);
    Subscription(Subscription&& other) noexcept { *this = std::move(other); }
    Subscription& operator=(Subscription&& other) noexcept;
    ~Subscription();

    void Reset();

private:
    MessageKey _key = nullptr;
    MessageHandler _handler;
};

/// The bus. A message is a plain struct and its type is the channel; handlers run inside `Send`, in order of
/// registration, and take `const T&`, `T` or nothing. A send calls the handlers that were there when it began,
/// except those whose `Subscription` has been destroyed since.
class MessageSystem {
public:
    static void Init() { Clear(); }
    static void Clear();

    template <class T, class Receiver, class Owner, class Signature>
    static void Register(Receiver* receiver, Signature Owner::* method)
    {
        Add(&MessageKeyOf<T>, HandlerOf<T, Owner>(receiver, method));
    }
    template <class T> static void Register(void (*function)(const T&)) { Add(&MessageKeyOf<T>, HandlerOf(function)); }

    /// Removes the latest registration of this handler, if there is one.
    template <class T, class Receiver, class Owner, class Signature>
    static void UnRegister(Receiver* receiver, Signature Owner::* method)
    {
        Remove(&MessageKeyOf<T>, HandlerOf<T, Owner>(receiver, method));
    }
    template <class T> static void UnRegister(void (*function)(const T&))
    {
        Remove(&MessageKeyOf<T>, HandlerOf(function));
    }

    /// Registers a lambda until the token goes.
    template <class T, class Lambda> [[nodiscard]] static Subscription Subscribe(Lambda lambda)
    {
        auto closure = std::make_shared<Lambda>(std::move(lambda));
        const auto call = [](const MessageHandler& self, const void* message) {
            auto& target = *static_cast<Lambda*>(self.Receiver);
            if constexpr (std::invocable<Lambda&, const T&>)
                target(*static_cast<const T*>(message));
            else
                target();
        };
        return {&MessageKeyOf<T>, {.Receiver = closure.get(), .Call = call, .Closure = closure}};
    }

    /// A handler's exception reaches the sender, and the handlers after it aren't called.
    template <class T> static void Send(T message) { Deliver(&MessageKeyOf<T>, &message); }

    /// Delivers what waits in the merge channels, in the order in which the channels were first used.
    static void PushAllMergeMessage();

private:
    friend class Subscription;
    template <class> friend class MergeMessageSystem;

    template <class T, class Owner, class Signature>
    static MessageHandler HandlerOf(Owner* receiver, Signature Owner::* method)
    {
        MessageHandler handler{.Receiver = receiver};
        std::memcpy(handler.Function.data(), &method, sizeof method);
        handler.Call = [](const MessageHandler& self, const void* message) {
            Signature Owner::* target;
            std::memcpy(&target, self.Function.data(), sizeof target);
            auto* owner = static_cast<Owner*>(self.Receiver);
            if constexpr (std::invocable<decltype(target), Owner*, const T&>)
                (owner->*target)(*static_cast<const T*>(message));
            else
                (owner->*target)();
        };
        return handler;
    }

    template <class T> static MessageHandler HandlerOf(void (*function)(const T&))
    {
        MessageHandler handler;
        std::memcpy(handler.Function.data(), &function, sizeof function);
        handler.Call = [](const MessageHandler& self, const void* message) {
            void (*target)(const T&);
            std::memcpy(&target, self.Function.data(), sizeof target);
            target(*static_cast<const T*>(message));
        };
        return handler;
    }

    static void Add(MessageKey key, MessageHandler handler);
    static void Remove(MessageKey key, const MessageHandler& handler);
    static void Deliver(MessageKey key, const void* message);
    static void AddPushAction(void (*push)());
};

} // namespace Vornet
