#include "platform/core/KeyValueText.h"
#include "platform/core/Numbers.h"
#include "platform/core/Text.h"

#include <cmath>
#include <gtest/gtest.h>

namespace Platform {
namespace {

TEST(Numbers, ReadAsAPersonWouldRoundThem)
{
    const struct {
        double Value;
        const char* Format;
        const char* Text;
    } cases[] = {
        {10.125, "N2", "10.13"},
        {1.005, "F2", "1.01"}, // a hair below the half in binary
        {999999.995, "N2", "1,000,000.00"},
        {-1234.5, "N0", "-1,235"},
        {0.5, "0", "1"},
        {0.004, "F1", "0.0"},
        {-0.04, "0.0", "0.0"},
        {7, "00", "07"},
        {2.5, "0.##", "2.5"},
        {0.375, "P0", "38%"},
        {0, "P0", "0%"},
        {1234.56, "+#,##0.0;-#,##0.0", "+1,234.6"},
        {-1234.56, "+#,##0.0;-#,##0.0", "-1,234.6"},
        {-0.01, "+0.0;-0.0", "+0.0"},
        {NAN, "N0", "NaN"},
    };
    for (const auto& [value, format, text] : cases)
        EXPECT_EQ(FormatNumber(value, format), text);

    EXPECT_EQ(FormatNumber(INT64_MIN, "N0"), "-9,223,372,036,854,775,808");
    EXPECT_EQ(FormatNumber(0.1f), "0.1");
    EXPECT_EQ(FormatNumber(3.0f), "3");
}

TEST(Numbers, BecomeWholeWithoutLeavingTheirRange)
{
    EXPECT_EQ(RoundHalfEven(4.5), 4);
    EXPECT_EQ(RoundHalfEven(5.5), 6);
    EXPECT_EQ(Floor(-1e30), INT32_MIN);
    EXPECT_EQ(Ceiling<std::int64_t>(0x1p63), INT64_MAX);
    EXPECT_EQ(Truncate(NAN), 0);
}

TEST(Text, FillsGapsInOnePassAndLeavesTheRest)
{
    EXPECT_EQ(Fill("{0} of {1:N0}", "{1}", 5000), "{1} of 5,000");
    EXPECT_EQ(Fill("{{{0}}} {1} {name} {0", true), "{True} {1} {name} {0");
}

TEST(Text, MalformedBytesBecomeReplacementCharacters)
{
    EXPECT_EQ(RepairUtf8("aé機😀"), "aé機😀");
    EXPECT_EQ(RepairUtf8("\xC0\xAF|\xED\xA0\x80|\xE6\xA9"), "��|���|�");
    EXPECT_EQ(FromUtf16(u"機😀\xD800"), "機😀�");
    EXPECT_EQ(Utf16Length("a機😀"), 4);
}

TEST(Text, Base64IsStrict)
{
    for (const auto& [plain, coded] : {std::pair{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"\xFF\xFEoo", "//5vbw=="}}) {
        EXPECT_EQ(ToBase64(AsBytes(plain)), coded);
        EXPECT_EQ(AsText(FromBase64(coded).value()), plain);
    }
    for (const char* refused : {"Zg", "Zh==", "Z===", "Zg==Zg==", "Zm8\n", "Zm-_"})
        EXPECT_FALSE(FromBase64(refused)) << refused;
}

struct Slot {
    std::int64_t Time = 0;
    std::string Name = "none";

    template <class F> void Fields(F& f)
    {
        f("time", Time);
        f("name", Name);
    }
};

TEST(KeyValueText, IgnoresUnknownKeysAndKeepsWholeNumbersWhole)
{
    const auto slot = FromJsonText<Slot>(R"({"other": {"name": "inner"}, "time": 9007199254740993})");

    EXPECT_EQ(slot.value().Time, 9007199254740993);
    EXPECT_EQ(slot->Name, "none");
    EXPECT_FALSE(FromJsonText<Slot>("[1]"));
    EXPECT_FALSE(FromJsonText<Slot>("{"));
}

} // namespace
} // namespace Platform
