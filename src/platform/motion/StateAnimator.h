#pragma once

#include "platform/motion/Clip.h"
#include "platform/scene/Component.h"

#include <string>
#include <string_view>
#include <vector>

namespace Platform {

/// Hears when the animator on its object enters and leaves one state.
class StateBehaviour : public Component {
public:
    std::string State;

    template <class F> void Fields(F& f) { FIELDS(f, State); }

    virtual void StateEntered() = 0;
    virtual void StateLeft() = 0;
};

/// Is in one of its states while it works, the first to begin with, and poses its object by that state's clip.
class StateAnimator final : public Component {
public:
    struct State {
        std::string Name;
        AssetLink<Platform::Clip> Clip; // none: the pose stays as it is
        bool Looping = false;
        std::string Next; // follows when the clip is over; none: its last pose holds
        std::string Trigger; // leads here from every state

        template <class F> void Fields(F& f) { FIELDS(f, Name, Clip, Looping, Next, Trigger); }
    };

    std::vector<State> States;
    bool Unscaled = false;

    template <class F> void Fields(F& f) { FIELDS(f, States, Unscaled); }

    const State* Find(std::string_view name) const;

    /// A state or trigger takes effect within the call, or else when the animator next starts working. An unknown name
    /// throws.
    void Play(std::string_view state, float fraction = 0);
    void SetTrigger(std::string_view trigger);
    void ResetTrigger(std::string_view trigger); // forgets one that still waits

    std::string_view CurrentState() const { return _current ? std::string_view(_current->Name) : ""; }
    float Fraction() const { return _fraction; } // of the clip; it counts on past 1

protected:
    void Enabled() override;
    void Update() override;
    void Disabled() override { Enter(nullptr, 0); }

private:
    void Enter(const State* state, float fraction);
    void Pose() const;
    void Tell(const State* state, void (StateBehaviour::*event)()) const;

    const State* _current = nullptr;
    float _fraction = 0;
    const State* _waiting = nullptr;
    float _waitingFraction = 0;
};

} // namespace Platform
