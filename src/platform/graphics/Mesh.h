#pragma once

#include "platform/content/Asset.h"
#include "platform/graphics/Geometry.h"
#include "platform/graphics/gl/GlName.h"

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Platform {

struct VertexColour {
    uint8_t R = 255, G = 255, B = 255;
    uint8_t Glow = 0; // how much of the colour ignores light and hour
    friend bool operator==(const VertexColour&, const VertexColour&) = default;
};

/// Four (bone index, weight) pairs: the second and third UV channel.
struct BoneInfluences {
    Vec4 First{0, 1, 0, 0};
    Vec4 Second{0};
    friend bool operator==(const BoneInfluences&, const BoneInfluences&) = default;
};

struct SubMesh {
    uint32_t FirstIndex = 0;
    uint32_t IndexCount = 0;
    friend bool operator==(const SubMesh&, const SubMesh&) = default;
};

/// Vertices and triangles. A channel is empty or as long as `Positions`.
/// Seen from outside, a triangle a, b, c runs clockwise: cross(b - a, c - a) points outward.
struct MeshData {
    std::vector<Vec3> Positions;
    std::vector<Vec3> Normals;
    std::vector<VertexColour> Colours;
    std::vector<Vec2> Uvs;
    std::vector<BoneInfluences> Bones;
    std::vector<uint32_t> Indices;
    std::vector<SubMesh> SubMeshes; // empty: all indices are one

    void Clear(); // keeps the memory

    /// The form in which bundles hold a mesh.
    std::string Pack() const;
    static MeshData Unpack(std::string_view bytes); // throws when they are damaged

    /// A square of 1 by 1 that faces -z: bottom left, top left, top right, bottom right.
    static MeshData Quad();

    friend bool operator==(const MeshData&, const MeshData&) = default;
};

class Mesh : public Asset {
public:
    explicit Mesh(MeshData data = {}); // throws when channels or indices don't fit the vertices

    const MeshData& Data() const { return _data; }
    const Bounds& LocalBounds() const { return _bounds; }
    int VertexCount() const { return static_cast<int>(_data.Positions.size()); }
    int SubMeshCount() const;
    SubMesh SubMeshAt(int index) const;

    // For meshes that are filled anew while the game runs. Their memory is kept from one filling to the next.
    void Clear();
    void SetGeometry(std::span<const Vec3> positions, std::span<const uint32_t> indices, std::span<const Vec2> uvs);
    void SetUvs(std::span<const Vec2> uvs);
    void SetColours(std::span<const VertexColour> colours);

    /// For drawing code: brings the device's copy up to date and points the vertex attributes at it.
    void Bind();

private:
    void AfterChange();

    MeshData _data;
    Bounds _bounds;
    bool _hasChanged = true;
    GlName _vertices{GlName::Kind::Buffer};
    GlName _indices{GlName::Kind::Buffer};
};

} // namespace Platform
