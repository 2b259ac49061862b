#include "platform/content/Assets.h"
#include "platform/content/Types.h"
#include "platform/host/Clock.h"
#include "platform/host/FrameLoop.h"
#include "platform/motion/Tween.h"
#include "platform/scene/BoxShape.h"
#include "platform/scene/Pools.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "platform/tasks/Running.h"
#include "support/Allocations.h"
#include "support/TestHost.h"

#include <gmock/gmock.h>

using namespace Platform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::vector<std::string> diary;

std::vector<std::string> TakeDiary()
{
    return std::exchange(diary, {});
}

/// Writes down each of its hooks.
class Diarist final : public Component {
public:
    bool HidesItself = false;
    bool Throws = false;

    template <class F> void Fields(F& f) { FIELDS(f, HidesItself, Throws); }

private:
    void Note(const char* hook) { diary.push_back(Object().Name() + " " + hook); }
    void Created() override
    {
        Note("created");
        if (HidesItself)
            Object().SetActive(false);
    }
    void Enabled() override { Note("enabled"); }
    void Started() override { Note("started"); }
    void Update() override
    {
        if (Throws)
            throw std::runtime_error("a broken update");
        Note("update");
    }
    void LateUpdate() override { Note("late"); }
    void Disabled() override { Note("disabled"); }
    void Destroyed() override { Note("destroyed"); }
    void Paused(bool paused) override { Note(paused ? "paused" : "resumed"); }
    void Quitting() override { Note("quitting"); }
};

class Metronome final : public Component {
public:
    int Steps = 0;

protected:
    void FixedStep(float) override { ++Steps; }
    void Update() override { Object().SetPosition(Object().Position() + Vec3(1, 0, 0)); }
};

Task<> NoteNextFrame()
{
    co_await NextFrame();
    diary.push_back("task");
}

struct Stage : testing::Test {
    Stage()
    {
        diary.clear();
        Host->Types().Add<Diarist, Metronome>();
        Host->Assets().Add("Diarist", R"({ "components": { "Diarist": {} } })");
    }

    SceneObject& Take(SceneObject* parent = nullptr)
    {
        return Host->Pools().Take(Host->Assets().Get<Template>("Diarist"), parent);
    }

    TestHost Host;
};

using Frame = Stage;
using Objects = Stage;
using Pool = Stage;

} // namespace

TEST_F(Frame, ASceneLoadedFromTextRunsInTheOneOrder)
{
    Host->Assets().Add("Hall", R"({ "children": [
        { "name": "A", "template": "Diarist" },
        { "name": "Asleep", "template": "Diarist", "active": false },
        { "name": "B", "template": "Diarist" } ] })");
    for (const auto& [phase, name] : {std::pair(Phase::LateUpdate, "after late"), {Phase::Update, "after update"}})
        Host->FrameLoop().InsertAfter(phase, name, [name] { diary.push_back(name); });
    const Running<Scene*> load = Start(Host->Scenes().Load("Hall", LoadMode::Add));
    Vary(0, 1, {.Seconds = TestHost::FrameSeconds / 2}, [](float) {}).OnEnd([] { diary.push_back("tween"); });
    Start(NoteNextFrame());
    EXPECT_THAT(TakeDiary(), IsEmpty());

    Host.Step();

    EXPECT_FALSE(load.IsRunning());
    EXPECT_THAT(TakeDiary(),
        ElementsAre("A created", "B created", "A enabled", "B enabled", "A started", "B started", "A update",
            "B update", "task", "tween", "after update", "A late", "B late", "after late"));
}

TEST_F(Frame, AnExceptionEndsOneHookOnly)
{
    Host.Make(R"({ "name": "A", "components": { "Diarist": { "Throws": true } } })");
    Host.Make(R"({ "name": "B", "template": "Diarist" })");

    Host.Step();

    EXPECT_THAT(diary, testing::IsSupersetOf({"B update", "A late"}));
    EXPECT_TRUE(Host.TookError("a broken update (in Diarist of A)"));
}

