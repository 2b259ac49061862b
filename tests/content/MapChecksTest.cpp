#include "content/checks/MapChecks.h"
#include "app/GameTypes.h"
#include "platform/content/Assets.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"
#include "support/TestHost.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

using namespace Platform;

namespace {

/// What the checks say about the first map with this change.
std::string BreachesOf(std::string_view change)
{
    TestHost host;
    AppLogic::RegisterGameTypes(host->Types());
    Assets& assets = host->Assets();
    assets.OpenBundleNow("Core");
    assets.OpenBundleNow("Level_1");
    assets.Add("changed", fmt::format(R"({{ "template": "scenes/SimLevel_1", "change": {{ {} }} }})", change));

    std::string breaches;
    const auto runtime = assets.Get<Template>("changed").Inspect();
    const auto art = assets.Get<Template>("scenes/SimArtLevel_1").Inspect();
    Content::MapCheck{1, *runtime, *art, [&](auto where, auto why) { breaches += fmt::format("{}: {}\n", where, why); }}
        .Run();
    return breaches;
}

} // namespace

TEST(MapChecks, TheFirstMapIsSoundAndEachMistakeIsNamed)
{
    EXPECT_EQ(BreachesOf(""), "");

    const std::pair<std::string_view, std::string_view> mistakes[] = {
        {R"("Desk3": { "Facility": { "FacilityId": 10202 } })", "facility 10203 has 0 objects for 1 rows"},
        {R"("Security": { "DevZone": { "DevZoneId": 201 } })", "zone 201 has 1 objects for 0 rows"},
        {R"("Security": { "BoxShape": null })", "Security: needs a BoxShape"},
        {R"("Security/区域位置": { "name": "Middle" })", "Security: needs a child"},
        {R"("Security/区域位置": { "children": [{ "template": "props/facilities/Till" }] })", "must stand beside"},
        {R"("Gate1/FocusBox": { "SimMainCameraFocusBox": null })", "Gate1: needs a focus box"},
        {R"("Gate1/FocusBox": { "SimMainCameraFocusBox": { "BoxSizePresetIndex": 3 } })", "no such preset"},
        {R"("Generator2": { "active": false })", "Generator2: must be active"},
        {R"("Desk1/Open": { "children": [{ "template": "props/points/Queue" }] })", "Open/Queue: lies below art"},
        {R"("Desk1/Ropes": { "layer": "Default" })", "Ropes: must be on layer"},
        {R"("SimMainCamera": { "at": [80, 51.4, -31.3] })", "outside its boundary"},
        {R"("SimMainCamera": { "VirtualCamera": { "OrthographicSize": 40 } })", "outside its zoom range"},
    };
    for (const auto& [change, breach] : mistakes)
        EXPECT_THAT(BreachesOf(change), testing::HasSubstr(std::string(breach))) << change;
}
