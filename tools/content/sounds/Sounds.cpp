#include "content/sounds/Sounds.h"

#include "content/ContentBuild.h"
#include "content/sounds/Score.h"
#include "platform/content/ReadContent.h"
#include "platform/sound/SoundClip.h"

#include <algorithm>
#include <cmath>

using Platform::SoundClip;

namespace Content {

namespace {

std::string Record(const Score& score)
{
    std::string bytes;
    for (const float sample : Render(score)) {
        const long whole = std::lround(std::clamp(sample, -1.0f, 1.0f) * INT16_MAX);
        bytes += static_cast<char>(whole & 0xff);
        bytes += static_cast<char>(whole >> 8);
    }
    return bytes;
}

} // namespace

void BuildSounds(ContentBuild& build)
{
    for (const SourceFile& file : build.Files("sounds", ".json")) {
        build.Try(file.Name, [&] {
            Score score;
            Platform::ReadContent(Platform::ContentText(file.Name, file.Read()).Root(), score);
            std::string samples = build.Cached(file.Name, "score-1 " + file.Read(), [&] { return Record(score); });
            build.Pack(file.Address, std::string(score.HalfRate ? SoundClip::HalfRateFileKind : SoundClip::FileKind),
                std::move(samples));
        });
    }
}

} // namespace Content