TEST_F(Frame, FixedStepsKeepUpWithALongFrameButNotWithAPause)
{
    const auto& metronome = *Host.Make(R"({ "components": { "Metronome": {} } })").Get<Metronome>();
    Host->Step(0.001f);

    Host->Step(2);
    EXPECT_EQ(metronome.Steps, 100);
    EXPECT_FLOAT_EQ(FrameTime().Scaled, 1.0f / 3);

    Host->SetPaused(true);
    Host->Step(3600);
    Host->SetPaused(false);
    Host->Step(0.02f);
    EXPECT_EQ(metronome.Steps, 101);
    EXPECT_TRUE(FrameTime().IsFirstAfterPause);
    EXPECT_GT(Host->Clock().RealSeconds(), 3600);
}

TEST_F(Frame, AHandlerMayRefuseToQuitButNotAFailure)
{
    Host.Make(R"({ "name": "A", "template": "Diarist" })");
    Host->AddQuitHandler([] { return false; });

    Host->RequestQuit();
    Host.Step();
    EXPECT_FALSE(Host->HasQuit());

    TakeDiary();
    Host->Fail("no way on");
    Host.Step();
    EXPECT_THAT(TakeDiary(), ElementsAre("A quitting"));
    EXPECT_EQ(Host->ExitCode(), 1);
    EXPECT_TRUE(Host.TookError("no way on"));
}

TEST_F(Frame, QuittingPausesFirst)
{
    Host.Make(R"({ "name": "A", "template": "Diarist" })");
    TakeDiary();

    Host->RequestQuit();
    Host.Step();

    EXPECT_THAT(TakeDiary(), ElementsAre("A paused", "A quitting"));
}

TEST_F(Frame, AQuitHandlerThatThrowsDoesNotHoldThePlayer)
{
    Host->AddQuitHandler([]() -> bool { throw std::runtime_error("a broken handler"); });

    Host->RequestQuit();
    Host.Step();

    EXPECT_TRUE(Host->HasQuit());
    EXPECT_TRUE(Host.TookError("a broken handler"));
}

TEST_F(Frame, ASteadyOneAllocatesNothing)
{
    Host.Make(R"({ "children": [{ "repeat": 20, "components": { "Metronome": {} } }] })");
    Start(AsTask(Seconds(100)));
    Vary(0, 1, {.Seconds = 100}, [](float) { });
    Host.Step(3);

    EXPECT_EQ(CountAllocations([&] { Host.Step(30); }), 0);
}

TEST_F(Objects, OneThatHidesItselfDoesNotKeepOthersFromBeingCreated)
{
    SceneObject& parent = Host.Make(R"({ "name": "A", "components": { "Diarist": { "HidesItself": true } },
        "children": [{ "name": "B", "template": "Diarist" }] })");
    EXPECT_THAT(TakeDiary(), ElementsAre("A created", "B created"));

    parent.SetActive(true);
    EXPECT_THAT(TakeDiary(), ElementsAre("A enabled", "B enabled"));
}

TEST_F(Objects, DestroyingRunsTheHooksAndEmptiesReferencesAtOnce)
{
    SceneObject& parent = Host.Make(R"({ "name": "A", "template": "Diarist", "children": [
        { "name": "B", "template": "Diarist" }, { "name": "Asleep", "template": "Diarist", "active": false } ] })");
    const Link<Diarist> child = parent.Child("B")->Get<Diarist>();
    TakeDiary();

    parent.Destroy();
    parent.Destroy();

    EXPECT_THAT(TakeDiary(), ElementsAre("A disabled", "B disabled", "A destroyed", "B destroyed"));
    EXPECT_FALSE(child);
    EXPECT_FALSE(Ref<SceneObject>(parent));
    EXPECT_EQ(Host->Scenes().First<Diarist>(), nullptr);
    Host.Step();
    EXPECT_THAT(diary, IsEmpty());
}

