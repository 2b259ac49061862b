/*
 * Builds pictures, fonts and a model's picture from tiny sources and looks at the outcome. The
 * first test mixes good sources with faulty ones in one build, so it shows both that each faulty
 * one is refused and that the rest still reach the game's assets. The second needs no files: it
 * hands the model library its JSON from a function and reads single texels of the finished
 * photograph.
 */
#include "content/ContentBuild.h"
#include "content/fonts/Fonts.h"
#include "content/models/ModelLibrary.h"
#include "content/pictures/Photograph.h"
#include "content/pictures/Pictures.h"
#include "platform/content/Assets.h"
#include "platform/core/Text.h"
#include "platform/ui/pictures/Sprite.h"
#include "platform/ui/text/GlyphImage.h"
#include "platform/ui/text/Typeface.h"
#include "support/TestHost.h"

#include <gmock/gmock.h>

#include <fstream>

using testing::AllOf;
using testing::HasSubstr;

TEST(PicturesAndFonts, RefuseWhatCannotBeShownAndBuildTheRest)
{
    TestHost host({.ContentFolder = "nowhere"});
    const std::filesystem::path home = host->Options().HomeFolder;
    // The parent folder is made first because an ofstream doesn't create folders.
    const auto write = [&](const std::string& name, const std::string& text) {
        std::filesystem::create_directories((home / "sources" / name).parent_path());
        std::ofstream(home / "sources" / name) << text;
    };
    const std::string svg = R"(<svg xmlns="http://www.w3.org/2000/svg" )";
    write("bundles.json", R"({ "Core": [""] })");
    write("pictures/good.svg", svg + R"(width="40" height="20" data-slice="8 4 8 6"/>)");
    // The bar from x 29 to 30 lies inside the middle slice, so that slice is no longer plain and
    // can't be shortened.
    write(
        "pictures/marked.svg", svg + R"(width="40" height="20" data-slice="8 4 8 6"><path d="M29,0h1v20h-1z"/></svg>)");
    write("pictures/sizeless.svg", svg + "/>");
    // The second and fourth borders add up to 12 + 12 = 24, more than the height of 20.
    write("pictures/sliced.svg", svg + R"(width="40" height="20" data-slice="8 12 8 12"/>)");
    write("pictures/worded.svg", svg + R"(width="40" height="20"><text>Gate</text></svg>)");
    write("texts/en.json", R"({ "Gate": "登機門，", "Smile": "😀" })");
    std::filesystem::copy("content/fonts", home / "sources/fonts");

    Content::ContentBuild build(home / "sources", home / "output");
    Content::BuildPictures(build);
    Content::BuildFonts(build);

    // ElementsAre also fixes the number and the order, so a refusal of good.svg or marked.svg
    // would fail here.
    EXPECT_THAT(build.Refusals(),
        testing::ElementsAre(HasSubstr("sizeless.svg"), HasSubstr("sliced.svg"), HasSubstr("worded.svg"),
            AllOf(HasSubstr("Smile"), HasSubstr("U+1F600"))));
    EXPECT_TRUE(build.HasAsset("pictures/good"));

    // Of a large typeface the game gets what the texts use, and a comma stands in the middle, as in Taiwan.
    const auto& chinese = Platform::Typeface::Named("NotoSansTC-Bold");
    // Glyph 0 stands for a character the typeface lacks; no text uses the second one.
    EXPECT_NE(chinese.GlyphOf(U'門'), 0);
    EXPECT_EQ(chinese.GlyphOf(U'海'), 0);
    const auto comma = Platform::GlyphImage::Draw(Platform::AsBytes(*chinese.File()), chinese.GlyphOf(U'，')).Bounds;
    EXPECT_NEAR(comma.Left + comma.Width / 2, Platform::GlyphImage::TexelsPerEm / 2, 4);

    // Of a middle slice that is plain, a sheet holds no more than its borders are wide.
    const auto shareOfMiddle = [&](const char* address) {
        const auto& sprite = host->Assets().Get<Platform::Sprite>(address);
        return sprite.InnerTexels.Size().x / sprite.Texels.Size().x;
    };
    // The side borders are 8 + 8 = 16 wide. A plain middle shrinks to 16 as well, giving 16 / 32 =
    // 0.5, while the marked one keeps its 24 of 40, which is 0.6.
    EXPECT_NEAR(shareOfMiddle("pictures/good"), 0.5, 0.001);
    EXPECT_NEAR(shareOfMiddle("pictures/marked"), 0.6, 0.001);
}

TEST(PicturesOfModels, ShowTheNearerThingWithAContourOnClearGround)
{
    // Any name but the palette's gets the model, so the name read below is free.
    const Content::ModelLibrary library([](const std::string& name) {
        return name == "models/palette.json"
            ? R"({ "red": { "colour": "#FF0000", "glow": 1 }, "blue": { "colour": "#0000FF", "glow": 1 } })"
            : R"({ "solids": [ { "box": [2, 2, 1], "at": [-2, 2, 3], "colour": "red" },
                               { "box": [8, 8, 1], "colour": "blue" } ] })";
    });
    const std::string texels = Content::Photograph(library.MeshOf(library.Read("models/blocks"), Content::Detail::Near),
        {.Size = {130, 90}, .Turn = Platform::FromEuler({0, 180, 0}), .Contour = 4});
    // Four bytes to a texel, in rows of 130 from the top.
    const auto at = [&](int x, int y) { return Platform::AsBytes(texels).subspan(4 * (y * 130 + x), 4); };

    // Ten texels to a metre; seen from the front, the model's -x lies on the right.
    EXPECT_THAT(at(85, 25), testing::ElementsAre(255, 0, 0, 255));
    EXPECT_THAT(at(45, 25), testing::ElementsAre(0, 0, 255, 255));
    // Two texels outside the red box, so this is its contour, a darker red drawn over the blue
    // behind it.
    EXPECT_THAT(at(73, 25), testing::ElementsAre(117, 0, 0, 255));
    EXPECT_THAT(at(23, 45), testing::ElementsAre(0, 0, 138, 255));
    // The blue box begins at 25 and its contour of 4 reaches to 21, so 18 is clear.
    EXPECT_EQ(at(18, 45)[3], 0);
}
