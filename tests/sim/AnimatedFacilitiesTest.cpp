#include "sim/zones/AnimatedFacilities.h"
#include "crowd/Crowd.h"
#include "platform/graphics/WorldEffect.h"

using namespace Airport;

namespace {

/// The facility stands on the forecourt, with the figures of the first desk, and a guest has begun to use it.
struct Use {
    QuietGame Game;
    SceneObject& Place;
    Ref<CrowdActor> Guest = Arrive();

    explicit Use(const std::string& name)
        : Place(Game.Make(R"({ "template": "props/facilities/)" + name + R"(", "at": [12, 0, -2] })"))
    {
        auto& facility = *Place.Get<Facility>();
        facility.Init(FacilityOf(Desk1));
        Guest->SetAi(CrowdActorAi_Interaction::New(facility, /*isTradeSettlement=*/false));
        Game.PlayUntil([&] { return VisitOf(*Guest)->State() == CrowdActorAi_InteractionState::Interaction; });
        Game.Play(0.5f);
    }

    void End()
    {
        Guest->SetAi(nullptr);
        Game.Play(0.5f);
    }

    const SceneObject& Part(std::string_view name) const { return *Place.Child("Looks/Level1")->FirstBelowNamed(name); }
    size_t Effects() const { return Place.Child("Looks")->AllBelow<WorldEffect>(/*activeOnly=*/true).size(); }
};

} // namespace

TEST(Huts, CloseBehindTheirGuestAndSwingOpenAgain)
{
    const std::pair<const char*, size_t> effectsOfHuts[] = {{"ChangingHut", 0}, {"BabyHut", 1}, {"Sauna", 2}};
    for (const auto& [name, effects] : effectsOfHuts) {
        SCOPED_TRACE(name);
        Use hut(name);
        const auto opening = [&] { return AngleBetween(hut.Part("DoorRoot").LocalRotation(), {1, 0, 0, 0}); };
        EXPECT_NEAR(opening(), 0, 0.1);
        EXPECT_EQ(hut.Effects(), effects);
        EXPECT_FALSE(hut.Guest->IsCurrentModelVisible());

        hut.End();
        EXPECT_NEAR(opening(), 52, 22.1);
        EXPECT_EQ(hut.Effects(), 0u);
    }
}

TEST(Machines, TheDanceMachinePlaysItsNotesForADancer)
{
    Use machine("DanceMachine");
    EXPECT_EQ(machine.Effects(), 1u);
    machine.End();
    EXPECT_EQ(machine.Effects(), 0u);
}

TEST(Machines, TheBallFliesWhileSomebodyPlaysAndThenLiesInItsTray)
{
    Use machine("BasketballMachine");
    EXPECT_GT(machine.Part("Ball").LocalPosition().y, 2);
    machine.End();
    EXPECT_EQ(machine.Part("Ball").LocalPosition(), Vec3(0, 1, 1));
}
