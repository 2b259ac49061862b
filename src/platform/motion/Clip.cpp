/*
 * Reads keyed tracks from content and poses an object tree by them. `ClipTrack::Read` builds the
 * keys through `ReadKey` and refuses a track that is empty or out of order, and posing relies on
 * that. A clip hands its time to each track, which finds its object by path, blends two
 * neighbouring keys and lets `Apply` write the one property. Nothing is kept between calls, so
 * times may come in any order.
 */
#include "platform/motion/Clip.h"

#include "platform/content/ReadContent.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/pictures/Picture.h"

#include <algorithm>

namespace Platform {

namespace {

// Spreads a single number or truth value over all four components, so 0.8 scales the axes alike. A
// list fills only as many as it has: `[1, 2]` gives (1, 2, 0, 0).
Vec4 ReadNumbers(const ContentValue& value)
{
    if (value.IsBool())
        return Vec4(value.AsBool());
    if (!value.IsList())
        return Vec4(static_cast<float>(value.AsNumber()));
    if (value.ItemCount() > 4)
        value.Refuse("has more than four numbers");

    Vec4 numbers(0);
    for (size_t i = 0; i < value.ItemCount(); ++i)
        numbers[static_cast<int>(i)] = static_cast<float>(value[i].AsNumber());
    return numbers;
}

ClipKey ReadKey(const ContentValue& value, ClipProperty property)
{
    if (value.ItemCount() != 2 && value.ItemCount() != 3)
        value.Refuse("a key is [seconds, value] or [seconds, value, ease]");

    ClipKey key;
    ReadContent(value[0], key.Time);
    if (property == ClipProperty::Sprite) {
        ReadContent(value[1], key.Image);
    } else if (property == ClipProperty::Colour) {
        Colour colour;
        ReadContent(value[1], colour);
        key.Value = {colour.R, colour.G, colour.B, colour.A};
    } else {
        key.Value = ReadNumbers(value[1]);
    }
    if (value.ItemCount() == 3)
        ReadContent(value[2], key.Easing);
    return key;
}

template <class Part, class Change> void IfItHas(SceneObject& object, Change change)
{
    if (Part* part = object.Get<Part>())
        change(*part);
}

void SetAlpha(SceneObject& object, float alpha)
{
    if (UiGroup* group = object.Get<UiGroup>())
        group->Alpha = alpha;
    else if (UiGraphic* graphic = object.Get<UiGraphic>())
        graphic->SetAlpha(alpha);
}

/// `reached` is the last key that isn't in the future; what goes in steps takes its value.
void Apply(SceneObject& object, ClipProperty property, Vec4 value, const ClipKey& reached)
{
    switch (property) {
    case ClipProperty::Position:
        return object.SetLocalPosition(Vec3(value));
    case ClipProperty::Rotation:
        return object.SetLocalEuler(Vec3(value));
    case ClipProperty::Scale:
        return object.SetLocalScale(Vec3(value));
    case ClipProperty::RectPosition:
        return IfItHas<UiRect>(object, [&](UiRect& rect) { rect.SetPosition(Vec2(value)); });
    case ClipProperty::RectSize:
        return IfItHas<UiRect>(object, [&](UiRect& rect) { rect.SetSize(Vec2(value)); });
    case ClipProperty::Alpha:
        // A back ease can carry a fade from 0 to 1 past 1, so the blend is brought back into range
        // here.
        return SetAlpha(object, Clamp01(value.x));
    case ClipProperty::Colour:
        return IfItHas<UiGraphic>(object, [&](UiGraphic& it) { it.SetColour({value.r, value.g, value.b, value.a}); });
    case ClipProperty::Fill:
        return IfItHas<Picture>(object, [&](Picture& picture) { picture.SetFillAmount(value.x); });
    case ClipProperty::Sprite:
        return IfItHas<Picture>(object, [&](Picture& picture) { picture.SetSprite(reached.Image.Get()); });
    case ClipProperty::Active:
        // Goes by the reached key, since halfway from 0 to 1 the blend is 0.5 and would already
        // count as active.
        return object.SetActive(reached.Value.x != 0);
    }
}

} // namespace

void ClipTrack::Read(const ContentValue& value)
{
    FieldReader reader(value);
    reader("Path", Path);
    for (const ClipProperty property : ValuesOf<ClipProperty>()) {
        const ContentValue keys = reader.Take(*NamesOf(property).NameOf(static_cast<long long>(property)));
        if (!keys.IsGiven())
            continue;
        if (!Keys.empty())
            keys.Refuse("a track moves one property");
        Property = property;
        for (size_t i = 0; i < keys.ItemCount(); ++i)
            Keys.push_back(ReadKey(keys[i], property));
    }
    reader.RefuseUnknown();
    // Equal times pass, and make a jump. `Length` and `Pose` dereference a key without checking,
    // so an empty track must not get through.
    if (Keys.empty() || !std::ranges::is_sorted(Keys, {}, &ClipKey::Time))
        value.Refuse("a track needs a property with keys in order of time");
}

void ClipTrack::Pose(SceneObject& root, float seconds) const
{
    SceneObject* object = Path.empty() ? &root : root.Child(Path);
    if (!object)
        return;

    // Finds the first key later than `seconds`: with keys at 0 and 0.3, time 0.15 gives the second
    // and time 0.3 gives the end. Of several keys at the same time the last counts as reached.
    const auto next = std::ranges::upper_bound(Keys, seconds, {}, &ClipKey::Time);
    const ClipKey& reached = next == Keys.begin() ? *next : *std::prev(next);
    Vec4 value = reached.Value;
    // The divisor can't be zero, as `next` is later than `seconds` and `reached` is not. From 0.8
    // at 0 to 1 at 0.3, time 0.15 is progress 0.5, which a linear ease turns into 0.9.
    if (next != Keys.begin() && next != Keys.end())
        value += (next->Value - value) * Eased(next->Easing, (seconds - reached.Time) / (next->Time - reached.Time));
    Apply(*object, Property, value, reached);
}

float Clip::Length() const
{
    float length = 0;
    for (const ClipTrack& track : Tracks)
        length = std::max(length, track.Length());
    return length;
}

void Clip::Pose(SceneObject& root, float seconds) const
{
    for (const ClipTrack& track : Tracks)
        track.Pose(root, seconds);
}

} // namespace Platform
