#pragma once

#include "platform/content/Asset.h"
#include "platform/core/Fields.h"
#include "platform/core/Math.h"
#include "platform/motion/Motion.h"

#include <optional>
#include <string>
#include <vector>

namespace Platform {

class ContentValue;
class SceneObject;
class Sprite;

/// Alpha is that of the object's group, else of its picture or label. Sprite and Active go in steps.
NAMED_ENUM(ClipProperty, int, Position, Rotation, Scale, RectPosition, RectSize, Alpha, Colour, Fill, Sprite, Active);

/// In content: `[seconds, value]` or `[seconds, value, ease]`; the ease shapes the way to this key, and is straight
/// when left out. A value is a number (for all axes), a list of numbers, a truth value, a colour or a sprite's address.
struct ClipKey {
    float Time = 0;
    Vec4 Value{0};
    AssetLink<Sprite> Image;
    Ease Easing = Ease::Linear;
};

/// One property of one object over time: `{ "Path": "Panel", "Scale": [[0, 0.8], [0.3, 1, "OutBack"]] }`.
struct ClipTrack {
    std::string Path; // from the posed object down; empty: that object. A track without its object does nothing.
    ClipProperty Property = ClipProperty::Position;
    std::vector<ClipKey> Keys; // in order of time, at least one

    float Length() const { return Keys.back().Time; }
    void Pose(SceneObject& root, float seconds) const;
    void Read(const ContentValue& value);
};

/// An authored animation of an object and its children.
class Clip final : public Asset {
public:
    std::vector<ClipTrack> Tracks;

    float Length() const;
    void Pose(SceneObject& root, float seconds) const; // before the first key and after the last, that key holds

    template <class F> void Fields(F& f) { FIELDS(f, Tracks); }
};

} // namespace Platform
