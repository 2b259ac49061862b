/*
 * Sends a guest through an entrance node that lies between two doors opened by the clock. The node
 * brings the guest into the volume, holds it there and then offers it to the way on or to the fail
 * port. A door that accepts takes the guest's step away, which ends the loop.
 */
#include "crowd/Crowd.h"
#include "crowd/graph/CrowdFlowNode_EntranceRange.h"
#include "crowd/places/EntranceRange.h"

using namespace Airport;

namespace {

struct Door final : CrowdFlowNode {
    float OpensAt = 0, Now = 0;
    int Entered = 0;

    bool TryEnter(CrowdActor& actor) override
    {
        if (Now < OpensAt)
            return false;
        ++Entered;
        actor.SetAi(nullptr);
        return true;
    }
};

} // namespace

TEST(Entrance, GuestsPauseInTheVolumeAndTryTheWayOnUntilTheirTimeIsUp)
{
    // In {10, 8, 0} the way opens within the retry time. In {2, 12, 0} the retries end before 12
    // and the guest leaves by the fail port. In {0, 99, 12} both are shut, so the node must go on
    // trying the fail port until 12.
    const struct {
        float RetrySeconds, WayOpensAt, FailPortOpensAt;
        bool GoesOn;
    } cases[] = {{0, 0, 0, true}, {0, 99, 0, false}, {10, 8, 0, true}, {2, 12, 0, false}, {0, 99, 12, false}};
    for (const auto& [retrySeconds, wayOpensAt, failPortOpensAt, goesOn] : cases) {
        QuietGame game;
        auto& volume =
            *game.Make(
                     R"({ "name": "RangeDoor1", "at": [12, 0, -4], "components": { "EntranceRange": { "BoxSize": [2, 2] } } })")
                 .Get<EntranceRange>();
        Door way, failPort;
        way.OpensAt = wayOpensAt;
        failPort.OpensAt = failPortOpensAt;
        CrowdFlowNode_EntranceRange node;
        node.EntranceRangeId = "RangeDoor";
        node.IsEnterRangeEnd = true;
        node.WaitTimeRange = {2, 2};
        node.FailedRetrySeconds = retrySeconds;
        node.Outputs = {{.Node = {&way}}};
        node.FailOutput = {&failPort};
        node.Init();

        const Ref<CrowdActor> guest = Arrive();
        ASSERT_TRUE(node.TryEnter(*guest));
        while (guest->Ai() && way.Now < 20) {
            game.Step();
            failPort.Now = way.Now += TestHost::FrameSeconds;
            node.Tick();
        }
        EXPECT_GT(way.Now, 2.5f);
        EXPECT_LT(glm::distance(guest->ShowPosition(), volume.Object().Position()), 1.6f);
        EXPECT_EQ(way.Entered, goesOn ? 1 : 0);
        EXPECT_EQ(failPort.Entered, goesOn ? 0 : 1);

        // With the volume off, the guest is offered straight to the way on. The fail port is open
        // by now in each losing row, so false shows that it isn't used here.
        volume.SwitchOn(false);
        EXPECT_EQ(node.TryEnter(*guest), goesOn);
        EXPECT_EQ(guest->Ai(), nullptr);
    }
}
