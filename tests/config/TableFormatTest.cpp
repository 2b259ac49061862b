/*
 * Pins the byte format of table files from both sides: the exact bytes a writer gives for a
 * number, and the value a reader gets back from them. Further tests hand the reader bytes
 * directly, in forms that differ from the shortest one or that end too early.
 */
#include "config/format/TableByteReader.h"
#include "config/format/TableByteWriter.h"

#include <gtest/gtest.h>

using namespace cfg;
using Platform::Bytes;

TEST(TableFormat, WholeNumbersTakeTheirShortestForm)
{
    // The leading one bits of the first byte say how many bytes follow, and its other bits are the
    // top of the value. 300 is 0x12C, so it becomes 0x80 | 0x01, then 0x2C. A negative int takes
    // the five-byte form.
    const std::pair<int, Bytes> ints[] = {{5, {0x05}}, {128, {0x80, 0x80}}, {300, {0x81, 0x2C}},
        {100000, {0xC1, 0x86, 0xA0}}, {0x0FFFFFFF, {0xEF, 0xFF, 0xFF, 0xFF}}, {0x10000000, {0xF0, 0x10, 0, 0, 0}},
        {-1, {0xF0, 0xFF, 0xFF, 0xFF, 0xFF}}};
    for (const auto& [value, bytes] : ints) {
        TableByteWriter writer;
        writer.WriteInt(value);
        EXPECT_EQ(writer.Bytes(), bytes) << value;
        EXPECT_EQ(TableByteReader(bytes).ReadInt(), value);
    }

    const std::pair<std::int64_t, Bytes> longs[] = {{1LL << 32, {0xF1, 0, 0, 0, 0}}, {3LL << 40, {0xFB, 0, 0, 0, 0, 0}},
        {1LL << 48, {0xFD, 0, 0, 0, 0, 0, 0}}, {1LL << 49, {0xFE, 2, 0, 0, 0, 0, 0, 0}}, {-1, Bytes(9, 0xFF)}};
    for (const auto& [value, bytes] : longs) {
        TableByteWriter writer;
        writer.WriteLong(value);
        EXPECT_EQ(writer.Bytes(), bytes) << value;
        EXPECT_EQ(TableByteReader(bytes).ReadLong(), value);
    }
}

TEST(TableFormat, AcceptsWhatOtherWritersMayWrite)
{
    EXPECT_EQ(TableByteReader({0x80, 0x7F}).ReadInt(), 127);
    // After 0xF5 an int takes just the four bytes that follow, while a long also takes the 5 as
    // its bits from 32 up.
    EXPECT_EQ(TableByteReader({0xF5, 0, 0, 0, 1}).ReadInt(), 1);
    EXPECT_EQ(TableByteReader({0xF5, 0, 0, 0, 1}).ReadLong(), (5LL << 32) + 1);
    EXPECT_EQ(TableByteReader({0, 0, 0xC0, 0x3F}).ReadFloat(), 1.5f);
    EXPECT_TRUE(TableByteReader({7}).ReadBool());
    // A negative length reads as empty text, not as an error.
    EXPECT_EQ(TableByteReader({0xF0, 0xFF, 0xFF, 0xFF, 0xFF, 'a'}).ReadString(), "");
    EXPECT_EQ(TableByteReader({2, 'a', 0xFF}).ReadString(), "a\uFFFD");
}

TEST(TableFormat, AValueThatIsCutShortIsNotConsumed)
{
    // 0xC1 asks for two more bytes and only one is there, so the position stays at 1 and two bytes
    // remain after both failures.
    TableByteReader reader({1, 0xC1, 0x86});

    EXPECT_EQ(reader.ReadInt(), 1);
    EXPECT_THROW(reader.ReadInt(), TableFormatError);
    EXPECT_THROW(reader.ReadFloat(), TableFormatError);
    EXPECT_EQ(reader.Remaining(), 2);
}
