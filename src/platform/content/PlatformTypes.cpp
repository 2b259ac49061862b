/*
 * Registers the classes and file loaders that the platform itself brings, so that content can name
 * them. Assets::Decode picks a loader by file extension.
 */
#include "platform/content/Types.h"

#include "platform/graphics/GraphicsTypes.h"
#include "platform/motion/StateAnimator.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/scene/BoxShape.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"
#include "platform/ui/ToolkitTypes.h"
#include "platform/walking/Splines.h"
#include "platform/walking/WalkMesh.h"

namespace Platform {

void RegisterPlatformTypes(Types& types)
{
    types.Add<BoxShape, SoundListener, SoundSource, Splines, WalkSurface>();
    types.Add<Clip, StateAnimator, TimelinePlayer>();
    // One loader serves both sound kinds; the extension alone decides between Rate and HalfRate.
    types.AddFileKind(std::string(SoundClip::FileKind), &SoundClip::Load<SoundClip::Rate>);
    types.AddFileKind(std::string(SoundClip::HalfRateFileKind), &SoundClip::Load<SoundClip::HalfRate>);
    types.AddFileKind(std::string(WalkMesh::FileKind), &WalkMesh::Load);
    RegisterGraphicsTypes(types);
    RegisterToolkitTypes(types);
}

} // namespace Platform
