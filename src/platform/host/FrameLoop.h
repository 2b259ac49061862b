#pragma once

#include "platform/tasks/Waits.h"

#include <array>
#include <deque>
#include <functional>
#include <string>
#include <vector>

namespace Platform {

class Host;

/// The places in a frame after which the game may insert steps.
enum class Phase {
    Arrivals, // input, workers and loads have been served
    Update, // components are updated; tasks, tweens and clips have moved
    LateUpdate, // the last chance before the picture
};

/// Ends among the arrivals of the next frame, where loads are served.
struct [[nodiscard]] NextArrivals {
    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> waiter) const;
    void await_resume() const { }
};

/// One frame, one order: `RunFrame` is the list.
class FrameLoop {
public:
    static constexpr float FixedStepSeconds = 0.02f; // of unscaled time

    explicit FrameLoop(Host& host) : _host(host) { }

    /// The step runs every frame, after those inserted before it. An exception ends only that call.
    void InsertAfter(Phase phase, std::string name, std::function<void()> step);

    void RunFrame();

private:
    friend NextArrivals;

    struct Step {
        std::string Name;
        std::function<void()> Run;
    };

    void RunFixedSteps();
    void ServeLoads();
    void RunInserted(Phase phase);

    Host& _host;
    std::array<std::deque<Step>, 3> _inserted;
    std::vector<Waker> _awaitingArrivals, _arriving;
    double _unspentSeconds = 0;
};

} // namespace Platform
