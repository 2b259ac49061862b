#include "Screen.h"

#include "platform/core/Text.h"
#include "platform/ui/UiSystem.h"
#include "platform/ui/drawing/UiBatch.h"
#include "platform/ui/text/Label.h"

using namespace Platform;

namespace {

Label& ShowLabel(Screen& screen, const std::string& fields = R"("Wrap": true)")
{
    screen.Show(R"({ "name": "Text", "components": { "UiRect": { "Size": [200, 100] }, "Label": { "Size": 40, )"
        + fields + "} } }");
    return screen.Get<Label>("Text");
}

float WidthOf(Label& label, std::string_view text)
{
    label.SetText(text);
    return label.PreferredWidth();
}

} // namespace

TEST(Label, BreaksLinesAlikeInEveryWindow)
{
    const std::pair<std::string_view, int> cases[] = {
        {"", 0}, {"Gate one", 1}, {"Gate one is open", 2}, {"A\nB", 2}, {"A\\n\\nB", 3}, {"Overcompensation", 2},
        {"為行李秤重", 1}, {"為行李秤重。", 2}, {"為行李秤重。一二三四", 3}, // the full stop takes its neighbour along
    };
    for (const int width : {1080, 333}) {
        Screen screen({.ScreenWidth = width});
        Label& label = ShowLabel(screen);
        for (const auto& [text, lines] : cases) {
            label.SetText(text);
            EXPECT_EQ(label.LineCount(), lines) << text;
        }
    }
}

TEST(Label, ShrinksALittleBeforeItBreaks)
{
    Screen screen;
    Label& label = ShowLabel(screen, R"("Wrap": true, "SmallestSize": 32)");

    ASSERT_GT(WidthOf(label, "Waiting hall"), 200);
    EXPECT_EQ(label.LineCount(), 1);
    label.SetText("Waiting hall two");
    EXPECT_EQ(label.LineCount(), 2);
}

TEST(Label, TakesKnownTagsAndShowsAllElseAsWritten)
{
    Screen screen;
    Label& label = ShowLabel(screen);
    const float plain = WidthOf(label, "88");

    EXPECT_FLOAT_EQ(WidthOf(label, "<size=80>8</size>8"), plain * 1.5f);
    for (const char* text : {"<b>88", "<color=red>88", "<color=#12>88", "<size=-1>88", "<size=80"})
        EXPECT_GT(WidthOf(label, text), plain * 2) << text;

    EXPECT_FLOAT_EQ(WidthOf(label, "<color=#FF000080>8</color>8"), plain);
    const auto vertices = UiSystem::Get().Batch().Vertices();
    ASSERT_EQ(vertices.size(), 8u);
    EXPECT_EQ(vertices[0].Look.Colour[0], 255);
    EXPECT_EQ(vertices[0].Look.Colour[3], 128);
    EXPECT_EQ(vertices[4].Look.Colour[3], 255);

    label.SetTags(false);
    EXPECT_GT(label.PreferredWidth(), plain * 5);
}

TEST(Label, AGlyphThatNoTextHasComesFromAWorker)
{
    Screen screen;
    ShowLabel(screen).SetText("A龜");

    EXPECT_EQ(UiSystem::Get().Batch().QuadCount(), 1u);
    EXPECT_TRUE(screen.PlayUntil([] { return UiSystem::Get().Batch().QuadCount() == 2; }));
}

TEST(Label, NoGlyphIsMissedWhenTheAtlasRunsFull)
{
    constexpr size_t GlyphsPerPage = 100, Pages = 8; // more than one atlas holds
    Screen screen;
    Label& label = ShowLabel(screen);

    for (char32_t next = U'一'; next < U'一' + Pages * GlyphsPerPage;) {
        std::string page;
        for (size_t i = 0; i < GlyphsPerPage; ++i)
            AppendCodePoint(page, next++);
        label.SetText(page);
        UiSystem::Get().Batch(); // asks the workers for them
        screen.Step();
        EXPECT_EQ(UiSystem::Get().Batch().QuadCount(), GlyphsPerPage);
    }
}
