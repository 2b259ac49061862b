#include "platform/host/FrameLoop.h"

#include "platform/content/Assets.h"
#include "platform/core/Log.h"
#include "platform/graphics/Gestures.h"
#include "platform/graphics/Graphics.h"
#include "platform/host/Clock.h"
#include "platform/host/Host.h"
#include "platform/host/Input.h"
#include "platform/host/PhoneStandIn.h"
#include "platform/host/Preferences.h"
#include "platform/host/Workers.h"
#include "platform/motion/TweenRun.h"
#include "platform/scene/ComponentLife.h"
#include "platform/scene/Pools.h"
#include "platform/scene/Scenes.h"
#include "platform/tasks/Running.h"
#include "platform/ui/UiSystem.h"
#include "platform/ui/pictures/UiParticles.h"

namespace Platform {

void FrameLoop::RunFrame()
{
    ComponentLife& components = _host.Scenes().Life();
    _host.Tasks().BeginStep();
    _arriving.swap(_awaitingArrivals);

    RunFixedSteps();

    // What arrived
    _host.Input().BeginFrame();
    _host.Workers().RunContinuations();
    _host.Phone().DeliverAnswers();
    Log::DeliverWaiting();
    Guarded("gestures", [&] { Gestures::Current().Sum(_host.Input()); });
    Guarded("pointers", [] { UiSystem::Get().RoutePointers(); });
    ServeLoads();
    RunInserted(Phase::Arrivals);

    // Update, then waits and motion
    components.Update();
    _host.Tasks().WakeDue();
    StepTweens();
    UiParticles::AdvanceAll();
    RunInserted(Phase::Update);

    components.LateUpdate();
    RunInserted(Phase::LateUpdate);

    // The picture
    Guarded("views", [] { Graphics::Current().UpdateViews(); });
    Guarded("layout", [] { UiSystem::Get().LayOut(); });
    Guarded("drawing", [] { Graphics::Current().PresentIfDue(); });

    // The end: tasks unwind before what they may point at is freed
    _host.Pools().EndFrame();
    _host.Tasks().DropEnded();
    components.FreeDestroyed();
    _host.Assets().FreeClosed();
    _host.Preferences().WriteWhenDue();
}

void FrameLoop::InsertAfter(Phase phase, std::string name, std::function<void()> step)
{
    _inserted[static_cast<size_t>(phase)].push_back({std::move(name), std::move(step)});
}

void FrameLoop::RunInserted(Phase phase)
{
    const std::deque<Step>& steps = _inserted[static_cast<size_t>(phase)];
    for (size_t i = 0, count = steps.size(); i < count; ++i)
        Guarded(steps[i].Name, steps[i].Run);
}

void FrameLoop::RunFixedSteps()
{
    _unspentSeconds += _host.Clock().FrameTime().Unscaled;
    for (; _unspentSeconds >= FixedStepSeconds; _unspentSeconds -= FixedStepSeconds)
        _host.Scenes().Life().FixedStep(FixedStepSeconds);
}

void FrameLoop::ServeLoads()
{
    for (const Waker& waiter : _arriving)
        waiter.Wake();
    _arriving.clear();
}

void NextArrivals::await_suspend(std::coroutine_handle<> waiter) const
{
    Host::Current().FrameLoop()._awaitingArrivals.emplace_back(waiter);
}

} // namespace Platform
