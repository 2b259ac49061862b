#include "platform/walking/Splines.h"
#include "platform/scene/SceneObject.h"
#include "support/TestHost.h"

#include <gtest/gtest.h>

using namespace Platform;

namespace {

void ExpectNear(const Vec3& actual, const Vec3& expected)
{
    EXPECT_LT(glm::distance(actual, expected), 0.03f) << actual.x << ", " << actual.y << ", " << actual.z;
}

} // namespace

TEST(Splines, AreReadByFractionOfLengthInTheWorld)
{
    TestHost host;
    const Splines& splines = *host.Make(R"({ "at": [100, 0, 0], "scale": 2, "components": { "Splines": { "Splines": [
        [[0, 0, 0], [1, 0, 0]], [[1, 0, 0], [1, 0, 1], [1, 0, 3]] ] } } })")
                                  .Get<Splines>();

    const SplinePath joined = splines.Path();
    EXPECT_NEAR(joined.Length(), 8, 1e-3);
    EXPECT_NEAR(splines.Path(1).Length(), 6, 1e-3);
    ExpectNear(joined.Position(0.0625f), {100.5f, 0, 0}); // evenly, though a curve's parameter starts slowly
    ExpectNear(joined.Position(0.75f), {102, 0, 4});
    ExpectNear(joined.Position(7), {102, 0, 6});
    ExpectNear(joined.Tangent(0), {1, 0, 0});
    ExpectNear(joined.Tangent(1), {0, 0, 1});
}

TEST(Splines, SlicesOfSeveralObjectsJoinAndEditsCountFromTheNextRead)
{
    TestHost host;
    const auto make = [&](const std::string& at) -> Splines& {
        return *host.Make(R"({ "at": )" + at + R"(, "components": { "Splines": { "Splines": [
            [[0, 0, 0], [1, 0, 0], [3, 0, 0], [3, 0, 4]] ] } } })")
                    .Get<Splines>();
    };
    Splines &first = make("[0, 0, 0]"), &second = make("[0, 0, 4]");

    const SplineSlice slices[] = {first.Slice(0, 1, 3), second.Slice(0, 2, 2)};
    EXPECT_NEAR(SplinePath(slices[0]).Length(), 6, 1e-3);
    ExpectNear(SplinePath(slices).Position(0), {1, 0, 0});
    ExpectNear(SplinePath(slices).Position(0.9f), {3, 0, 7});
    EXPECT_THROW(first.Slice(0, 2, 3), std::out_of_range);

    first.List[0].back().Position = {3, 0, 1};
    first.List[0].push_back({.Position = {5, 0, 1}});
    EXPECT_NEAR(first.Path().Length(), 6, 1e-3);
}

TEST(Splines, BendByTangentsInTheirKnotsFrames)
{
    TestHost host;
    const SplinePath quarterCircle = host.Make(R"({ "components": { "Splines": { "Splines": [[
        { "Position": [0, 0, 0], "TangentOut": [0, 0, 0.5523] },
        { "Position": [1, 0, 1], "TangentIn": [0, 0, -0.5523], "Rotation": [0, 90, 90] } ]] } } })")
                                         .Get<Splines>()
                                         ->Path();

    EXPECT_NEAR(quarterCircle.Length(), 1.571, 0.005);
    ExpectNear(quarterCircle.Position(0.5f), {0.293f, 0, 0.707f});
    for (float fraction = 0.05f; fraction < 0.95f; fraction += 0.003f) {
        const float turned =
            glm::degrees(glm::distance(quarterCircle.Tangent(fraction), quarterCircle.Tangent(fraction + 0.003f)));
        ASSERT_NEAR(turned, 0.27f, 0.03f) << fraction;
    }
    ExpectNear(quarterCircle.Up(0), {0, 1, 0});
    ExpectNear(quarterCircle.Up(1), {0, 0, 1});
}
