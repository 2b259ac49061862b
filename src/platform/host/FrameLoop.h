#pragma once

#include <array>
#include <deque>
#include <functional>
#include <string>

namespace Platform {

class Host;

/// The places in a frame after which the game may insert steps.
enum class Phase {
    Arrivals, // input, workers and loads have been served
    Update, // components are updated; tasks, tweens and clips have moved
    LateUpdate, // the last chance before the picture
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
    struct Step {
        std::string Name;
        std::function<void()> Run;
    };

    void RunFixedSteps();
    void RunInserted(Phase phase);

    Host& _host;
    std::array<std::deque<Step>, 3> _inserted;
    double _unspentSeconds = 0;
};

} // namespace Platform
