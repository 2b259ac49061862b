/*
 * Checks the packing of animation clips from the bottom up: numbers in a bit buffer, then
 * rotations, then whole poses. Values are packed, unpacked and compared with what went in, without
 * tolerance for numbers and within a millimetre for poses.
 */
#include "rendering/skinned/compression/ClipCodec.h"
#include "rendering/skinned/compression/BitBuffer.h"

#include <gmock/gmock.h>

using namespace Platform;
using namespace Vornet;

TEST(BitBuffer, NumbersTakeSevenBitsAByte)
{
    BitBuffer buffer;
    // 128 needs eight bits: its low seven, which are zero, go first with the top bit set for more
    // to come, giving 0x80, then 0x01.
    buffer.AddUInt(0).AddUInt(127).AddUInt(128);
    EXPECT_THAT(buffer.ToArray(), testing::ElementsAre(0x00, 0x7F, 0x80, 0x01));

    buffer.FromArray(std::vector<uint8_t>{0x7F, 0x80, 0x01});
    EXPECT_EQ(buffer.NextPosition(), 16);
    EXPECT_EQ(buffer.ReadUInt(), 127u);
    EXPECT_EQ(buffer.ReadUInt(), 128u);
}

TEST(BitBuffer, AValueSurvivesTheBorderOfTwoChunks)
{
    BitBuffer buffer;
    // The second value lies in bits 28 to 35, across the border at 32.
    buffer.Add(28, 5).Add(8, 0xAB);

    EXPECT_EQ(buffer.Read(28), 5u);
    EXPECT_EQ(buffer.Read(8), 0xABu);
}

TEST(SmallestThree, BothSignsOfNoTurnComeBackExactly)
{
    for (const float w : {1.0f, -1.0f}) {
        const QuantizedQuaternion packed = SmallestThree::Quantize(Quat(w, 0, 0, 0), 12);
        // Index 3 leaves out w, and 2048 is the 12-bit code for zero. A quaternion and its
        // negative are the same turn, so -1 comes back as 1.
        EXPECT_EQ(packed, (QuantizedQuaternion{3, 2048, 2048, 2048}));
        EXPECT_EQ(SmallestThree::Dequantize(packed, 12), Quat(1, 0, 0, 0));
    }
}

TEST(ClipCodec, PosesComeBackWithinAMillimetreOrTheStreamIsRefused)
{
    const BoundedRange range = BoundedRange::Between(-2, 2, 0.0001f);
    const ClipCodec codec{{range, range, range}};
    std::vector<RigidTransform> poses; // another component of the rotation is the largest in each
    for (const Vec3 degrees : {Vec3(170, 10, 20), Vec3(10, -170, 20), Vec3(20, 10, 200), Vec3(30, -20, 10)})
        poses.push_back({FromEuler(degrees), degrees / 100.0f});

    std::vector<uint8_t> bytes = codec.Compress(poses);
    const std::vector<Mat4> matrices = codec.Decompress(bytes, 4);

    const Vec4 point(0.2f, 0.3f, -0.4f, 1);
    for (size_t i = 0; i < poses.size(); ++i)
        EXPECT_LT(glm::length(matrices[i] * point - poses[i].ToMatrix() * point), 0.001f) << i;

    // One byte short must throw rather than give a wrong last pose.
    bytes.pop_back();
    EXPECT_THROW(codec.Decompress(bytes, 4), std::runtime_error);
}
