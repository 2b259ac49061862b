/*
 * Changes a content table, builds it with the real program and checks what comes out. A test works
 * in its own temporary folder: it replaces one value there and runs the build through the shell.
 * After a build that succeeds, a game opens the result and has to show the new value; after one
 * that fails, the caught error output has to name the file, row and field.
 */
#include "platform/core/Text.h"
#include "sim/Airport.h"
#include "sim/Hands.h"

#include <filesystem>
#include <fstream>

using namespace Airport;
namespace fs = std::filesystem;

namespace {

/// A copy of the game's content, to edit and to build with the real program.
class Designer : public testing::Test {
protected:
    Designer()
    {
        fs::create_directories(folder);
        fs::copy("content", folder / "sources", fs::copy_options::recursive);
        fs::copy(programs / "content-cache", folder / "built-cache", fs::copy_options::recursive);
        fs::create_symlink(programs / "build_content", folder / "build_content"); // its path may need quotes
    }
    ~Designer() override { fs::remove_all(folder); }

    static std::string TextOf(const fs::path& file)
    {
        std::ifstream in(file);
        return {std::istreambuf_iterator<char>(in), {}};
    }

    /// Replaces the first match in a table and builds. False: the build has failed.
    bool BuildWith(const std::string& table, const std::string& from, const std::string& to)
    {
        const fs::path file = folder / "sources/tables" / (table + ".json");
        std::string text = TextOf(file);
        // The old text is read before the stream empties the file. If the wanted text isn't in the
        // table, replace throws, so a test can't go on with an unchanged one. The unnamed stream
        // closes with this statement, so the build finds the whole file on disk.
        std::ofstream(file) << text.replace(text.find(from), from.size(), to);

        const std::string command = Fill("cd '{0}' && ./build_content sources built 2>refusals", folder.string());
        return std::system(command.c_str()) == 0;
    }

    const fs::path programs = fs::read_symlink("/proc/self/exe").parent_path();
    // The process id keeps test programs that run at the same time out of each other's folder.
    const fs::path folder = testing::TempDir() + "airport-designer-" + std::to_string(getpid());
};

TEST_F(Designer, AnEditedRowShowsInTheGame)
{
    ASSERT_TRUE(BuildWith("TbFacilityUpgrade", R"("Price": 60)", R"("Price": 70)")) << TextOf(folder / "refusals");

    TestGame game({.Host = {.ContentFolder = folder / "built"}});
    ASSERT_TRUE(Perform(game, ZonePageHands::OpenZone(Forecourt)));
    ASSERT_TRUE(Perform(game, ZonePageHands::ChooseCell(BusStop)));

    EXPECT_EQ(game.Text("TextSelectedTargetCostValue"), "70");
}

TEST_F(Designer, AWrongRowStopsTheBuildWithFileRowAndField)
{
    EXPECT_FALSE(BuildWith("TbFacility", R"("DevZone": 101)", R"("DevZone": 999)"));

    EXPECT_THAT(TextOf(folder / "refusals"),
        testing::HasSubstr("tables/TbFacility.json: row 10101, DevZone: there is no row 999"));
}

} // namespace
