#pragma once

#include "platform/core/Text.h"

#include <memory>
#include <string>

namespace Platform {

class Texture;

/// The pixels of some sprites, multiplied by their alpha. They are decoded when they are first drawn, so never
/// headless, and go with the last of their sprites.
class SpriteSheet {
public:
    /// The sheet in that built-in resource.
    static std::shared_ptr<SpriteSheet> At(const std::string& path);

    /// The form in which the content build stores one: four bytes a texel, top row first.
    static std::string Pack(int width, int height, ByteView texels);

    explicit SpriteSheet(std::string path);
    ~SpriteSheet();

    Texture& Pixels(); // throws when the resource is missing; a damaged one throws when it is drawn

private:
    std::string _path;
    std::unique_ptr<Texture> _texture;
};

} // namespace Platform
