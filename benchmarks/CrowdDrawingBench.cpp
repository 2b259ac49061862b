#include "app/GameTypes.h"
#include "platform/content/Assets.h"
#include "platform/graphics/Graphics.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "platform/tasks/Running.h"
#include "rendering/skinned/ActorShadowsManager.h"
#include "rendering/skinned/FastSkinMesh.h"
#include "rendering/skinned/FastSkinMeshStateManager.h"
#include "rendering/skinned/SkeletonAsset.h"
#include "support/Bench.h"
#include "support/TestHost.h"

#include <array>
#include <filesystem>

using namespace Platform;
using namespace Vornet;

namespace {

constexpr int Passengers = 1000;

/// A thousand passengers of all kinds who walk in circles on the lawn, all of them in view.
class Parade {
public:
    explicit Parade(HostKind kind) : _host({.Kind = kind, .ScreenWidth = 1600, .ScreenHeight = 1000})
    {
        AppLogic::RegisterGameTypes(_host->Types());
        _host->Assets().OpenBundleNow("Core");
        SceneObject& lawn = _host.Make(R"({ "children": [
            { "at": [0, 51.4, -61.3], "turn": [40, 0, 0], "components": { "Camera": { "OrthographicSize": 20 } } },
            { "at": [0, 0.3, 40], "components": { "MeshRenderer": { "Mesh": "models/scenery/ground" } } },
            { "components": { "ActorShadowsManager": { "width": 1.1, "height": 1.1 },
                              "MeshRenderer": { "Materials": ["materials/blob-shadow"] } } } ] })");
        _shadows = lawn.FirstBelow<ActorShadowsManager>();
        _shadows->DirectDrawInit();

        constexpr std::array kinds{"Traveller", "WithBag", "Business", "Traveller", "GuestOfHonour"};
        for (int i = 0; i < Passengers; ++i) {
            const auto& original =
                _host->Assets().Get<Template>(std::string("props/guests/") + kinds[i % kinds.size()]);
            FastSkinMesh& skin = *_host->Scenes().Copy(original).Get<FastSkinMesh>();
            Start(skin.Skeleton()->Init(/*reset=*/false, /*async=*/false));
            skin.Handle.PlayAnim("Walk");
            skin.Handle.SetAnimProgress(static_cast<float>(i % 19) / 19);
            _walkers.push_back(&skin.Object());
        }
        Step();
    }

    /// All that the main thread does in a frame, short of drawing.
    void Step()
    {
        constexpr float GoldenAngle = 137.508f;
        _degrees += 0.2f;
        for (float place = 4; SceneObject * walker : _walkers) {
            const Quat heading = FromEuler({0, place * GoldenAngle + _degrees, 0});
            const Vec3 position = heading * Vec3(-0.88f * std::sqrt(place++), 0, 0);
            walker->SetPlace(position, heading);
            _shadows->Show(position);
        }
        _shadows->Tick();
        _host.Step();
    }

private:
    TestHost _host;
    ActorShadowsManager* _shadows;
    std::vector<SceneObject*> _walkers;
    float _degrees = 0;
};

/// At this step every actor reaches another frame of its clip each time.
void Advance(benchmark::State& state)
{
    Parade parade(HostKind::Headless);
    for (auto _ : state)
        FastSkinMeshStateManager::InternalUpdate(0.034f, 0.034f);
}
BENCHMARK(Advance);

void Frame(benchmark::State& state)
{
    Parade parade(HostKind::Headless);
    for (auto _ : state)
        parade.Step();
}
BENCHMARK(Frame);

void DrawnFrame(benchmark::State& state)
{
    Parade parade(HostKind::Offscreen);
    std::filesystem::create_directories("out");
    if (!Graphics::Current().SavePicture("out/thousand-passengers.png"))
        state.SkipWithError("out/thousand-passengers.png can't be written");
    for (auto _ : state) {
        parade.Step();
        Graphics::Current().DrawFrame();
    }
    state.counters["DrawCalls"] = Graphics::Current().DrawCalls();
}
BENCHMARK(DrawnFrame)->Iterations(5);

} // namespace

std::vector<Bench::Row> Bench::Rows(const Measured& measured)
{
    return {{"Advancing 1000 animated actors", measured.Milliseconds("Advance"), "ms", 0.3},
        {"Main thread of a frame with 1000 passengers, before drawing", measured.Milliseconds("Frame"), "ms", 1},
        {"Draw calls for 1000 passengers", measured.Counter("DrawnFrame", "DrawCalls"), "", 10}};
}
