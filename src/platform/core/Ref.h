#pragma once

#include <cstddef>
#include <cstdint>
#include <type_traits>

namespace Platform {

/// What a reference looks at to learn whether its thing is still there. Slots are never freed, only reused.
struct RefSlot {
    uint32_t Life = 1; // goes up when the thing is destroyed
    uint32_t Use = 1; // goes up when it is destroyed or its use ends
};

/// Base of everything that can be remembered by `Ref` and `Link`.
class Referable {
public:
    Referable() = default;
    Referable(const Referable&) = delete;
    Referable& operator=(const Referable&) = delete;
    virtual ~Referable();

    /// Every `Ref` to this reads as none from now on; `Link`s stay.
    void EndUse();

    /// Every reference reads as none from now on, though the memory may stay until the end of the frame.
    void EndLife();
    bool HasEndedLife() const { return _hasEndedLife; }

    RefSlot& Slot() const;

private:
    mutable RefSlot* _slot = nullptr;
    bool _hasEndedLife = false;
};

[[noreturn]] void ThrowDeadReference();

/// A pointer that notices when one of the counts of its thing has gone up. Use it as `Ref` or `Link`.
/// `Get` gives none for what has gone; `->` and `*` throw.
template <class T, uint32_t RefSlot::* Count> class CheckedPointer {
public:
    using Target = T;

    CheckedPointer() = default;
    CheckedPointer(std::nullptr_t) { }
    CheckedPointer(T& target) : CheckedPointer(&target) { }
    CheckedPointer(T* target)
    {
        if (!target || target->HasEndedLife())
            return;
        _target = target;
        _slot = &target->Slot();
        _count = _slot->*Count;
    }
    template <class U, uint32_t RefSlot::* OtherCount>
        requires std::is_convertible_v<U*, T*>
    CheckedPointer(const CheckedPointer<U, OtherCount>& other) : CheckedPointer(other.Get())
    {
    }

    T* Get() const { return _slot && _slot->*Count == _count ? _target : nullptr; }
    T& operator*() const { return *operator->(); }
    T* operator->() const
    {
        T* target = Get();
        if (!target)
            ThrowDeadReference();
        return target;
    }
    explicit operator bool() const { return Get() != nullptr; }
    void Reset() { *this = CheckedPointer(); }

    friend bool operator==(const CheckedPointer& a, const CheckedPointer& b) { return a.Get() == b.Get(); }
    friend bool operator==(const CheckedPointer& a, const T* b) { return a.Get() == b; }

private:
    T* _target = nullptr;
    RefSlot* _slot = nullptr;
    uint32_t _count = 0;
};

/// Remembers something across frames: reads as none once it is destroyed or given back to its pool.
template <class T> using Ref = CheckedPointer<T, &RefSlot::Use>;

/// A reference authored in content: reads as none once its thing is destroyed, and survives a stay in the pool.
/// Left out of the text, it binds to the object below that bears the field's name, which must exist.
template <class T> using Link = CheckedPointer<T, &RefSlot::Life>;

/// A `Link` that content may leave unbound.
template <class T> class OptionalLink : public Link<T> {
public:
    using Link<T>::Link;
};

} // namespace Platform
