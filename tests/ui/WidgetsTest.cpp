#include "app/GameTypes.h"
#include "platform/content/Assets.h"
#include "platform/host/Input.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Slider.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "support/TestHost.h"
#include "ui/widgets/ButtonEffect.h"
#include "ui/widgets/NumberRoller.h"
#include "ui/widgets/SimpleAnimation.h"

#include <gtest/gtest.h>

using namespace AppLogic;

namespace {

class Widgets : public testing::Test {
protected:
    Widgets()
    {
        RegisterGameTypes(Machine->Types());
        Machine->Assets().Add("walk", R"({ "Kind": "Clip", "Tracks": [ { "Position": [[0, 0], [1, 100]] } ] })");
    }

    template <class Widget> Widget& OnScreen(const std::string& tree)
    {
        SceneObject& canvas = Machine.Make(R"({ "components": { "Canvas": {} } })");
        return *Machine.Make(tree, &canvas).Get<Widget>();
    }

    SimpleAnimation& Walker()
    {
        auto& player = *Machine
                            .Make(R"({ "components": { "SimpleAnimation": { "Clips": [
            { "PlayName": "Walk", "Clip": "walk" } ] } } })")
                            .Get<SimpleAnimation>();
        player.OnClipEnd = [this](const AnimationClipInfo&) { ++ClipEnds; };
        return player;
    }

    void Pass(float seconds) { Machine->Step(seconds, seconds); }

    TestHost Machine;
    int ClipEnds = 0;
};

TEST_F(Widgets, AClipWrapsByItsModeAndDirection)
{
    const struct {
        WrapMode Mode;
        bool IsForward;
        float ExpectedX;
    } cases[] = {
        {WrapMode::Once, true, 100},
        {WrapMode::Once, false, 0},
        {WrapMode::Loop, true, 0}, // the rest of the step is dropped
        {WrapMode::Loop, false, 100},
        {WrapMode::PingPong, true, 75},
        {WrapMode::PingPong, false, 25},
    };
    for (const auto& test : cases) {
        SimpleAnimation& player = Walker();
        player.Play("Walk", test.IsForward, test.Mode);
        Pass(1.25f);

        SCOPED_TRACE(ToString(test.Mode) + (test.IsForward ? " forward" : " backward"));
        EXPECT_FLOAT_EQ(player.Object().LocalPosition().x, test.ExpectedX);
        EXPECT_EQ(player.IsPlaying(), test.Mode != WrapMode::Once);
    }
    EXPECT_EQ(ClipEnds, 2);
}

TEST_F(Widgets, AClipTurnsPausesAndTellsOfEveryEndButASilentStop)
{
    SimpleAnimation& player = Walker();
    player.Play("Walk");
    Pass(0.75f);
    player.BackwardPlay("Walk");
    player.Pause();
    Pass(5);
    player.Resume();
    Pass(0.25f);
    EXPECT_FLOAT_EQ(player.CurrentClipTime(), 0.5f);

    player.Play("Run");
    EXPECT_TRUE(Machine.TookError("playName:Run"));
    EXPECT_EQ(ClipEnds, 0);

    player.Play("Walk");
    EXPECT_EQ(ClipEnds, 1);
    player.Stop(/*withEndCallBack=*/false);
    player.Play("Walk");
    player.Object().SetActive(false);
    EXPECT_EQ(ClipEnds, 2);
    EXPECT_FALSE(player.IsPlaying());
}

TEST_F(Widgets, AButtonScalesWithTheFinger)
{
    auto& effect =
        OnScreen<ButtonEffect_Scale>(R"({ "scale": 2, "components": { "UiRect": { "Size": 200 }, "Button": {},
        "ButtonEffect_Scale": {}, "ButtonEffect_Graying": { "IsGrayed": true } } })");
    const auto scaleAfter = [&](PointerAction action, Vec2 pixel) {
        Machine->Input().Send({action, pixel});
        Machine.Play(0.2f);
        return effect.Object().LocalScale().x;
    };

    EXPECT_FLOAT_EQ(scaleAfter(PointerAction::Down, {540, 1170}), 1.9f);
    EXPECT_FLOAT_EQ(scaleAfter(PointerAction::Up, {540, 1170}), 2.1f);
    EXPECT_FLOAT_EQ(scaleAfter(PointerAction::Move, {10, 10}), 2);

    const SceneObject& mask = *effect.Object().Child("ButtonEffect_Graying_Mask");
    EXPECT_TRUE(mask.IsActive());
    effect.Object().Get<ButtonEffect_Graying>()->SetIsGrayed(false);
    EXPECT_FALSE(mask.IsActive());
}

TEST_F(Widgets, ARollingNumberSlowsDownAndEndsOnTheLastTarget)
{
    auto& roller = OnScreen<NumberRoller>(R"({ "components": { "Label": {}, "NumberRoller": { "valueText": "." } } })");
    roller.SetTargetValue(1000, false);
    roller.SetTargetValue(2000, true);
    Pass(0.5f);
    EXPECT_EQ(roller.valueText->Text(), "1,875");

    roller.SetTargetValue(70, false);
    Pass(1);
    EXPECT_EQ(roller.valueText->Text(), "70");
}

TEST_F(Widgets, ASlidersFillThickensWithItsValue)
{
    auto& slider = OnScreen<Slider>(
        R"({ "components": { "Slider": {}, "SliderEffectScaleY": {} },
        "children": [ { "name": "FillRect", "components": { "UiRect": {} } } ] })");
    slider.SetValue(0.25f);
    EXPECT_EQ(slider.FillRect->Object().LocalScale(), Vec3(1, 0.25f, 1));
}

TEST_F(Widgets, ABackgroundScrollsInRealTimeAndStartsAnew)
{
    auto& picture =
        OnScreen<Picture>(R"({ "components": { "Picture": {}, "BgScrollerImage": { "velocity": [0.5, 0.25] } } })");
    Machine->Step(/*scaled=*/0, /*unscaled=*/0.5f);
    EXPECT_EQ(picture.TextureOffset, Vec2(0.25f, 0.125f));
    picture.Object().SetActive(false);
    EXPECT_EQ(picture.TextureOffset, Vec2(0));
}

} // namespace
