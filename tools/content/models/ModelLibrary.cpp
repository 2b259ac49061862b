#include "content/models/ModelLibrary.h"

#include "platform/content/ReadContent.h"

#include <algorithm>
#include <cmath>

namespace Content {

using namespace Platform;

namespace {

constexpr int DeepestNesting = 8;

/// One line of a model's list, as it is written.
struct Entry {
    std::vector<float> Box, Cylinder, Cone, Ball, Wedge;
    std::vector<std::vector<float>> Loft;
    std::string Nested;
    OrderedMap<std::string, std::string> Paint;
    Solid Common;
    int Repeat = 1;
    Vec3 Step{0};
    bool Mirror = false;

    template <class F> void Fields(F& f)
    {
        f("box", Box);
        f("cylinder", Cylinder);
        f("cone", Cone);
        f("ball", Ball);
        f("wedge", Wedge);
        f("loft", Loft);
        f("model", Nested);
        f("paint", Paint);
        f("at", Common.At);
        f("turn", Common.Turn);
        f("round", Common.Round);
        f("colour", Common.Colour);
        f("bone", Common.Bone);
        f("repeat", Repeat);
        f("step", Step);
        f("mirror", Mirror);
    }
};

Solid LoftOf(const Entry& entry, const ContentValue& text)
{
    Solid solid = entry.Common;
    solid.Form = Shape::Loft;
    for (const std::vector<float>& numbers : entry.Loft) {
        if (numbers.size() != 6)
            text.Refuse("a section is a middle and three radii");
        solid.Sections.push_back({{numbers[0], numbers[1], numbers[2]}, {numbers[3], numbers[4], numbers[5]}});
    }

    const auto formOf = [](const Section& section) { return glm::sign(section.Radii); };
    const Vec3 form = formOf(solid.Sections[0]);
    if (solid.Sections.size() < 2 || form.x + form.y + form.z != 2
        || std::ranges::count(solid.Sections, form, formOf) != std::ssize(solid.Sections))
        text.Refuse("a loft needs two sections or more, all with the radius 0 along the same axis");
    return solid;
}

Solid SolidOf(const Entry& entry, const ContentValue& text)
{
    const auto shaped = [&](Shape form, Vec3 size) {
        const bool mayBeFlat = form == Shape::Box || form == Shape::Cone;
        if (size.x <= 0 || size.y < 0 || (size.y == 0 && !mayBeFlat) || size.z < 0
            || (size.z == 0 && form != Shape::Cone))
            text.Refuse("sizes must be above 0");
        Solid solid = entry.Common;
        solid.Form = form;
        solid.Size = size;
        return solid;
    };
    const auto three = [](const std::vector<float>& numbers) { return Vec3(numbers[0], numbers[1], numbers[2]); };

    if (entry.Box.size() == 3)
        return shaped(Shape::Box, three(entry.Box));
    if (entry.Cylinder.size() == 2)
        return shaped(Shape::Cone, {entry.Cylinder[0], entry.Cylinder[1], entry.Cylinder[0]});
    if (entry.Cone.size() == 3)
        return shaped(Shape::Cone, three(entry.Cone));
    if (entry.Ball.size() == 1 || entry.Ball.size() == 3)
        return shaped(Shape::Ball, entry.Ball.size() == 1 ? Vec3(entry.Ball[0]) : three(entry.Ball));
    if (entry.Wedge.size() == 3)
        return shaped(Shape::Wedge, three(entry.Wedge));
    if (!entry.Loft.empty())
        return LoftOf(entry, text);
    text.Refuse(
        "needs a box, cone or wedge of three sizes, a cylinder of two, a ball of one or three, a loft or a model");
}

std::vector<Solid> Nest(std::vector<Solid> solids, const Entry& entry)
{
    for (Solid& solid : solids) {
        solid.At = entry.Common.At + entry.Common.Turn * solid.At;
        solid.Turn = entry.Common.Turn * solid.Turn;
        if (entry.Paint.Contains(solid.Colour))
            solid.Colour = entry.Paint.At(solid.Colour);
        if (!entry.Common.Bone.empty())
            solid.Bone = entry.Common.Bone;
    }
    return solids;
}

/// A solid's twin on the other side of x = 0.
Solid Mirrored(Solid solid)
{
    solid.At.x *= -1;
    solid.Turn = Quat(solid.Turn.w, solid.Turn.x, -solid.Turn.y, -solid.Turn.z);
    for (Section& section : solid.Sections)
        section.Middle.x *= -1;
    return solid;
}

uint8_t ToByte(float share)
{
    return static_cast<uint8_t>(std::lround(Clamp01(share) * 255));
}

} // namespace

ModelLibrary::ModelLibrary(ReadText readText) : _readText(std::move(readText))
{
    const std::string file = std::string(PaletteAddress) + ".json";
    ReadContent(ContentText(file, _readText(file)).Root(), _palette);
}

Model ModelLibrary::Read(const std::string& address, int depth) const
{
    const std::string file = address + ".json";
    const ContentText text(file, _readText(file));
    if (depth > DeepestNesting)
        text.Root().Refuse("holds itself");

    Model model;
    FieldReader fields(text.Root());
    fields("skeleton", model.Skeleton);
    const ContentValue lines = fields.Take("solids");
    fields.RefuseUnknown();

    for (size_t i = 0; i < lines.ItemCount(); ++i) {
        Entry entry;
        ReadContent(lines[i], entry);
        const std::vector<Solid> solids = entry.Nested.empty() ? std::vector{SolidOf(entry, lines[i])}
                                                               : Nest(Read(entry.Nested, depth + 1).Solids, entry);
        for (int copy = 0; copy < entry.Repeat; ++copy) {
            for (Solid solid : solids) {
                if (!_palette.Contains(solid.Colour))
                    lines[i].Refuse("the palette has no colour \"" + solid.Colour + "\"");
                solid.At += entry.Step * static_cast<float>(copy);
                model.Solids.push_back(solid);
                if (entry.Mirror)
                    model.Solids.push_back(Mirrored(solid));
            }
        }
    }
    return model;
}

MeshData ModelLibrary::MeshOf(const Model& model, Detail detail, const BoneIndexOf& boneIndexOf) const
{
    MeshData mesh;
    for (const Solid& solid : model.Solids) {
        const Surface surface = SurfaceOf(solid, detail);
        for (const uint32_t index : surface.Indices)
            mesh.Indices.push_back(static_cast<uint32_t>(mesh.Positions.size()) + index);
        for (const Surface::Vertex& vertex : surface.Vertices) {
            mesh.Positions.push_back(vertex.Position);
            mesh.Normals.push_back(vertex.Normal);
        }

        const auto& [colour, glow, part, use] = _palette.At(solid.Colour);
        mesh.Colours.resize(
            mesh.Positions.size(), {ToByte(colour.R), ToByte(colour.G), ToByte(colour.B), ToByte(glow)});
        if (boneIndexOf)
            mesh.Bones.resize(mesh.Positions.size(), {.First = Vec4(boneIndexOf(solid.Bone), 1, part, 0)});
    }
    return mesh;
}

} // namespace Content
