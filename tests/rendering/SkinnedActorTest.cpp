/*
 * Follows one bone of a tiny figure through clip playback, fades, levels of detail, texture baking
 * and timelines. SetUp packs a skeleton, two clips and a character into the host's assets;
 * MakeActor readies the skeleton and builds an actor on it, and the tests step the clock and read
 * the bone's position or the texel that the shader would fetch. As the bone moves a metre a frame,
 * its position is the frame number. Tests that judge colours run the same fixture on a host with a
 * screen.
 */
#include "platform/content/Assets.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Mesh.h"
#include "platform/graphics/Renderer.h"
#include "platform/graphics/Texture.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/SceneObject.h"
#include "platform/tasks/Running.h"
#include "rendering/skinned/ActorShadowsManager.h"
#include "rendering/skinned/FastSkinMesh.h"
#include "rendering/skinned/FastSkinMeshStateManager.h"
#include "rendering/skinned/OwnColours.h"
#include "rendering/skinned/SkeletalMeshAsset.h"
#include "rendering/skinned/SkinFiles.h"
#include "rendering/skinned/SkinnedTypes.h"
#include "rendering/skinned/VertexAnimTextureGroupManager.h"
#include "support/TestHostScreen.h"

#include <glm/gtc/packing.hpp>
#include <gtest/gtest.h>

#include <cstring>

using namespace Platform;
using namespace Vornet;

namespace {

/// One bone, which moves a metre a frame for ten frames of 0.1 s: along x in "Slide", along y in "Rise".
template <class SomeHost> class OneBoneFigure : public testing::Test {
protected:
    void SetUp() override
    {
        RegisterSkinnedTypes(host->Types());
        host->Assets().Add("skin", R"({ "Kind": "Material", "Shader": "SkinnedActor" })");

        SkeletonAsset skeleton;
        skeleton.BoneCount = 1;
        skeleton.ExportBoneList = {{"Hand", 0}};
        skeleton.MinMaxBonePosBounds = {0, 16};
        skeleton.GpuSkinningTextureSizeList = {{{8, 8}, {0, 1}}};
        skeleton.AnimClipDataList = {MovingClip("Slide", {1, 0, 0}), MovingClip("Rise", {0, 1, 0})};
        skeleton.AnimClipDataList[0].IsCoreVertexAnim = true;
        // A frame takes three texels a bone, one for each row of its matrix, so the ten frames of
        // Slide fill texels 0 to 29 and Rise starts at 30; the 60 texels fit into 8 x 8.
        skeleton.AnimClipDataList[1].GpuSkinningAnimDataStartIndex = 30;
        host->Assets().Add("bones", SkinFiles::Pack(skeleton), SkinFiles::SkeletonExtension);

        const auto meshOf = [](size_t vertices) {
            return MeshData{
                .Positions = std::vector(vertices, Vec3(0, 0, 2)), .Bones = std::vector(vertices, BoneInfluences())}
                .Pack();
        };
        host->Assets().Add("figure",
            SkinFiles::Pack(SkinFiles::Character{"bones", "skin", {{}}, {meshOf(3000), meshOf(2000)}, {0, 16}}),
            SkinFiles::CharacterExtension);
    }

    static AnimClipData MovingClip(std::string name, Vec3 step)
    {
        // Whole metres are multiples of the 0.125 precision, as the tests compare positions
        // without tolerance.
        const BoundedRange range = BoundedRange::Between(0, 16, 0.125f);
        AnimClipData clip{std::move(name), 1, 0.1f, 10, true};
        for (int frame = 0; frame < 10; ++frame)
            clip.ExportBoneData.push_back({.Position = step * static_cast<float>(frame)});
        clip.BoundedRanges = {range, range, range};
        clip.CompressedData = ClipCodec{clip.BoundedRanges}.Compress(clip.ExportBoneData);
        return clip;
    }

    SkeletonAsset& Skeleton() { return host->Assets().template Get<SkeletonAsset>("bones"); }
    SkeletalMeshAsset& Figure() { return host->Assets().template Get<SkeletalMeshAsset>("figure"); }

    FastSkinMesh& MakeActor()
    {
        // Unless the workers are held back, Init is finished when Start returns, so the actor
        // finds its skeleton ready.
        Start(Skeleton().Init(false, false));
        return *host.Make(R"({ "components": { "FastSkinMesh": { "SkeletalMeshAsset": "figure" } } })")
                    .template Get<FastSkinMesh>();
    }

    static MeshRenderer& RendererOf(const FastSkinMesh& actor) { return *actor.Object().Get<MeshRenderer>(); }
    static Vec3 HandOf(const FastSkinMesh& actor) { return actor.FindExportBoneTransform("Hand")->LocalPosition(); }

    /// A texel of the frame that the actor's shader is pointed at, in metres.
    static Vec4 ShownTexel(const FastSkinMesh& actor, int offset)
    {
        const MeshRenderer& renderer = RendererOf(actor);
        const auto index = static_cast<size_t>(renderer.Values.GetFloat(PropertyIdOf("_AnimFrameStartIndex"))) + offset;
        const auto pixels = renderer.SharedMaterial()->GetTexture(PropertyIdOf("_AnimTexture"))->Pixels();
        uint64_t halves = 0;
        std::memcpy(&halves, &pixels[index * sizeof halves], sizeof halves);
        // Positions are stored as fractions of the bounds 0 to 16, so 3 m is kept as 3 / 16, which
        // a half float holds exactly.
        return glm::unpackHalf4x16(halves) * 16.0f;
    }

    SomeHost host;
};

using SkinnedActor = OneBoneFigure<TestHost>;
using DrawnActor = OneBoneFigure<TestHostScreen>;

} // namespace

