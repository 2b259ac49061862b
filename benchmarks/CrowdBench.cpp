#include "crowd/Crowd.h"
#include "platform/core/Random.h"
#include "platform/walking/WalkMesh.h"
#include "support/Allocations.h"
#include "support/Bench.h"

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

/// Sets out again on arrival.
class Stroll final : public CrowdActorAi {
public:
    static Stroll* New(Spots& spots)
    {
        auto& step = TakeFromPool<Stroll>();
        step._spots = &spots;
        return &step;
    }

    bool IsSuccess() const override { return false; }
    void Tick() override
    {
        if (!Owner().IsMoving())
            Owner().MoveTo({.TargetPosition = _spots->Any().Position});
    }

private:
    void Init() override { _needAiTickInterval = 0.1f; }

    Spots* _spots = nullptr;
};

void StepTheCrowd()
{
    TheCrowd().Tick();
    NavMeshQueryManager::Tick();
    NavMeshQueryManager::Tick_Late();
}

void Crowd(benchmark::State& state)
{
    QuietGame game;
    Spots spots;
    // With the game's own limits most of so many would only wait for their paths, which costs nothing.
    const auto passengers = static_cast<int>(state.range(0));
    NavMeshQueryManager::Init(passengers, passengers, 100);
    for (int i = 0; i < passengers; ++i)
        Arrive(spots.Any().Position, 1 + i % 4)->SetAi(Stroll::New(spots));
    for (int step = 0; step < WarmUpSteps; ++step)
        StepTheCrowd();

    for (auto _ : state)
        StepTheCrowd();

    const auto isWalking = [](const CrowdActor* actor) { return actor->IsMoving() && !actor->IsWaitingForPath(); };
    state.counters["standing"] = 1 - static_cast<double>(std::ranges::count_if(Passengers(), isWalking)) / passengers;
    state.counters["allocations"] = CountAllocations(StepTheCrowd);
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

} // namespace

std::vector<Bench::Row> Bench::Rows(const Measured& measured)
{
    const std::string thousand = "Crowd/1000", fiveThousand = "Crowd/5000";
    return {
        {"Crowd step for 1000, against DetourCrowd", measured.Seconds(thousand) / measured.Seconds("DetourCrowd"), "x",
            0.2},
        // Fewer of 5000 fit into the caches. Were the cost to grow with the square, this would be 5.
        {"Cost of a passenger among 5000, against 1000",
            measured.Seconds(fiveThousand) / 5 / measured.Seconds(thousand), "x", 2},
        {"Share of those 1000 who aren't walking", measured.Counter(thousand, "standing"), "", 0.05},
        {"Allocations in their step", measured.Counter(thousand, "allocations"), "", 1},
        {"A day of the grown airport, headless", measured.Seconds("DayOfTheGrownAirport"), "s", 5},
    };
}
