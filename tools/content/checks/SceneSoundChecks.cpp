/*
 * Goes through the scenes that the build lists under "scenes/" and holds each sound in them
 * against the audio config and the ground bounds of its scene. A breach goes to
 * ContentBuild::Refuse under the sound's path and doesn't stop the checks after it, so one sound
 * can be refused for several reasons in one run.
 */
#include "content/checks/SceneSoundChecks.h"

#include "content/ContentBuild.h"
#include "framework/audio/AudioConfig.h"
#include "platform/graphics/GroundBounds.h"
#include "platform/scene/SceneObject.h"
#include "sim/sounds/AudioPlayInScene.h"

namespace Content {
namespace {

using namespace AppLogic;

void Check(ContentBuild& build, const AudioPlayInScene& sound, const GroundBounds* boundary)
{
    const auto require = [&](bool holds, std::string_view why) {
        if (!holds)
            build.Refuse("scenes/" + sound.Object().Path(), why);
    };
    require(AudioConfig::Instance().AudioPrefabs.Find(sound.ClipType), "AudioConfig has no clip for it");
    require(!sound.IsBGM || sound.LayerId < AudioBgmLayerId::Sim, "its layer must be below 99, the map's own music");
    require(!sound.Triggers.empty(), "needs a circle");
    for (const AudioPlayTrigger& circle : sound.Triggers) {
        require(circle.Radius > 0, "a radius must be above 0");
        // A scene without bounds can't be judged, and passes. Otherwise the point of the bounds
        // closest to the centre decides: if even that lies outside the circle, so does the rest.
        require(!boundary || circle.Contains(boundary->ClosestTo(circle.TriggerCenter->Position()).Point),
            "the camera never reaches its circle");
    }
}

} // namespace

void CheckSceneSounds(ContentBuild& build)
{
    for (const std::string& address : build.TreeAddresses("scenes/"))
        if (const SceneObject* scene = build.Tree(address))
            for (const AudioPlayInScene* sound : scene->AllBelow<AudioPlayInScene>())
                Check(build, *sound, scene->FirstBelow<GroundBounds>());
}

} // namespace Content
