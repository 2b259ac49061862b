#include "content/walking/WalkMeshes.h"
#include "platform/content/ContentValue.h"
#include "platform/walking/WalkMesh.h"

#include <gtest/gtest.h>

#include <algorithm>

using namespace Content;
using namespace Platform;

namespace {

/// A level rectangle that faces up.
void AddSlab(std::vector<Vec3>& corners, Vec2 from, Vec2 to, float height)
{
    const Vec3 a(from.x, height, from.y), b(from.x, height, to.y), c(to.x, height, to.y), d(to.x, height, from.y);
    corners.insert(corners.end(), {a, b, c, a, c, d});
}

/// A room of 10 by 10 with a long table from its south wall to z 7, and a second room apart from it.
std::string TwoRooms()
{
    std::vector<Vec3> corners;
    AddSlab(corners, {0, 0}, {10, 10}, 0);
    AddSlab(corners, {3, 0}, {7, 7}, 0.8f);
    AddSlab(corners, {12, 0}, {20, 10}, 0);
    return BakeWalkMesh(corners, /*highestFloor=*/0.15f);
}

} // namespace

TEST(WalkMesh, LeadsRoundWhatIsInTheWayAndSaysWhenNothingDoes)
{
    const WalkMesh mesh(TwoRooms());
    WalkSearch search(mesh);
    const auto searchTo = [&](const Vec3& goal) {
        search.Begin(*mesh.Nearest({1, 0, 1}), *mesh.Nearest(goal));
        return search.Advance(1000);
    };

    ASSERT_EQ(searchTo({9, 0, 1}), WalkSearchStatus::Success);
    EXPECT_LT(glm::distance(search.Path().front(), Vec3(1, 0, 1)), 0.01f); // on the floor, not above it
    EXPECT_LT(glm::distance(search.Path().back(), Vec3(9, 0, 1)), 0.01f);
    EXPECT_NEAR(std::ranges::max(search.Path(), {}, [](const Vec3& corner) { return corner.z; }).z, 7.35f, 0.15f);

    ASSERT_EQ(searchTo({2, 0, 9}), WalkSearchStatus::Success);
    EXPECT_EQ(search.Path().size(), 2u);
    EXPECT_EQ(searchTo({15, 0, 5}), WalkSearchStatus::Partial);

    EXPECT_LT(mesh.Nearest({4, 0.8f, 3})->Position.x, 2.75f); // a table is no floor
    EXPECT_FALSE(mesh.Nearest({-6, 0, 5}));
}

TEST(WalkMesh, IsRefusedWhenItIsCutShort)
{
    const std::string whole = TwoRooms();
    for (const size_t length : {size_t{0}, size_t{50}, whole.size() - 4})
        EXPECT_THROW(WalkMesh(whole.substr(0, length)), ContentError) << length;
}
