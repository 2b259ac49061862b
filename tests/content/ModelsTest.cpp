#include "content/ContentBuild.h"
#include "content/models/ModelLibrary.h"
#include "content/models/Rig.h"
#include "rendering/skinned/SkeletonAsset.h"

#include <gmock/gmock.h>

#include <numbers>
#include <set>

using namespace Content;
using namespace Platform;

namespace {

std::string ReadSource(const std::string& name)
{
    return SourceFile{"content/" + name}.Read();
}

/// The game's own models, and "models/new" with this text.
ModelLibrary LibraryWith(std::string text)
{
    return ModelLibrary(
        [text](const std::string& name) { return name == "models/new.json" ? text : ReadSource(name); });
}

} // namespace

TEST(Models, EverySolidIsClosedAndFacesOutwards)
{
    constexpr float Pi = std::numbers::pi_v<float>;
    const std::pair<std::string, float> volumes[] = {
        {R"("box": [1, 2, 3])", 6},
        {R"("box": [1, 2, 3], "round": 0.2)", 5.8f},
        {R"("wedge": [1, 2, 3])", 3},
        {R"("cylinder": [1, 2])", 2 * Pi},
        {R"("cone": [1, 3, 0])", Pi},
        {R"("ball": [1, 2, 3])", 8 * Pi},
        {R"("loft": [[0, 0, 0, 1, 2, 0], [0, 0, 0.01, 1, 2, 0], [0, 0, 2.99, 1, 2, 0], [0, 0, 3, 1, 2, 0]])", 6 * Pi},
        {R"("mirror": true, "loft": [[0, 0, 0, 0, 1, 2], [0.01, 0, 0, 0, 1, 2], [2.99, 0, 1, 0, 1, 2], [3, 0, 1, 0, 1, 2]])",
            12 * Pi},
    };
    for (const auto& [shape, expected] : volumes) {
        const ModelLibrary library =
            LibraryWith(R"({ "solids": [{ "at": [3, 4, 5], "turn": [10, 20, 30], "colour": "teal", )" + shape + "}] }");
        const MeshData mesh = library.MeshOf(library.Read("models/new"), Detail::Near);

        float volume = 0; // a hole or a turned triangle spoils this sum, as the solid lies far from the origin
        for (size_t i = 0; i < mesh.Indices.size(); i += 3) {
            const auto corner = [&](size_t n) { return mesh.Positions[mesh.Indices[i + n]]; };
            volume += glm::dot(corner(0), glm::cross(corner(1), corner(2))) / 6;
        }
        EXPECT_NEAR(volume, expected, expected * 0.02f) << shape;
    }
}

TEST(Models, WithoutHeightASolidIsItsTopAlone)
{
    for (const auto& [shape, expected] : {std::pair{R"("box": [2, 0, 3])", 6.f}, {R"("cylinder": [1, 0])", 3.1f}}) {
        const ModelLibrary library = LibraryWith(R"({ "solids": [{ "colour": "teal", )" + std::string(shape) + "}] }");
        const MeshData mesh = library.MeshOf(library.Read("models/new"), Detail::Near);

        float area = 0;
        for (size_t i = 0; i < mesh.Indices.size(); i += 3) {
            const auto corner = [&](size_t n) { return mesh.Positions[mesh.Indices[i + n]]; };
            const Vec3 facing = glm::cross(corner(1) - corner(0), corner(2) - corner(0)) / 2.0f;
            EXPECT_GT(facing.y, 0) << shape;
            area += facing.y;
        }
        EXPECT_NEAR(area, expected, 0.1f) << shape;
    }
}

TEST(Models, ANestedModelIsTurnedPaintedAndRepeated)
{
    const Model model = LibraryWith(R"({ "solids": [{ "model": "models/people/parts/hair", "at": [1, 0, 0],
        "turn": [0, 90, 0], "paint": { "hair-1": "sun" }, "repeat": 2, "step": [0, 0, 5] }] })")
                            .Read("models/new");

    ASSERT_EQ(model.Solids.size(), 2u);
    EXPECT_EQ(model.Solids[1].Colour, "sun");
    EXPECT_LT(glm::distance(model.Solids[1].At, Vec3(0.935f, 1.49f, 5)), 0.001f);
}

TEST(Models, MistakesAreRefusedByName)
{
    const std::pair<std::string, std::string> mistakes[] = {
        {R"({ "ball": [1], "colour": "mauve" })", "mauve"},
        {R"({ "box": [1, 2], "colour": "teal" })", "three sizes"},
        {R"({ "box": [1, 1, 0], "colour": "teal" })", "above 0"},
        {R"({ "loft": [[0, 0, 0, 1, 1, 0], [0, 0, 1, 0, 1, 1]], "colour": "teal" })", "same axis"},
        {R"({ "model": "models/new" })", "holds itself"},
    };
    for (const auto& [entry, complaint] : mistakes) {
        EXPECT_THAT([&] { LibraryWith(R"({ "solids": [)" + entry + "] }").Read("models/new"); },
            testing::ThrowsMessage<ContentError>(testing::HasSubstr(complaint)));
    }
}

TEST(Models, PassengersStayWithinTheirVertexBudget)
{
    const ModelLibrary library = LibraryWith("");
    for (const std::string kind : {"traveller", "guest-of-honour"}) {
        const Model model = library.Read("models/people/" + kind);
        EXPECT_LE(library.MeshOf(model, Detail::Near).Positions.size(), 800u) << kind;
        EXPECT_LE(library.MeshOf(model, Detail::Far).Positions.size(), 280u) << kind;
    }
}

TEST(Models, AGuestHasColoursOfItsOwnAndASuitIsASuit)
{
    const auto openParts = [](const char* address) {
        const ModelLibrary library = LibraryWith("");
        std::set<Vornet::ColouredPart> parts;
        for (const BoneInfluences& bones :
            library.MeshOf(library.Read(address), Detail::Far, [](const std::string&) { return 0; }).Bones)
            parts.insert(static_cast<Vornet::ColouredPart>(bones.First.z));
        return parts;
    };
    using enum Vornet::ColouredPart;
    EXPECT_EQ(openParts("models/people/traveller"), (std::set{None, Skin, Hair, Shirt}));
    EXPECT_EQ(openParts("models/people/business"), (std::set{None, Skin, Hair}));
}

TEST(Models, ALimbTurnsAboutItsJointAndTakesItsChildAlong)
{
    const ContentText text("arm.json", R"({
        "bones": [{ "name": "Arm", "at": [0, 2, 0] }, { "name": "Hand", "parent": "Arm", "at": [0, 1, 0] }],
        "exported": ["Hand"],
        "clips": [{ "name": "Point", "seconds": 1, "keys": [{ "time": 0 }, { "time": 0.5, "turn": { "Arm": [-90, 0, 0] } }] }] })");
    Vornet::SkeletonAsset skeleton;
    Rig(text.Root()).BakeInto(skeleton);

    const Vornet::AnimClipData& clip = skeleton.AnimClipDataList.at(0);
    const auto matrices = Vornet::ClipCodec{clip.BoundedRanges}.Decompress(clip.CompressedData, clip.FrameCount * 2);
    const size_t halfway = clip.FrameCount / 2;
    EXPECT_LT(glm::distance(clip.ExportBoneData[halfway].Position, Vec3(0, 2, 1)), 0.001f);
    EXPECT_LT(glm::distance(matrices[halfway * 2 + 1] * Vec4(0, 1, 0, 1), Vec4(0, 2, 1, 1)), 0.002f);
}
