#pragma once

#include "content/models/Surface.h"
#include "platform/core/OrderedMap.h"
#include "platform/graphics/Mesh.h"
#include "rendering/skinned/OwnColours.h"

#include <functional>

namespace Content {

struct Model {
    std::vector<Solid> Solids;
    std::string Skeleton; // the address of a character's skeleton
};

/// Reads the models below content/models/ and gives them their colours.
///
/// A model is `{ "solids": [...] }`. An entry is a "box", "cylinder", "cone", "ball", "wedge" or "loft", or another
/// "model", whose colours "paint" may exchange. "repeat" with "step" sets an entry down several times in a row, and
/// "mirror" once more on the other side of x = 0. A loft is a smooth skin over ovals, each `[x, y, z, three radii]`.
class ModelLibrary {
public:
    static constexpr std::string_view PaletteAddress = "models/palette";

    using ReadText = std::function<std::string(const std::string& file)>;
    using BoneIndexOf = std::function<int(const std::string& bone)>;

    explicit ModelLibrary(ReadText readText);

    Model Read(const std::string& address) const { return Read(address, 0); }

    /// With `boneIndexOf`, every vertex follows the bone of its solid.
    Platform::MeshData MeshOf(const Model& model, Detail detail, const BoneIndexOf& boneIndexOf = {}) const;

private:
    struct PaletteEntry {
        Platform::Colour Colour;
        float Glow = 0;
        Vornet::ColouredPart Part{}; // where a character may have a colour of its own
        std::string Use;

        template <class F> void Fields(F& f)
        {
            f("colour", Colour);
            f("glow", Glow);
            f("part", Part);
            f("use", Use);
        }
    };

    Model Read(const std::string& address, int depth) const;

    ReadText _readText;
    Platform::OrderedMap<std::string, PaletteEntry> _palette;
};

} // namespace Content