TEST_F(SkinnedActor, StartsAtItsFirstFrameThenLoopsOrHolds)
{
    FastSkinMesh &looping = MakeActor(), &once = MakeActor();
    looping.Handle.PlayAnim("Rise");
    once.Handle.PlayAnim("Rise", {.Loop = false});

    // The first step after PlayAnim shows frame 0 and doesn't advance the clip, however long it
    // is.
    host->Step(5, 5);
    EXPECT_EQ(HandOf(looping).y, 0);

    // 2.35 s are two loops of 1 s and 0.35 s more, which is frame 3; the clip without a loop
    // stands at its last frame, 9 of 10.
    host->Step(2.35f, 2.35f);
    EXPECT_EQ(HandOf(looping).y, 3);
    EXPECT_EQ(ShownTexel(looping, 1).w, 3); // the bone's second row holds its move along y
    EXPECT_FALSE(looping.Handle.IsAnimEnd());
    EXPECT_TRUE(once.Handle.IsAnimEnd());
    EXPECT_FLOAT_EQ(once.Handle.AnimProgress(), 0.9f);

    // Playing the running clip again carries on, to frame 4 at 2.45 s, while Reset begins anew.
    looping.Handle.PlayAnim("Rise");
    once.Handle.PlayAnim("Rise", {.Reset = true});
    host->Step(0.1f, 0.1f);
    EXPECT_EQ(HandOf(looping).y, 4);
    EXPECT_EQ(HandOf(once).y, 0);

    looping.Handle.PlayAnim("Dance");
    EXPECT_TRUE(host.TookError("Dance"));
}

TEST_F(SkinnedActor, AClipPlayedBeforeItsSkeletonIsReadyShowsOnceItIs)
{
    FastSkinMesh& actor =
        *host.Make(R"({ "components": { "FastSkinMesh": { "SkeletalMeshAsset": "figure" } } })").Get<FastSkinMesh>();
    actor.Handle.PlayAnim("Rise");
    host->Step(0.1f, 0.1f);

    Start(Skeleton().Init(false, false));
    // The clip starts when the skeleton is there: had the earlier 0.1 s counted, this would be
    // frame 4.
    host->Step(0.35f, 0.35f);
    ASSERT_TRUE(RendererOf(actor).SharedMaterial()->GetTexture(PropertyIdOf("_AnimTexture")));
    EXPECT_EQ(ShownTexel(actor, 1).w, 3);
}

