#pragma once

#include <cstdint>
#include <functional>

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

    RefSlot& Slot() const;

private:
    mutable RefSlot* _slot = nullptr;
};

/// Remembers something across frames: reads as none once it is destroyed or given back to its pool.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) { }
    Ref(T& target) : _target(&target), _slot(&target.Slot()), _use(_slot->Use) { }
    Ref(T* target)
    {
        if (target)
            *this = Ref(*target);
    }

    T* Get() const { return _slot && _slot->Use == _use ? _target : nullptr; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }
    void Reset() { *this = Ref(); }

    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }

private:
    T* _target = nullptr;
    RefSlot* _slot = nullptr;
    uint32_t _use = 0;
};

/// A reference authored in content: reads as none once its thing is destroyed, and survives a stay in the pool.
template <class T> class Link {
public:
    using Target = T;

    Link() = default;
    Link(std::nullptr_t) { }
    Link(T& target) : _target(&target), _slot(&target.Slot()), _life(_slot->Life) { }
    Link(T* target)
    {
        if (target)
            *this = Link(*target);
    }

    T* Get() const { return _slot && _slot->Life == _life ? _target : nullptr; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }

    friend bool operator==(const Link& a, const Link& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Link& a, const T* b) { return a.Get() == b; }

private:
    T* _target = nullptr;
    RefSlot* _slot = nullptr;
    uint32_t _life = 0;
};

} // namespace Platform
