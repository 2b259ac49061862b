#include "platform/host/Clock.h"
#include "platform/tasks/Running.h"
#include "support/TestBrowser.h"
#include "support/TestHost.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sys/stat.h>
#include <sys/wait.h>

using namespace Platform;

static Task<> Note(Task<bool> opening, std::optional<bool>& isOpened)
{
    isOpened = co_await opening;
}

TEST(Device, OpensOnlyWebAndMailAddresses)
{
    TestHost host;
    Device device;
    const TestBrowser browser(device);

    for (const char* address : {"https://a.example/x?y=1", "file:///etc/passwd", "--help", "", "http://a.example",
             "javascript:alert(1)", "https://a.example/\nb", "mailto:a@b.example"})
        Start(device.OpenAddress(address));

    EXPECT_THAT(
        browser.Opened(), testing::ElementsAre("https://a.example/x?y=1", "http://a.example", "mailto:a@b.example"));
}

TEST(Device, TellsWhenTheDesktopFindsNoProgramForAnAddress)
{
    TestHost host;
    const std::filesystem::path folder = host->Options().HomeFolder;
    setenv("PATH", folder.c_str(), /*overwrite=*/1);
    const Device device = Device::OfThisMachine();
    std::optional<bool> isOpened;

    Start(Note(device.OpenAddress("https://a.example"), isOpened));
    EXPECT_EQ(isOpened, false) << "there is no opener either";

    mkfifo((folder / "end").c_str(), 0600);
    std::ofstream(folder / "xdg-open") << "#!/bin/sh\nread status < " << folder / "end" << "\nexit $status\n";
    permissions(folder / "xdg-open", std::filesystem::perms::owner_all);
    const std::tuple<int, int, bool> cases[] = {{0, 0, true}, {1, 3, false}, {60, 3, true}};
    for (const auto& [seconds, status, expected] : cases) {
        isOpened.reset();
        Start(Note(device.OpenAddress("https://a.example"), isOpened));
        host->Clock().Pass(seconds);
        host.Step();
        EXPECT_EQ(isOpened, std::nullopt);

        std::ofstream(folder / "end") << status << '\n';
        siginfo_t ended;
        waitid(P_ALL, 0, &ended, WEXITED | WNOWAIT);
        host.Step();
        EXPECT_EQ(isOpened, expected) << status << " after " << seconds << " s";
    }
}
