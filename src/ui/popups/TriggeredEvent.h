#pragma once

#include "app/Prelude.h"

#include <string>

namespace AppLogic {

/// What the pop-up queue knows of one kind of event.
struct TriggeredEventTypeInfo {
    int MinPriority = 0; // the band that is set aside for the kind
    int MaxPriority = 0;
    int DefaultPriority = 0;
};

/// Something that wants the whole screen on its own initiative, and waits for its turn in the pop-up queue.
class ITriggeredEvent : public Referable {
public:
    virtual std::string ID() const = 0; // no two waiting events have the same, unless it is empty
    virtual int Priority() const { return 0; } // higher runs first
    virtual bool NeedGiveUp() const { return false; } // it is dropped rather than wait
    virtual bool CanInterrupt() const { return false; } // waiting events may push it out
    virtual bool IsFinished() const = 0;

    virtual void OnCreate(const TriggeredEventTypeInfo&) { }
    virtual void OnActive() = 0;
    virtual void OnUpdate(bool /*isActive*/) { }
    virtual void OnInterrupt() { }
    virtual void OnGiveUp() { }
};

} // namespace AppLogic
