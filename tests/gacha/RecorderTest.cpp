/*
 * Films the falling box into a texture and judges the picture by how many pixels it covers: none
 * at first, many when it has landed, more once it is open. It needs the offscreen host, since the
 * pixels are read back through OpenGL.
 */
#include "gacha/Gacha.h"

#include "gacha/scene/RTRecordingManager.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/gl/Gl.h"

namespace {

/// The pixels of the film that the box covers.
int CoveredPixels(RenderTexture& film)
{
    // The film shows the last drawn frame, so a new one is drawn before reading.
    Graphics::Current().DrawFrame();
    GlName framebuffer(GlName::Kind::Framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer.Get());
    film.Colours().DrawInto();
    std::vector<std::array<uint8_t, 4>> pixels(static_cast<size_t>(film.Size().x * film.Size().y));
    glReadPixels(0, 0, film.Size().x, film.Size().y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    return static_cast<int>(std::ranges::count_if(pixels, [](const auto& pixel) { return pixel[3] > 0; }));
}

} // namespace

TEST(Recorder, FilmsTheBoxAsItFallsAndOpens)
{
    TestGame game({.Host = {.Kind = HostKind::Offscreen}});
    RTRecordingManager& recorder = *game.App().RTRecordingManager;
    auto& box = *recorder.TryGetGroup<RTRecordingGroupGachaBox>(RTRecordingGroupID::GachaBox);

    recorder.StartRecording(RTRecordingGroupID::GachaBox, 100, 100);
    recorder.StartRecording(RTRecordingGroupID::GachaBox, 8, 8); // is under way already
    const Running<> fall = Start(box.PlayFall());
    EXPECT_EQ(CoveredPixels(*recorder.CurrentRT()), 0);

    // A film of 8 by 8 has just 64 pixels, so the 1500 below also prove that the first size was
    // kept.
    ASSERT_TRUE(game.PlayUntil([&] { return !fall.IsRunning(); }));
    const int closed = CoveredPixels(*recorder.CurrentRT());
    EXPECT_GT(closed, 1500);
    box.SetBoxOpen(true);
    EXPECT_GT(CoveredPixels(*recorder.CurrentRT()), closed + 500);
    EXPECT_TRUE(SeesAirport());

    recorder.EndRecording();
    EXPECT_FALSE(recorder.IsRecording() || box.Object().IsActive());
}
