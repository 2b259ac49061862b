#include "platform/host/Files.h"
#include "platform/host/Preferences.h"
#include "platform/host/Workers.h"
#include "platform/tasks/Running.h"
#include "support/TestHost.h"

#include <filesystem>
#include <gmock/gmock.h>

namespace Platform {
namespace {

using testing::ElementsAre;

TEST(Files, WipingStaysInsideTheDataFolderAndTellsWhatStayed)
{
    TestHost host;
    Files& files = host->Files();
    Files outside(files.Folder() + "-neighbour");
    outside.Replace("precious", AsBytes("kept"));
    std::filesystem::create_directory_symlink(outside.Folder(), files.Folder() + "/link");
    files.MakeFolder("deep/deeper");
    files.Replace("locked", {});
    files.BeforeStep = [](FileStep, std::string_view file) {
        if (file == "locked")
            throw FileError(EACCES, "locked");
    };

    EXPECT_THAT(files.WipeDataFolder(), ElementsAre("locked"));

    EXPECT_TRUE(outside.Read("precious"));
    EXPECT_FALSE(std::filesystem::exists(files.Folder() + "/deep"));
    EXPECT_THROW(files.Read("../anything"), FileError);
    EXPECT_THROW(files.Delete(outside.Folder() + "/precious"), FileError);
}

TEST(Files, AFolderThatHoldsAHomeIsNeverWiped)
{
    TestHost host;
    host->Files().MakeFolder("player");
    const std::string home = host->Files().Folder() + "/player";
    setenv("HOME", home.c_str(), 1);

    EXPECT_THROW(Files(home + "/.").WipeDataFolder(), FileError);
    EXPECT_THROW(host->Files().WipeDataFolder(), FileError);
    unsetenv("HOME");
}

TEST(Files, AHomeThatCannotBeMadeIsNamed)
{
    unsetenv("XDG_DATA_HOME");
    setenv("HOME", "/dev/null", 1);
    EXPECT_THAT(&Host::UsersHomeFolder, testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("/dev/null")));
}

TEST(Preferences, SurviveAKillAndTheDeletionOfTheProfile)
{
    TestHost host;
    host->Preferences().SetInt("music", 0);
    host->Preferences().SetText("language", "繁體");
    host.Step();
    host->Files().WipeDataFolder();

    host.Restart();

    EXPECT_EQ(host->Preferences().GetInt("music", 1), 0);
    EXPECT_EQ(host->Preferences().GetText("language"), "繁體");
    EXPECT_EQ(host->Preferences().GetInt("language", 5), 5);
}

TEST(Workers, EachIndexRunsOnceAndAfterTheJobBefore)
{
    Workers workers(Workers::Mode::Threads);
    std::vector<int> values(10'001);
    const int count = static_cast<int>(values.size());

    const Job first = workers.ForEach(count, 7, [&](int index) { values[index] += 2; });
    workers.ForEach(count, 64, [&](int index) { values[count - 1 - index] *= 3; }, first).Wait();

    EXPECT_THAT(values, testing::Each(6));
}

TEST(Workers, AJobsErrorReachesItsAwaiterInALaterFrame)
{
    TestHost host;
    host->Workers().SetMode(Workers::Mode::HeldBack);
    const auto waiter = Start(Finished(host->Workers().Run([] { throw std::runtime_error("out of luck"); })));
    host.Step(3);
    EXPECT_TRUE(waiter.IsRunning());

    host->Workers().ReleaseHeld();
    host.Step();

    EXPECT_TRUE(host.TookError("out of luck"));
}

} // namespace
} // namespace Platform
