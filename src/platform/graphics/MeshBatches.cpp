/*
 * Keeps counted registrations of meshes and materials, a buffer in main memory, and the windows of
 * it that serve as batches. A handle is a place in its list plus one, which leaves 0 for none.
 * Writes widen a single range until `TakeWritten` hands it over and resets it. Windows are checked
 * against the limits and the buffer's size, so both must be set before batches are added.
 */
#include "platform/graphics/MeshBatches.h"

#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace Platform {
namespace {

template <class List, class Id> auto& EntryOf(List& list, Id id)
{
    // For handle 0 the subtraction wraps to the largest number, so `at` throws as it does for
    // other places outside the list.
    return list.at(static_cast<size_t>(id) - 1);
}

template <class List, class Id> void Unregister(List& list, Id id)
{
    // The last withdrawal empties the entry but leaves it in the list, because removing it would
    // shift the handles behind it.
    if (id != Id{} && --EntryOf(list, id).Count <= 0)
        EntryOf(list, id) = {};
}

} // namespace

PackedMatrix PackMatrix(const Mat4& m)
{
    // The bottom row is left out. The translation, m[3], ends up in y, z and w of the last vector.
    return {Vec4(m[0].x, m[0].y, m[0].z, m[1].x), Vec4(m[1].y, m[1].z, m[2].x, m[2].y),
        Vec4(m[2].z, m[3].x, m[3].y, m[3].z)};
}

template <class T> uint32_t MeshBatches::Register(std::vector<Registration<T>>& list, T& target)
{
    auto entry = std::ranges::find_if(list, [&](const auto& other) { return other.Target.Get() == &target; });
    if (entry == list.end())
        entry = std::ranges::find(list, 0, &Registration<T>::Count);
    // The list grows only when it holds neither this target nor an entry whose count is 0.
    if (entry == list.end())
        entry = list.emplace(entry);
    entry->Target = target;
    ++entry->Count;
    return static_cast<uint32_t>(entry - list.begin()) + 1;
}

BatchMeshId MeshBatches::RegisterMesh(Mesh& mesh)
{
    return BatchMeshId{Register(_meshes, mesh)};
}

void MeshBatches::UnregisterMesh(BatchMeshId id)
{
    Unregister(_meshes, id);
}

BatchMaterialId MeshBatches::RegisterMaterial(Material& material)
{
    return BatchMaterialId{Register(_materials, material)};
}

void MeshBatches::UnregisterMaterial(BatchMaterialId id)
{
    Unregister(_materials, id);
}

Mesh* MeshBatches::MeshOf(BatchMeshId id) const
{
    return EntryOf(_meshes, id).Target.Get();
}

Material* MeshBatches::MaterialOf(BatchMaterialId id) const
{
    return EntryOf(_materials, id).Target.Get();
}

void MeshBatches::CreateBuffer(size_t size)
{
    _buffer.assign(size, std::byte{});
    // The zeroes don't count as written, and a range left from the previous buffer is dropped.
    _written = {};
}

void MeshBatches::WriteBuffer(size_t offset, std::span<const std::byte> bytes)
{
    if (offset + bytes.size() > _buffer.size())
        throw std::out_of_range("A write reaches beyond the batch buffer");
    std::ranges::copy(bytes, _buffer.begin() + offset);

    // An empty range has offset 0, which must not pull the beginning down. The range also spans
    // gaps: 64 bytes at 0 and 64 at 256 give offset 0 and size 320.
    const size_t begin = _written.Size > 0 ? std::min<size_t>(offset, _written.Offset) : offset;
    const size_t end = std::max<size_t>(offset + bytes.size(), _written.Offset + _written.Size);
    _written = {static_cast<uint32_t>(begin), static_cast<uint32_t>(end - begin)};
}

MeshBatches::Window MeshBatches::TakeWritten()
{
    return std::exchange(_written, {});
}

BatchId MeshBatches::AddBatch(Window window)
{
    if (window.Offset % _limits.Alignment != 0 || std::cmp_greater(window.Size, _limits.MaxWindowSize)
        || size_t{window.Offset} + window.Size > _buffer.size())
        throw std::out_of_range("A batch's window is misaligned, too large or outside the buffer");

    if (_freeBatches.empty()) {
        _batches.push_back(window);
        return static_cast<BatchId>(_batches.size());
    }
    const BatchId id = _freeBatches.back();
    _freeBatches.pop_back();
    EntryOf(_batches, id) = window;
    return id;
}

void MeshBatches::RemoveBatch(BatchId id)
{
    // The window stays in its place, so other handles remain valid; a later `AddBatch` overwrites
    // it and gives out the same id again.
    _freeBatches.push_back(id);
}

MeshBatches::Window MeshBatches::WindowOf(BatchId id) const
{
    return EntryOf(_batches, id);
}

const BatchDrawOutput& MeshBatches::Cull(const Frustum& view)
{
    // Clearing keeps the lists' memory for the next call.
    _output.Commands.clear();
    _output.VisibleInstances.clear();
    if (_cullingCallback)
        _cullingCallback(view, _output);
    return _output;
}

} // namespace Platform
