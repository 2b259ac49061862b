#include "content/ContentBuild.h"
#include "content/fonts/Fonts.h"
#include "content/pictures/Pictures.h"
#include "support/TestHost.h"

#include <gmock/gmock.h>

#include <fstream>

using testing::AllOf;
using testing::HasSubstr;

TEST(PicturesAndFonts, RefuseWhatCannotBeShownAndBuildTheRest)
{
    TestHost host({.ContentFolder = "nowhere"});
    const std::filesystem::path home = host->Options().HomeFolder;
    const auto write = [&](const std::string& name, const std::string& text) {
        std::filesystem::create_directories((home / "sources" / name).parent_path());
        std::ofstream(home / "sources" / name) << text;
    };
    const std::string svg = R"(<svg xmlns="http://www.w3.org/2000/svg" )";
    write("bundles.json", R"({ "Core": [""] })");
    write("pictures/good.svg", svg + R"(width="40" height="20" data-slice="8 4 8 6"/>)");
    write("pictures/sizeless.svg", svg + "/>");
    write("pictures/sliced.svg", svg + R"(width="40" height="20" data-slice="8 12 8 12"/>)");
    write("pictures/worded.svg", svg + R"(width="40" height="20"><text>Gate</text></svg>)");
    write("texts/en.json", R"({ "Gate": "登機門", "Smile": "😀" })");
    std::filesystem::copy("content/fonts", home / "sources/fonts");

    Content::ContentBuild build(home / "sources", home / "output");
    Content::BuildPictures(build);
    Content::BuildFonts(build);

    EXPECT_THAT(build.Refusals(),
        testing::ElementsAre(HasSubstr("sizeless.svg"), HasSubstr("sliced.svg"), HasSubstr("worded.svg"),
            AllOf(HasSubstr("Smile"), HasSubstr("U+1F600"))));
    EXPECT_TRUE(build.HasAsset("pictures/good"));
}
