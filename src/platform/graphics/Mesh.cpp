/*
 * Keeps a mesh's vertex channels and triangles, turns them into a packed string and back, and
 * brings them to OpenGL buffers. Construction and every later change end in `AfterChange`, which
 * checks the lists against each other, measures the bounds anew and marks the device's copy as
 * outdated. `Bind` uploads when that mark is set or there is no buffer yet, and points the
 * attributes each time.
 */
#include "platform/graphics/Mesh.h"

#include "platform/graphics/gl/Gl.h"

#include <algorithm>
#include <cstring>
#include <stdexcept>
#include <utility>

namespace Platform {
namespace {

constexpr std::string_view PackedMark = "MSH1";

/// Visits every list in its packed order.
template <class Data, class Visit> void ForEachList(Data& data, Visit visit)
{
    // `Pack` and `Unpack` share this order, so changing it makes meshes that are already packed
    // unreadable.
    visit(data.Positions);
    visit(data.Normals);
    visit(data.Colours);
    visit(data.Uvs);
    visit(data.Bones);
    visit(data.Indices);
    visit(data.SubMeshes);
}

template <class T> size_t BytesOf(const std::vector<T>& list)
{
    return list.size() * sizeof(T);
}

std::string_view TakeFront(std::string_view& bytes, size_t count)
{
    if (count > bytes.size())
        throw std::runtime_error("The mesh's data ends early");
    // `exchange` returns the old view while `bytes` moves on: of 10 bytes and a count of 4, the
    // first 4 are returned and 6 remain.
    return std::exchange(bytes, bytes.substr(count)).substr(0, count);
}

void CheckFit(const MeshData& data)
{
    const size_t vertices = data.Positions.size();
    for (const size_t length : {data.Normals.size(), data.Colours.size(), data.Uvs.size(), data.Bones.size()}) {
        if (length != 0 && length != vertices)
            throw std::runtime_error("A channel of the mesh isn't as long as its positions");
    }
    if (std::ranges::any_of(data.Indices, [&](uint32_t index) { return index >= vertices; }))
        throw std::runtime_error("A triangle of the mesh names a vertex that isn't there");
    for (const SubMesh& part : data.SubMeshes) {
        // The sum is taken in 64 bits, because in 32 bits 4294967295 + 2 would wrap to 1 and pass.
        if (uint64_t{part.FirstIndex} + part.IndexCount > data.Indices.size())
            throw std::runtime_error("A sub-mesh reaches beyond the mesh's triangles");
    }
}

} // namespace

void MeshData::Clear()
{
    ForEachList(*this, [](auto& list) { list.clear(); });
}

std::string MeshData::Pack() const
{
    std::string bytes(PackedMark);
    ForEachList(*this, [&](const auto& list) {
        const auto count = static_cast<uint32_t>(list.size());
        bytes.append(reinterpret_cast<const char*>(&count), sizeof count);
        // Elements are written as they lie in memory, so a change to the fields of an element type
        // changes the packed form too.
        bytes.append(reinterpret_cast<const char*>(list.data()), BytesOf(list));
    });
    return bytes;
}

MeshData MeshData::Unpack(std::string_view bytes)
{
    if (TakeFront(bytes, PackedMark.size()) != PackedMark)
        throw std::runtime_error("This isn't a packed mesh");

    MeshData data;
    ForEachList(data, [&]<class T>(std::vector<T>& list) {
        uint32_t count = 0;
        // Copied rather than read through a pointer, since the count may lie at an unaligned
        // address.
        std::memcpy(&count, TakeFront(bytes, sizeof count).data(), sizeof count);
        const std::string_view content = TakeFront(bytes, count * sizeof(T));
        list.resize(count);
        std::ranges::copy(content, reinterpret_cast<char*>(list.data()));
    });
    // The lists haven't been compared with each other yet; `Mesh` does that when it takes the
    // data.
    return data;
}

MeshData MeshData::Quad()
{
    // The first triangle has b - a = (0, 1, 0) and c - a = (1, 1, 0), whose cross product is (0,
    // 0, -1), the same as the normals.
    return {.Positions = {{-0.5f, -0.5f, 0}, {-0.5f, 0.5f, 0}, {0.5f, 0.5f, 0}, {0.5f, -0.5f, 0}},
        .Normals = std::vector<Vec3>(4, {0, 0, -1}),
        .Uvs = {{0, 0}, {0, 1}, {1, 1}, {1, 0}},
        .Indices = {0, 1, 2, 0, 2, 3}};
}

Mesh::Mesh(MeshData data) : _data(std::move(data))
{
    AfterChange();
}

int Mesh::SubMeshCount() const
{
    return std::max(1, static_cast<int>(_data.SubMeshes.size()));
}

SubMesh Mesh::SubMeshAt(int index) const
{
    // An index past the last sub-mesh gives an empty range instead of an error.
    if (index >= SubMeshCount())
        return {};
    return _data.SubMeshes.empty() ? SubMesh{0, static_cast<uint32_t>(_data.Indices.size())} : _data.SubMeshes[index];
}

void Mesh::Clear()
{
    _data.Clear();
    AfterChange();
}

void Mesh::SetGeometry(std::span<const Vec3> positions, std::span<const uint32_t> indices, std::span<const Vec2> uvs)
{
    // Also drops the old normals, colours, bones and sub-meshes, which might not fit the new
    // vertices. The spans must not point into this mesh's own data, as it is emptied before they
    // are read.
    Clear();
    _data.Positions.assign(positions.begin(), positions.end());
    _data.Indices.assign(indices.begin(), indices.end());
    _data.Uvs.assign(uvs.begin(), uvs.end());
    AfterChange();
}

void Mesh::SetUvs(std::span<const Vec2> uvs)
{
    // Needs one entry for each vertex, or none; with another length `AfterChange` throws and
    // leaves the mesh empty.
    _data.Uvs.assign(uvs.begin(), uvs.end());
    AfterChange();
}

void Mesh::SetColours(std::span<const VertexColour> colours)
{
    _data.Colours.assign(colours.begin(), colours.end());
    AfterChange();
}

void Mesh::AfterChange()
{
    // Set before the check, so that a mesh emptied by a failure is uploaded as empty too.
    _hasChanged = true;
    _bounds = {};
    try {
        CheckFit(_data);
    } catch (...) {
        _data = {}; // the device would read beyond its buffers
        throw;
    }
    for (const Vec3& position : _data.Positions)
        _bounds.Include(position);
}

void Mesh::Bind()
{
    // Reading the mark also clears it, so binding an unchanged mesh again doesn't upload it.
    const bool uploads = std::exchange(_hasChanged, false) || !_vertices.Exists();
    glBindBuffer(GL_ARRAY_BUFFER, _vertices.Get());
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indices.Get());
    if (uploads) {
        const size_t size = BytesOf(_data.Positions) + BytesOf(_data.Normals) + BytesOf(_data.Colours)
            + BytesOf(_data.Uvs) + BytesOf(_data.Bones);
        // Only reserves room for all channels; `point` fills it piece by piece.
        glBufferData(GL_ARRAY_BUFFER, size, nullptr, GL_STATIC_DRAW);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, BytesOf(_data.Indices), _data.Indices.data(), GL_STATIC_DRAW);
    }

    // The channels lie one after the other. Each 16 bytes of a vertex are one attribute.
    size_t offset = 0;
    GLuint location = 0;
    const auto point = [&]<class T>(const std::vector<T>& channel, int components, GLenum type, Vec4 whenMissing) {
        if (uploads && !channel.empty())
            glBufferSubData(GL_ARRAY_BUFFER, offset, BytesOf(channel), channel.data());
        // Bones take 32 bytes and so two attributes, the other channels one each: positions 0,
        // normals 1, colours 2, UVs 3, bones 4 and 5.
        for (size_t part = 0; part < sizeof(T); part += sizeof(Vec4), ++location) {
            if (channel.empty()) {
                // A missing channel still uses up its locations, so those after it keep their
                // numbers. The shader reads the constant instead.
                glDisableVertexAttribArray(location);
                glVertexAttrib4fv(location, &whenMissing.x);
            } else {
                PointAttribute(location, components, type, sizeof(T), offset + part);
            }
        }
        // For `Quad`, positions fill bytes 0 to 47 and normals 48 to 95. The missing colours add
        // nothing, so UVs start at 96.
        offset += BytesOf(channel);
    };
    point(_data.Positions, 3, GL_FLOAT, {0, 0, 0, 1});
    point(_data.Normals, 3, GL_FLOAT, {0, 1, 0, 0});
    point(_data.Colours, 4, GL_UNSIGNED_BYTE, {1, 1, 1, 0});
    point(_data.Uvs, 2, GL_FLOAT, {0, 0, 0, 0});
    // Both bone attributes get this value when the channel is missing: bone 0 with weight 0.5
    // twice, which adds up to 1.
    point(_data.Bones, 4, GL_FLOAT, {0, 0.5f, 0, 0});
}

} // namespace Platform
