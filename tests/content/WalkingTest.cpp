#include "app/GameTypes.h"
#include "content/ContentBuild.h"
#include "content/TextFiles.h"
#include "content/checks/CrowdChecks.h"
#include "content/models/Models.h"
#include "content/tables/TableSteps.h"
#include "content/walking/WalkMeshes.h"
#include "platform/walking/WalkMesh.h"
#include "support/TestHost.h"

#include <gmock/gmock.h>

using namespace Content;
using namespace Platform;
using testing::HasSubstr;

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

struct Slip {
    std::string File, From, To, Refusal;
};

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

TEST(CrowdChecks, NameWhatWouldStrandAPassenger)
{
    const Slip slips[] = {
        {"graphs/map-1", R"("ExitRouteGroupId": "Depart")", R"("ExitRouteGroupId": "Gate")", R"(no route "Gate")"},
        {"graphs/map-1", R"("Type": "Waiting")", R"("Type": "Restroom")", "no zone of the type Restroom"},
        {"graphs/map-1", R"("Weight": 2, "Node": "DutyFree")", R"("Weight": 0, "Node": "DutyFree")", "must be above 0"},
        {"graphs/map-2", R"("Outputs": ["Exit"])", R"("Outputs": ["Entry"])", "Entry: it lies on a ring"},
        {"graphs/map-2", "", "", "Entry: no way from here ends in an exit"},
        {"scenes/SimLevel_1", "[8, 0, -3.8]", "[-7, 0, 1.5]", "no path leads to (-7, 1.5)"},
        {"scenes/SimLevel_2", "[8, 0, -3.8]", "[80, 0, -3.8]", "too far from the walkable ground"},
        {"props/facilities/Till", "[0, 0, -1] }", "[0, 0, -1], \"components\": { \"InteractionPoint\": null } }",
            "its line leads to no service point"},
        {"props/facilities/CoffeeBar", R"("step": [0, 0, -1])", R"("step": [0, 0, -1.6])", "more than 1.5 m behind"},
        {"props/facilities/CarPark", R"("ownerFacility": "..")", R"("TransitStateId": "Door")",
            R"(no transit node "Door")"},
        {"props/facilities/CarPark", "", "", "ownerFacility is missing"},
        {"props/points/Seat", R"(["Sit"])", R"(["Lie"])", R"(no animation group "Lie")"},
    };

    TestHost host({.ContentFolder = "none"});
    AppLogic::RegisterGameTypes(host->Types());
    ContentBuild build("content", host->Options().HomeFolder + "/built");
    for (const auto step : {BuildPalette, BuildConfigs, BuildTables, BuildModels, BuildTrees})
        step(build);

    std::map<std::string, std::string> texts;
    for (const Slip& slip : slips) {
        std::string& text = texts.try_emplace(slip.File, build.File(slip.File + ".json").Read()).first->second;
        text.replace(text.find(slip.From), slip.From.size(), slip.To);
        host->Assets().Add(slip.File, text);
    }
    BuildWalkMeshes(build);
    CheckCrowd(build);

    for (const Slip& slip : slips)
        EXPECT_THAT(build.Refusals(), testing::Contains(HasSubstr(slip.Refusal)));
}
