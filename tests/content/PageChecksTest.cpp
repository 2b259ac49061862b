/*
 * Writes a small sources folder full of deliberate page mistakes into the test host's home folder,
 * builds its trees and runs the page check over them. The refusals gathered in the build are the
 * only result that is looked at.
 */
#include "content/checks/PageChecks.h"

#include "app/GameTypes.h"
#include "content/ContentBuild.h"
#include "content/TextFiles.h"
#include "support/TestHost.h"

#include <gmock/gmock.h>

#include <fstream>

using testing::Contains;
using testing::ContainsRegex;

TEST(PageChecks, NameEachMistake)
{
    TestHost host;
    AppLogic::RegisterGameTypes(host->Types());
    const std::filesystem::path folder = host->Options().HomeFolder;
    std::filesystem::create_directories(folder / "sources/pages");
    // Each stream is a temporary that closes at the end of its statement, so the text is on disk
    // before the build reads it.
    std::ofstream(folder / "sources/bundles.json") << R"({ "Core": [""] })";
    std::ofstream(folder / "sources/pages/HintToastPage.json")
        << R"({ "components": { "HintToastPage": { "LayerName": "Attic", "CloseAnimType": "None" } } })";
    // The component doesn't match the file's name, and the refusal asks for the one the name calls
    // for.
    std::ofstream(folder / "sources/pages/ShopPage.json") << R"({ "components": { "HintToastPage": {} } })";

    Content::ContentBuild build(folder / "sources", folder / "output");
    Content::BuildTrees(build);
    Content::CheckPages(build);

    // The last two refusals are for templates that this folder doesn't have.
    for (const char* refusal : {"HintToastPage.*no layer \"Attic\"", "HintToastPage.*needs a UiGroup",
             "HintToastPage.*no clip \"OpenPage\"", "ShopPage.*needs the component ShopPage",
             "pages/MainPage.*no template", "bubbles/CrowdEmojiBubble.*no template"})
        EXPECT_THAT(build.Refusals(), Contains(ContainsRegex(refusal)));
    // A CloseAnimType of None needs no closing clip, so only the opening one is missed.
    EXPECT_THAT(build.Refusals(), testing::Not(Contains(ContainsRegex("ClosePage|GachaPage"))));
}