TEST_F(SkinnedActor, ACrossFadeHoldsTheOutgoingFrame)
{
    FastSkinMesh& actor = MakeActor();
    actor.Handle.PlayAnim("Slide");
    host.Step();
    host->Step(0.45f, 0.45f);

    actor.Handle.PlayAnim("Rise", {.TransitionTime = 0.5f});
    host.Step();
    host->Step(0.25f, 0.25f);
    EXPECT_EQ(HandOf(actor), Vec3(2, 1, 0)); // halfway from (4, 0) to (0, 2)
    EXPECT_EQ(RendererOf(actor).Values.GetFloat(PropertyIdOf("_AnimBlendProgress")), 0.5f);

    host->Step(0.3f, 0.3f);
    EXPECT_EQ(HandOf(actor), Vec3(0, 5, 0));
    EXPECT_EQ(RendererOf(actor).Values.GetFloat(PropertyIdOf("_IsAnimBlend")), 0);
}

TEST_F(SkinnedActor, UnscaledActorsPlayOnWhenTheOthersStand)
{
    FastSkinMesh &scaled = MakeActor(), &unscaled = MakeActor();
    unscaled.SetUseUnscaledTime(true);
    FastSkinMeshStateManager::SetGlobalAnimSpeed(0);
    scaled.Handle.PlayAnim("Slide");
    unscaled.Handle.PlayAnim("Slide");

    host.Step();
    host->Step(0.25f, 0.25f);

    EXPECT_EQ(HandOf(scaled).x, 0);
    EXPECT_EQ(HandOf(unscaled).x, 2);
}

TEST_F(SkinnedActor, AnOldHandleDoesNotReachItsSlotsNextOwner)
{
    FastSkinMesh& first = MakeActor();
    MakeActor();
    const FastSkinMeshStateHandle old = first.Handle;
    first.Object().Destroy();

    FastSkinMesh& next = MakeActor();
    next.Handle.PlayAnim("Slide");
    // The old handle's index now belongs to the next actor, so calls through it must end before
    // they touch the slot, or they would stop the new clip.
    old.StopAnim();
    old.Destroy();

    EXPECT_EQ(next.Handle.Index(), old.Index());
    EXPECT_FALSE(old.IsValid());
    EXPECT_FALSE(next.Handle.IsAnimEnd());
}

TEST_F(SkinnedActor, TheGlobalLevelOfDetailReachesPresentAndLaterActors)
{
    FastSkinMesh& present = MakeActor();
    // 7 is past the two levels there are, so the last one is used, with 2000 vertices.
    FastSkinMeshStateManager::SetAllStateLodIndex(7);

    EXPECT_EQ(RendererOf(present).SharedMesh()->VertexCount(), 2000);
    EXPECT_EQ(RendererOf(MakeActor()).SharedMesh()->VertexCount(), 2000);
}

TEST_F(SkinnedActor, MaterialsAreSharedOrLentOneByOne)
{
    FastSkinMesh &a = MakeActor(), &b = MakeActor();
    host.Step();
    const Material* shared = RendererOf(a).SharedMaterial();
    EXPECT_EQ(RendererOf(b).SharedMaterial(), shared);

    // Without instancing an actor gets a material to itself; that has to carry the figure's values
    // too, such as the upper bound of 16.
    b.SetEnableGpuInstancing(false);
    host.Step();
    const Material* lent = RendererOf(b).SharedMaterial();
    EXPECT_NE(lent, shared);
    EXPECT_EQ(lent->GetVector(PropertyIdOf("_MinMaxPosBounds")).y, 16);

    // The destroyed actor gives its material back, and the next actor in need gets the same one.
    b.Object().Destroy();
    a.SetEnableGpuInstancing(false);
    host.Step();
    EXPECT_EQ(RendererOf(a).SharedMaterial(), lent);
}

TEST_F(SkinnedActor, ASecondInitWaitsForTheFirstAndAFailureReachesBoth)
{
    host->Workers().SetMode(Workers::Mode::HeldBack);
    // Without its data the second clip can't be unpacked, which makes Init fail until the bytes
    // are put back below.
    const auto whole = std::exchange(Skeleton().AnimClipDataList[1].CompressedData, {});

    Start(Skeleton().Init(false, true));
    const Running<> second = Start(Skeleton().Init(false, true));
    host.Step();
    EXPECT_TRUE(second.IsRunning());

    host->Workers().ReleaseHeld();
    host.Step(3);
    EXPECT_EQ(host.Errors().size(), 2u);
    while (host.TookError("The clip's data ends")) { }
    EXPECT_FALSE(Skeleton().IsInit());

    Skeleton().AnimClipDataList[1].CompressedData = whole;
    Start(Skeleton().Init(false, false));
    EXPECT_TRUE(Skeleton().IsInit());
}

