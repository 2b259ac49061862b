/*
 * Pins down the bytes of a save, because files already written must stay readable. Single records
 * go through RecordWriter::Encode and RecordReader::Next and are compared with bytes spelled out
 * by hand; whole saves go through EncodeGameRecord and DecodeGameRecord. For whole saves the proof
 * is mostly a round trip: what was decoded must encode to the same bytes again. The remaining
 * tests feed in damaged input and expect a RecordFormatError rather than a half-read record.
 */
#include "fuzz/SaveDecoding.h"
#include "platform/host/Files.h"
#include "records/codec/RecordReader.h"
#include "records/codec/RecordWriter.h"
#include "support/SampleRecord.h"

#include <gmock/gmock.h>
#include <sstream>

namespace Vornet {
namespace {

using Platform::Bytes;

const std::string Corpus = "tests/fuzz/save_corpus";

// Blanks merely group the digits, since >> skips them: "0100 00" and "01 00 00" give the same
// three bytes.
Bytes Hex(const std::string& text)
{
    Bytes bytes;
    std::istringstream digits(text);
    for (char high, low; digits >> high >> low;)
        bytes.push_back(std::stoi(std::string{high, low}, nullptr, 16));
    return bytes;
}

// Most records start with a byte for their member count, such as 05 for AircraftRecord.
// OrderSlotRecord has none and is laid out like memory: three integers take 12 bytes, 4 zeros
// align the double at 16, and 7 more after the flag fill it up to 32.
TEST(RecordCodec, WritesEachKindOfMemberInItsWireForm)
{
    // Numbers are little-endian, and FFFFFFFF stands for an absent collection. Text stores the
    // complement of its UTF-8 length: 機 takes 3 bytes, and ~3 is -4, written FCFFFFFF. The 1 after
    // it counts UTF-16 units.
    const std::pair<Bytes, const char*> cases[] = {
        {RecordWriter::Encode(AircraftRecord{.Id = 3, .Rank = 1, .EquipmentsLevelList = {2, 0, 5}}),
            "05 03000000 01000000 03000000 02000000 00000000 05000000 00 00000000"},
        {RecordWriter::Encode(AirRouteSlotRecord{.TargetLocationId = 7}), "02 FFFFFFFF 07000000"},
        {RecordWriter::Encode(AnalyticsInfo{.key = std::string()}), "02 00000000 00000000"},
        {RecordWriter::Encode(AnalyticsInfo{.key = std::string("機")}), "02 FCFFFFFF 01000000 E6A99F 00000000"},
        {RecordWriter::Encode(CurrencyRecord{.Int32CurrencyRecord = {{1, -2}},
             .Int64CurrencyRecord = {{2, 1LL << 32}},
             .DefaultValueAppliedCurrencySet = std::set<int>()}),
            "04 01000000 01000000FEFFFFFF 01000000 0200000000000000 0000000001000000 FFFFFFFF 00000000"},
        {RecordWriter::Encode(OrderSlotRecord{1, 2, OrderState::Delivering, 2.0, true}),
            "01000000 02000000 01000000 00000000 0000000000000040 01 00000000000000"},
        {RecordWriter::Encode(GameAdditionalFeatureSystemRecordObsolete{
             .ExtraCashRecord = {2.0, 3, 2.0}, .ShopDiamondTriggerCountInDay = 4}),
            "00000000 00000000 0000000000000040 03000000 00000000 0000000000000040 04000000 00000000"},
    };
    for (const auto& [written, expected] : cases)
        EXPECT_EQ(written, Hex(expected)) << expected;
}

// Players' files outlive builds.
TEST(RecordCodec, NoSaveChangesShape)
{
    const Bytes stored = Platform::Files(Corpus).Read("every_member.sav").value();

    const Bytes written = EncodeGameRecord(RecordFiller::Make<GameRecord>(1));
    if (written != stored) {
        Platform::Files("out").Replace("every_member.sav", written);
        FAIL() << "If all that changed is a new member at the end of a record, copy out/every_member.sav to " << Corpus
               << ". Anything else would spoil the players' files: see docs/saving.md.";
    }
    // Also reads the stored file back, since a writer that still agrees with it does not prove
    // that the reader does.
    EXPECT_EQ(EncodeGameRecord(*DecodeGameRecord(stored)), stored);
}

TEST(RecordCodec, ReadsWhatOlderWritersWrote)
{
    // A count of 02 means that just Id and Rank follow. The list keeps its default, and the
    // trailing EEEE must not be taken for it.
    const auto fewerMembers = RecordReader(Hex("02 03000000 04000000 EEEE")).Next<AircraftRecord>();
    EXPECT_EQ(fewerMembers.Rank, 4);
    EXPECT_TRUE(fewerMembers.EquipmentsLevelList.empty());

    // FF in place of a member count marks an absent part. The reader has to go on right behind it
    // to find the 9.
    const auto absentPart = RecordReader(Hex("05 01000000 07 00000000 FF 09000000")).Next<TurntableRecord>();
    EXPECT_EQ(absentPart.HasTurntableSystemUnlock, true);
    EXPECT_EQ(absentPart.FreeUseWheelCount, 9);

    // A positive length counts UTF-16 units instead: 2 units, 4100 and 5F6A. The writer uses the
    // negative form, but both must be read.
    EXPECT_EQ(RecordReader(Hex("01 02000000 4100 5F6A")).Next<AnalyticsInfo>().key, "A機");
}

TEST(RecordCodec, IgnoresJunkBehindTheEnd)
{
    const Bytes sound = EncodeGameRecord(LongPlayedRecord());
    Bytes longer = sound;
    longer.resize(sound.size() + 5000, 7);

    EXPECT_EQ(EncodeGameRecord(*DecodeGameRecord(longer)), sound);
}

TEST(RecordCodec, RefusesWhatNoWriterWrote)
{
    // FFFFFF7F claims 2147483647 elements; at 48 bytes each that makes the 103079215056 in the
    // message, a product that does not fit 32 bits. The fifth case holds key 7 twice. In the last,
    // 00000080 is the lowest integer, whose complement asks for 2147483647 bytes of text.
    const std::pair<const char*, const char*> cases[] = {
        {"00", "SimSystemRecord has no members"},
        {"09", "SimSystemRecord has 8 members, found 9"},
        {"03 00000000 00000000 FFFFFF7F 00", "103079215056 bytes needed"},
        {"03 00000000 00000000 FEFFFFFF", "-2 elements"},
        {"04 00000000 00000000 00000000 02000000 070000000700000001000000 070000000700000002000000", "repeats"},
        {"06 00000000 00000000 00000000 00000000 00000000 00000080 01000000 41", "ends too early"},
    };
    for (const auto& [bytes, reason] : cases) {
        EXPECT_THAT([&] { RecordReader(Hex(bytes)).Next<SimSystemRecord>(); },
            testing::ThrowsMessage<RecordFormatError>(testing::HasSubstr(reason)));
    }
}

TEST(RecordCodec, RefusesASaveCutShortAnywhere)
{
    const Bytes whole = EncodeGameRecord(RecordFiller::Make<GameRecord>(1));
    // Tries each proper prefix, from the empty one to the save without its last byte.
    for (size_t length = 0; length < whole.size(); ++length)
        ASSERT_THROW(DecodeGameRecord(Bytes(whole.begin(), whole.begin() + length)), RecordFormatError) << length;
}

TEST(RecordCodec, SurvivesTheFuzzersCorpus)
{
    const Platform::Files corpus(Corpus);
    const auto files = corpus.List("", "*");

    // An empty folder would let the loop below pass without testing anything.
    ASSERT_FALSE(files.empty());
    for (const std::string& file : files)
        EXPECT_TRUE(IsRefusedOrStable(corpus.Read(file).value())) << file;
}

} // namespace
} // namespace Vornet
