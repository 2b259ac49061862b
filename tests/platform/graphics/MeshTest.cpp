#include "platform/graphics/Mesh.h"

#include <gtest/gtest.h>

using namespace Platform;

namespace {

TEST(Mesh, ComesBackFromItsPackedFormAndRefusesADamagedOne)
{
    MeshData data = MeshData::Quad();
    data.Colours.assign(4, {1, 2, 3, 230});
    data.Bones.assign(4, {.First = {3, 1, 0, 0}});
    data.SubMeshes = {{0, 3}, {3, 3}};
    const std::string packed = data.Pack();

    EXPECT_EQ(MeshData::Unpack(packed), data);
    for (size_t length = 0; length < packed.size(); ++length)
        EXPECT_THROW(MeshData::Unpack(packed.substr(0, length)), std::runtime_error) << length;

    data.Indices.back() = 4;
    EXPECT_THROW(Mesh{data}, std::runtime_error);
}

} // namespace
