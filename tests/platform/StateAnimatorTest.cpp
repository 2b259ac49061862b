#include "platform/motion/StateAnimator.h"

#include "platform/content/Assets.h"
#include "platform/scene/SceneObject.h"
#include "support/TestHost.h"

#include <gtest/gtest.h>

using namespace Platform;

TEST(StateAnimator, PlaysAStateFromAFractionAndGoesOnToTheNext)
{
    TestHost host;
    host->Assets().Add("test/fall", R"({ "Kind": "Clip", "Tracks": [{ "Position": [[0, 8], [2, 0]] }] })");
    host->Assets().Add("test/swell", R"({ "Kind": "Clip", "Tracks": [{ "Scale": [[0, 1], [1, 2]] }] })");
    SceneObject& box = host.Make(R"({ "active": false, "components": { "StateAnimator": { "States": [
        { "Name": "Empty" },
        { "Name": "Fall", "Clip": "test/fall", "Next": "Loop" },
        { "Name": "Loop", "Clip": "test/swell", "Looping": true, "Trigger": "Land" } ] } } })");
    StateAnimator& animator = *box.Get<StateAnimator>();

    animator.Play("Fall", 0.5f);
    box.SetActive(true);
    EXPECT_EQ(box.LocalPosition().y, 4);
    host->Step(0.5f, 0);
    EXPECT_EQ(animator.Fraction(), 0.75f);
    host->Step(0.75f, 0);
    EXPECT_EQ(box.LocalPosition().y, 0);
    host->Step(1.25f, 0);
    EXPECT_EQ(animator.CurrentState(), "Loop");
    EXPECT_EQ(box.LocalScale().y, 1.25f);

    box.SetActive(false);
    animator.SetTrigger("Land");
    animator.ResetTrigger("Land");
    box.SetActive(true);
    EXPECT_EQ(animator.CurrentState(), "Empty");
    EXPECT_THROW(animator.Play("Rise"), std::invalid_argument);
}
