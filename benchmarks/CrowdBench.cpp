#include "crowd/Crowd.h"
#include "platform/core/Random.h"
#include "platform/walking/WalkMesh.h"
#include "support/Allocations.h"
#include "support/Bench.h"
#include "support/ThirdWeek.h"

#include <DetourCrowd.h>

using namespace Airport;

namespace {

constexpr int WarmUpSteps = 900, MeasuredSteps = 600;
constexpr int FramesOfADay = 24 * 60 * 30;

/// Spots all over the first map, each of which can be reached from its door.
class Spots {
public:
    Spots()
    {
        WalkSearch search(Mesh);
        while (_spots.size() < 2000) {
            const auto spot = Mesh.Nearest({_chance.Float(-26, 29), 0, _chance.Float(-7, 45)});
            if (!spot)
                continue;
            search.Begin(*Mesh.Nearest(AtTheDoor), *spot);
            if (search.Advance(100'000) == WalkSearchStatus::Success)
                _spots.push_back(*spot);
        }
    }

    const WalkLocation& Any() { return _spots[_chance.Int(0, static_cast<int>(_spots.size()))]; }

    const WalkMesh& Mesh = *Host::Current().Scenes().First<WalkSurface>()->Mesh;

private:
    Random _chance;
    std::vector<WalkLocation> _spots;
};

/// A walk to one spot.
class Stroll final : public CrowdActorAi {
public:
    static Stroll* New(const Vec3& goal)
    {
        auto& step = TakeFromPool<Stroll>();
        step._goal = goal;
        step._hasArrived = false;
        return &step;
    }

    bool IsSuccess() const override { return _hasArrived; }
    void Tick() override { _hasArrived = !Owner().IsMoving(); }

private:
    void Init() override
    {
        _needAiTickInterval = 0.1f; // the shortest that a walking passenger has in the game
        Owner().MoveTo({.TargetPosition = _goal});
    }

    Vec3 _goal{0};
    bool _hasArrived = false;
};

/// The map's own stations hold a hundred. This one holds everybody, and works as they do: it asks each step in every
/// frame whether it has finished, and hands those on through its output, which leads back to itself.
class Promenade final : public CrowdFlowNode {
public:
    explicit Promenade(Spots& spots) : _spots(spots) { Outputs = {{.Node = {this}}}; }

    bool TryEnter(CrowdActor& actor) override
    {
        actor.SetAi(_strolls.emplace_back(Stroll::New(_spots.Any().Position)).Get());
        return true;
    }

    void Tick() override
    {
        std::erase_if(_strolls, [](const Ref<Stroll>& stroll) { return !stroll; });
        for (size_t i = _strolls.size(); i-- > 0;)
            if (_strolls[i]->IsSuccess())
                TryRunExecutePortList(_strolls[i]->Owner());
    }

private:
    Spots& _spots;
    std::vector<Ref<Stroll>> _strolls;
};

void Crowd(benchmark::State& state)
{
    QuietGame game;
    Spots spots;
    Promenade promenade(spots);
    const auto step = [&] {
        promenade.Tick();
        TheCrowd().Tick();
        NavMeshQueryManager::Tick();
        NavMeshQueryManager::Tick_Late();
    };

    // The game searches 10 steps of 11 paths in a frame. So many passengers would then mostly wait for their paths,
    // which costs nothing. Here each request is searched at once, 100 steps a frame, so all of that work is measured.
    const auto passengers = static_cast<int>(state.range(0));
    NavMeshQueryManager::Init(passengers, passengers, 100);
    for (int i = 0; i < passengers; ++i)
        promenade.TryEnter(*Arrive(spots.Any().Position, 1 + i % 4));
    for (int warmUp = 0; warmUp < WarmUpSteps; ++warmUp)
        step();

    state.counters["allocations"] = CountAllocations([&] {
        for (int i = 0; i < MeasuredSteps; ++i)
            step();
    });
    for (auto _ : state)
        step();

    const auto isWalking = [](const CrowdActor* actor) { return actor->IsMoving() && !actor->IsWaitingForPath(); };
    state.counters["standing"] = 1 - static_cast<double>(std::ranges::count_if(Passengers(), isWalking)) / passengers;
}
BENCHMARK(Crowd)->Arg(1000)->Arg(5000)->Iterations(MeasuredSteps);

/// The same walks in Detour's own crowd, with its avoidance and separation switched off.
void DetourCrowd(benchmark::State& state)
{
    constexpr int Agents = 1000;
    const QuietGame game;
    Spots spots;
    dtCrowd crowd;
    crowd.init(Agents, 0.3f, &spots.Mesh.Detour());
    const dtCrowdAgentParams walker{.radius = 0.3f,
        .height = 1.8f,
        .maxAcceleration = 8,
        .maxSpeed = 2.4f,
        .collisionQueryRange = 0.3f * 12,
        .pathOptimizationRange = 0.3f * 30};
    for (int i = 0; i < Agents; ++i)
        crowd.addAgent(&spots.Any().Position.x, &walker);

    const auto step = [&] {
        for (int i = 0; i < Agents; ++i) {
            const dtCrowdAgent& agent = *crowd.getAgent(i);
            const Vec2 wayLeft(agent.targetPos[0] - agent.npos[0], agent.targetPos[2] - agent.npos[2]);
            if (agent.targetState == DT_CROWDAGENT_TARGET_NONE || glm::length(wayLeft) < 0.3f) {
                const WalkLocation& goal = spots.Any();
                crowd.requestMoveTarget(i, goal.Polygon, &goal.Position.x);
            }
        }
        crowd.update(TestHost::FrameSeconds, nullptr);
    };
    for (int warmUp = 0; warmUp < WarmUpSteps; ++warmUp)
        step();
    for (auto _ : state)
        step();
}
BENCHMARK(DetourCrowd)->Iterations(MeasuredSteps);

void DayOfTheGrownAirport(benchmark::State& state)
{
    TestGame game;
    BuyEverything(game);
    for (auto _ : state)
        game.Step(FramesOfADay);
}
BENCHMARK(DayOfTheGrownAirport)->Iterations(1);

void DayOfTheSecondAirport(benchmark::State& state)
{
    TestGame game(ThirdWeek());
    CompleteTheAirport(game);
    for (auto _ : state)
        game.Step(FramesOfADay);
}
BENCHMARK(DayOfTheSecondAirport)->Iterations(1);

} // namespace

std::vector<Bench::Row> Bench::Rows(const Measured& measured)
{
    const std::string thousand = "Crowd/1000";
    const double step = measured.CpuSeconds(thousand);
    return {
        {"Crowd step for 1000, against DetourCrowd", step / measured.CpuSeconds("DetourCrowd"), "x", 0.2},
        {"Crowd step, for each of 1000", step / 1000 * 1e6, "us", 1.9 / 5},
        // 1 is exactly in line, 5 would be the square. What is left above 1 is the cache, which holds 1000 but not
        // 5000.
        {"Cost of a passenger among 5000, against 1000", measured.CpuSeconds("Crowd/5000") / 5 / step, "x", 1.5},
        {"Share of those 1000 who aren't walking", measured.Counter(thousand, "standing"), "", 0.05},
        {"Allocations in 600 of their steps", measured.Counter(thousand, "allocations"), "", 1},
        {"A day of the grown airport, headless", measured.CpuSeconds("DayOfTheGrownAirport"), "s", 5},
        {"A day of the complete second airport, headless", measured.CpuSeconds("DayOfTheSecondAirport"), "s", 3},
    };
}
