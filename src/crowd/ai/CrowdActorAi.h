#pragma once

#include "app/Prelude.h"
#include "platform/core/RunState.h"

#include <deque>
#include <vector>

namespace AppLogic {

class CrowdActor;

/// What a passenger does at the moment. A step comes from the pool of its kind by that kind's `New`, is given to a
/// passenger by `SetAi`, and goes back when it is stopped: from then on every `Ref` to it reads as none.
/// A step that despawns its passenger is stopped by that, so whoever holds one takes a dead `Ref` as finished.
class CrowdActorAi : public Referable {
public:
    CrowdActor& Owner() const { return *_owner; }
    float NeedAiTickInterval() const { return _needAiTickInterval; } // unscaled seconds; 0: every frame
    virtual bool IsSuccess() const = 0;
    /// Leaves its passenger without a step. A second call does nothing.
    void Stop();

    // For its passenger
    void Start(CrowdActor& owner);
    virtual void Tick() = 0;

protected:
    /// An idle step of that kind, with its fields as its last use left them.
    template <class Step> static Step& TakeFromPool()
    {
        auto& pool = RunState<Pool<Step>>();
        if (pool.Idle.empty())
            pool.Idle.push_back(&pool.All.emplace_back());
        CrowdActorAi* step = pool.Idle.back();
        pool.Idle.pop_back();
        step->_home = &pool.Idle;
        return static_cast<Step&>(*step);
    }

    virtual void Init() = 0;
    /// Lets go of what the step holds.
    virtual void OnStop() { }

    CrowdActor* _owner = nullptr;
    float _needAiTickInterval = 0;

private:
    template <class Step> struct Pool {
        std::deque<Step> All;
        std::vector<CrowdActorAi*> Idle;
    };

    std::vector<CrowdActorAi*>* _home = nullptr; // none while it is idle
};

} // namespace AppLogic