TEST_F(Objects, SearchesGoKeptFirstAndAReplacingSceneSparesTheKept)
{
    // The top of a scene's tree is no object of the scene, so its component must never be found.
    Host->Assets().Add("Hall", R"({ "components": { "Metronome": {} }, "children": [
        { "name": "A", "template": "Diarist", "active": false }, { "name": "B", "template": "Diarist" } ] })");
    Scenes& scenes = Host->Scenes();
    scenes.LoadNow("Hall", LoadMode::Add);
    const Ref<SceneObject> kept = scenes.Named("B"), dropped = scenes.Named("A");
    EXPECT_EQ(&scenes.First<Diarist>()->Object(), dropped);
    EXPECT_EQ(&scenes.First<Diarist>(Inactive::No)->Object(), kept);

    EXPECT_EQ(scenes.First<Metronome>(), nullptr);

    scenes.KeepAlive(*kept);
    scenes.LoadNow("Hall", LoadMode::Replace);

    EXPECT_FALSE(dropped);
    ASSERT_EQ(scenes.All<Diarist>().size(), 3u);
    EXPECT_EQ(&scenes.All<Diarist>().front()->Object(), kept);
}

TEST_F(Objects, ChildrenFollowAndKeepTheirPlaceInTheWorldWhenMoved)
{
    SceneObject& cart = Host.Make(R"({ "at": [10, 0, 0], "turn": [0, 90, 0], "scale": 2,
        "children": [{ "name": "Bag", "at": [0, 0, 1], "components": { "BoxShape": {} } }] })");
    SceneObject& bag = *cart.Child("Bag");
    EXPECT_LT(glm::distance(bag.Position(), Vec3(12, 0, 0)), 1e-5f);
    EXPECT_NEAR(bag.Get<BoxShape>()->Hit({12, 10, 0}, {0, -1, 0}).value(), 9, 1e-4f);
    EXPECT_FALSE(bag.Get<BoxShape>()->Hit({14, 10, 0}, {0, -1, 0}));

    bag.ClearMoved();
    cart.SetPosition({0, 0, 5});
    EXPECT_TRUE(bag.HasMoved());

    bag.SetParent(nullptr);
    EXPECT_LT(glm::distance(bag.LocalPosition(), Vec3(2, 0, 5)), 1e-5f);
    EXPECT_NEAR(bag.LocalEuler().y, 90, 1e-3f);
    EXPECT_EQ(bag.LocalScale(), Vec3(2));
}

TEST_F(Pool, AnInstanceComesBackNextFrameWithLinksButWithoutRefs)
{
    SceneObject& first = Take();
    const Ref<Diarist> remembered = first.Get<Diarist>();
    const Link<Diarist> authored = first.Get<Diarist>();

    Host->Pools().GiveBack(first);
    Host->Pools().GiveBack(first);
    EXPECT_FALSE(remembered);
    EXPECT_TRUE(authored);
    EXPECT_NE(&Take(), &first);

    Host.Step();
    TakeDiary();
    EXPECT_EQ(&Take(), &first);
    EXPECT_THAT(TakeDiary(), ElementsAre("Diarist enabled"));
    EXPECT_NE(&Take(), &first);
}

TEST_F(Pool, ADelayedReturnSparesTheNextUse)
{
    SceneObject& instance = Take();
    Host->Pools().GiveBack(instance, 1);
    Host->Pools().GiveBack(instance);
    Host.Step();
    ASSERT_EQ(&Take(), &instance);

    Host.Play(2);

    EXPECT_TRUE(instance.IsActive());
}

TEST_F(Pool, ItForgetsWhatDiedWithItsParent)
{
    SceneObject& belt = Host->Scenes().Make("Belt");
    const Link<SceneObject> lost = Take(&belt);

    Host->Pools().GiveBack(Take());
    Host.Step();

    belt.Destroy();
    EXPECT_THROW(Take(&belt), std::logic_error);
    Host.Step();

    EXPECT_FALSE(lost);
    EXPECT_TRUE(Take().IsActive());
}
