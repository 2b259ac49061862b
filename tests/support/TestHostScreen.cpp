#include "support/TestHostScreen.h"

#include "platform/content/Assets.h"
#include "platform/graphics/Camera.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/Mesh.h"

#include <fmt/format.h>

using namespace Platform;

TestHostScreen::TestHostScreen() : TestHost({.Kind = HostKind::Offscreen, .ScreenWidth = 200, .ScreenHeight = 200})
{
    MeshData square = MeshData::Quad();
    Host::Current().Assets().Add("square", square.Pack(), "mesh");
    square.Colours.assign(4, {255, 0, 0});
    Host::Current().Assets().Add("red", square.Pack(), "mesh");

    Make(R"({ "at": [0, 30, 0], "turn": [90, 0, 0], "components": { "Camera": { "OrthographicSize": 10 } } })");
    Make(R"({ "turn": [90, 0, 0], "scale": 20, "components": { "MeshRenderer": { "Mesh": "square" } } })");
}

Vec3 TestHostScreen::ColourAt(float x, float z)
{
    Step();
    const std::vector<uint8_t> picture = Graphics::Current().TakePicture();
    const PixelSize pixel(Camera::Main()->WorldToScreen({x, 0, z}));
    const PixelSize size = Graphics::Current().ScreenSize();
    const size_t red = 3 * ((size.y - 1 - pixel.y) * size.x + pixel.x);
    return {picture.at(red), picture.at(red + 1), picture.at(red + 2)};
}

std::string TestHostScreen::RedRoof(const std::string& name, Vec3 at)
{
    return fmt::format(R"({{ "name": "{}", "at": [{}, {}, {}], "turn": [90, 0, 0], "scale": 2,
        "components": {{ "MeshRenderer": {{ "Mesh": "red" }} }} }})",
        name, at.x, at.y, at.z);
}

bool LooksLike(const Vec3& seen, const Vec3& expected)
{
    return glm::distance(seen, expected) < 4;
}
