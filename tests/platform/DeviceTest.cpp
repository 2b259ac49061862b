#include "platform/host/Device.h"

#include <gmock/gmock.h>

using namespace Platform;

TEST(Device, OpensOnlyWebAndMailAddresses)
{
    std::vector<std::string> opened;
    const Device device{.Opener = [&](const std::string& address) { return opened.push_back(address), true; }};

    for (const char* address : {"https://a.example/x?y=1", "file:///etc/passwd", "--help", "", "http://a.example",
             "javascript:alert(1)", "https://a.example/\nb", "mailto:a@b.example"})
        device.OpenAddress(address);

    EXPECT_THAT(opened, testing::ElementsAre("https://a.example/x?y=1", "http://a.example", "mailto:a@b.example"));
}