TEST_F(SkinnedActor, CoreClipsAreBakedAtOnceAndOthersWhenTheyFirstPlay)
{
    FastSkinMesh& actor = MakeActor();
    actor.SetRenderMode(FastSkinRenderMode::VertexAnimation);
    Start(VertexAnimTextureGroupManager::Init({&Figure()}, false));

    const AnimClipVertexAnimData& far = Figure().BakeMeshInfoList[1].AnimClipVertexAnimDataList[0];
    // The nearer mesh comes first with 3000 vertices x 10 frames = 30,000 texels. The far one adds
    // 20,000, and 256 x 256 = 65,536 hold both.
    EXPECT_EQ(far.VertexAnimDataStartIndex, 30'000);
    EXPECT_EQ(PixelSize(far.VertexAnimTexture->Width(), far.VertexAnimTexture->Height()), PixelSize(256, 256));

    host->Workers().SetMode(Workers::Mode::HeldBack);
    // Speed 0 keeps the clip at the progress set by hand: 0.55 of ten frames is frame 5.
    actor.Handle.PlayAnim("Slide", {.Speed = 0});
    actor.Handle.SetAnimProgress(0.55f);
    actor.Handle.PlayAnim("Rise");
    host.Step(3);
    // Rise isn't baked yet, so Slide's frame stays on show: the vertex at (0, 0, 2) moved by 5
    // along x. Texel 2999 is the last vertex of the nearer mesh.
    EXPECT_EQ(Vec3(ShownTexel(actor, 2999)), Vec3(5, 0, 2));

    host->Workers().ReleaseHeld();
    host.Step(2);
    host->Step(0.35f, 0.35f);
    EXPECT_EQ(Vec3(ShownTexel(actor, 2999)), Vec3(0, 3, 2));
}

TEST_F(SkinnedActor, AClipTooLongForAnyTextureIsRefusedBeforeItIsPlaced)
{
    Start(Skeleton().Init(false, false));
    std::vector<AnimClipData>& clips = Skeleton().AnimClipDataList;
    // One frame too many: 2797 x 3000 vertices = 8,391,000 texels, where 4096 x 2048 has
    // 8,388,608. The second clip is baked on demand with 2048 x 2048 as its limit, which 1399
    // frames exceed in the same way.
    clips[0].FrameCount = 4096 * 2048 / 3000 + 1;
    clips[1].FrameCount = 2048 * 2048 / 3000 + 1;

    Start(VertexAnimTextureGroupManager::Init({&Figure()}, false));
    EXPECT_TRUE(host.TookError("doesn't fit a texture of 4096 x 2048"));
    EXPECT_THROW(VertexAnimTextureGroupManager::DynamicBakingVertexAnim(Figure(), 1), std::length_error);

    for (const AnimClipVertexAnimData& clip : Figure().BakeMeshInfoList[0].AnimClipVertexAnimDataList)
        EXPECT_EQ(clip.State, AnimClipVertexAnimDataState::UnInit);
}

TEST_F(DrawnActor, BothModesDrawThePoseOfTheFrame)
{
    MeshData roof = MeshData::Quad();
    // Lays the upright square flat, 4 m up and centred on (1, 1); the normals it had no longer
    // fit.
    for (Vec3& corner : roof.Positions)
        corner = {corner.x + 1, 4, corner.y + 1};
    roof.Normals.clear();
    roof.Colours.assign(4, {255, 0, 0});
    roof.Bones.resize(4);
    host->Assets().Add("figure", SkinFiles::Pack(SkinFiles::Character{"bones", "skin", {{}}, {roof.Pack()}, {0, 16}}),
        SkinFiles::CharacterExtension);
    FastSkinMesh& actor = MakeActor();
    Start(VertexAnimTextureGroupManager::Init({&Figure()}, false));
    actor.Handle.PlayAnim("Slide", {.Speed = 0});
    actor.Handle.SetAnimProgress(0.55f);

    for (const FastSkinRenderMode mode : ValuesOf<FastSkinRenderMode>()) {
        actor.SetRenderMode(mode);
        // Frame 5 moves the roof from x 1 to 6, so the floor at 1 must lie in the light.
        EXPECT_TRUE(LooksLike(host.ColourAt(6, 1), host.SunlitRed)) << ToString(mode);
        EXPECT_TRUE(LooksLike(host.ColourAt(1, 1), host.SunlitFloor)) << ToString(mode);
    }
}

TEST_F(DrawnActor, WearsItsOwnColourWhereItsModelLeavesThatOpen)
{
    const auto part = static_cast<float>(ColouredPart::Hair);
    MeshData roof = MeshData::Quad();
    for (Vec3& corner : roof.Positions)
        corner = {corner.x + 1, 4, corner.y + 1};
    roof.Normals.clear();
    roof.Colours.assign(4, {0, 0, 255});
    roof.Bones.assign(4, {.First = {0, 1, part, 0}});
    host->Assets().Add("figure", SkinFiles::Pack(SkinFiles::Character{"bones", "skin", {{}}, {roof.Pack()}, {0, 16}}),
        SkinFiles::CharacterExtension);

    const FastSkinMesh& actor = MakeActor();
    host.Step();
    EXPECT_FALSE(LooksLike(host.ColourAt(1, 1), host.SunlitRed));
    // Red stands just in the second colour, so red on screen shows that the hair took that one.
    actor.SetOwnColours({0, 1, 0}, {1, 0, 0}, {0, 1, 0});
    EXPECT_TRUE(LooksLike(host.ColourAt(1, 1), host.SunlitRed));
    RendererOf(actor).Values.SetFloat(PropertyIdOf("_FadeAmount"), 0.999f); // one input more, which still fits
    EXPECT_TRUE(LooksLike(host.ColourAt(1, 1), host.SunlitRed));
}

TEST_F(SkinnedActor, ATimelineChoosesTheFrame)
{
    Start(Skeleton().Init(false, false));
    SceneObject& object = host.Make(R"({ "components": { "TimelinePlayer": {},
        "FastSkinMesh": { "SkeletalMeshAsset": "figure" },
        "FastSkinMeshTrack": { "Timeline": ".", "Actor": ".", "Clips": [
            { "targetAnimName": "Slide" }, { "targetAnimName": "Rise", "Start": 1, "Duration": 2 } ] } } })");

    // A clip is stretched over its Duration: at 1.5 Rise is 0.5 s into its 2 s, a quarter of ten
    // frames, hence frame 2. Slide at 0.55 is at frame 5.
    for (const auto& [time, hand] : {std::pair(0.55f, Vec3(5, 0, 0)), std::pair(1.5f, Vec3(0, 2, 0))}) {
        object.Get<TimelinePlayer>()->PoseAt(time);
        host.Step(10);
        EXPECT_EQ(HandOf(*object.Get<FastSkinMesh>()), hand);
    }

    // While the timeline stands the game has the actor, and at its start the track takes it back
    FastSkinMesh& actor = *object.Get<FastSkinMesh>();
    object.Get<TimelinePlayer>()->SetTime(0);
    actor.Handle.PlayAnim("Rise", {.Loop = true});
    host.Play(0.5f);
    EXPECT_GT(HandOf(actor).y, 0);
    object.Get<TimelinePlayer>()->Play();
    host.Play(0.5f);
    EXPECT_EQ(HandOf(actor).y, 0);
    EXPECT_GT(HandOf(actor).x, 0);
}

TEST_F(SkinnedActor, ShadowsLastOneFrameAndStopAtTheirLimit)
{
    SceneObject& object = host.Make(R"({ "components": { "ActorShadowsManager": { "width": 2 } } })");
    auto& shadows = *object.Get<ActorShadowsManager>();
    shadows.DirectDrawInit();
    const Mesh& mesh = *object.Get<MeshRenderer>()->SharedMesh();

    for (int x = 1; x <= 1400; ++x)
        shadows.Show({x, 0, 0});
    shadows.Tick();
    // A shadow is 2 wide, so the one at x 1 begins at 0, and an end at 1359 means that the last
    // one kept is at 1358 of the 1400 asked for.
    EXPECT_EQ(mesh.LocalBounds(), (Bounds{{0, 0.1f, -0.5f}, {1359, 0.1f, 0.5f}}));

    // Nothing was shown since the last Tick, so the mesh is emptied.
    shadows.Tick();
    EXPECT_EQ(mesh.VertexCount(), 0);
}
