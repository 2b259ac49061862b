#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <set>

namespace {

namespace fs = std::filesystem;

struct Include {
    std::string File, Room, Header;
};

/// Every #include line below src/. Tests run from the checkout's root.
std::vector<Include> AllIncludes()
{
    std::vector<Include> includes;
    for (const auto& entry : fs::recursive_directory_iterator("src")) {
        std::ifstream file(entry.is_regular_file() ? entry.path() : fs::path());
        const std::string room = *entry.path().lexically_relative("src").begin();
        for (std::string line; std::getline(file, line);)
            if (line.starts_with("#include "))
                includes.push_back({entry.path(), room, line.substr(line.find(' ') + 1)});
    }
    return includes;
}

} // namespace

TEST(Arrows, NoLowerRoomKnowsAHigherOne)
{
    const std::map<std::string, std::set<std::string>> standsOn{
        {"platform", {}},
        {"framework", {"platform"}},
        {"rendering", {"platform", "framework"}},
        {"config", {"platform", "framework"}},
        {"records", {"platform", "framework", "config"}},
    };
    const std::vector<Include> includes = AllIncludes();
    ASSERT_FALSE(includes.empty());

    for (const auto& [file, room, header] : includes) {
        if (!header.starts_with('"') || !standsOn.contains(room))
            continue;
        const std::string target = header.substr(1, header.find('/') - 1);
        EXPECT_TRUE(target == room || standsOn.at(room).contains(target)) << file << " includes " << header;
    }
}

TEST(Arrows, OnlyThePlatformTouchesTheMachine)
{
    for (const auto& [file, room, header] : AllIncludes())
        for (const char* library : {"<SDL", "<GL", "<EGL", "<AL/", "<Detour", "<nlohmann", "<filesystem", "<fstream"})
            EXPECT_TRUE(room == "platform" || !header.starts_with(library)) << file << " includes " << header;
}
