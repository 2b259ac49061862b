/*
 * Turns content values into C++ values. The ReadGiven overloads each handle one type, FieldReader
 * notes which members of a record were used, and Reading handles enums, number keys and objects
 * whose class is given by "Kind". Content of the wrong form ends in Refuse and so in a
 * ContentError. Named colours and classes are looked up in the current host, which must exist by
 * then.
 */
#include "platform/content/ReadContent.h"

#include "platform/content/Assets.h"
#include "platform/content/Types.h"
#include "platform/host/Host.h"

#include <fmt/core.h>

#include <algorithm>
#include <charconv>

namespace Platform {
namespace {

template <class Number, class... Base> std::optional<Number> Parse(std::string_view text, Base... base)
{
    Number number{};
    // The number must fill the whole text: "12" is read, while "12x", " 12" and an empty text give
    // none.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number, base...);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

float FloatOf(const ContentValue& value)
{
    return static_cast<float>(value.AsNumber());
}

template <class Vector> void ReadVector(const ContentValue& value, Vector& target)
{
    // One number stands for all components: 2 read into a Vec3 gives 2, 2, 2. A list must have
    // exactly the right length.
    if (value.IsNumber()) {
        target = Vector(FloatOf(value));
        return;
    }
    if (value.ItemCount() != Vector::length())
        value.Refuse(fmt::format("needs {} numbers", Vector::length()));
    for (int i = 0; i < Vector::length(); ++i)
        target[i] = FloatOf(value[static_cast<size_t>(i)]);
}

std::optional<Colour> ParseHexColour(std::string_view digits)
{
    const auto number = Parse<uint32_t>(digits, 16);
    if (!number || (digits.size() != 6 && digits.size() != 8))
        return std::nullopt;
    // Six digits get a full alpha: "FF8000" becomes FF8000FF, which gives red 1, green about 0.5,
    // blue 0 and alpha 1.
    const uint32_t bits = digits.size() == 6 ? *number << 8 | 0xFF : *number;
    const auto channel = [&](int shift) { return static_cast<float>(bits >> shift & 0xFF) / 255; };
    return Colour{channel(24), channel(16), channel(8), channel(0)};
}

} // namespace

void ReadGiven(const ContentValue& value, bool& target)
{
    target = value.AsBool();
}

void ReadGiven(const ContentValue& value, float& target)
{
    target = FloatOf(value);
}

void ReadGiven(const ContentValue& value, double& target)
{
    target = value.AsNumber();
}

void ReadGiven(const ContentValue& value, std::string& target)
{
    target = value.AsText();
}

void ReadGiven(const ContentValue& value, Vec2& target)
{
    ReadVector(value, target);
}

void ReadGiven(const ContentValue& value, Vec3& target)
{
    ReadVector(value, target);
}

void ReadGiven(const ContentValue& value, Vec4& target)
{
    ReadVector(value, target);
}

void ReadGiven(const ContentValue& value, Quat& target)
{
    // A rotation is written as three angles and not as the four numbers of the quaternion.
    Vec3 degrees;
    ReadVector(value, degrees);
    target = FromEuler(degrees);
}

void ReadGiven(const ContentValue& value, Colour& target)
{
    if (value.IsList()) {
        // The fourth number is alpha, 1 when left out. Fewer than three are refused by the index
        // check.
        target = {
            FloatOf(value[0]), FloatOf(value[1]), FloatOf(value[2]), value.ItemCount() > 3 ? FloatOf(value[3]) : 1};
        return;
    }
    // The text is a hex or palette colour, with an optional alpha after a blank. "#FF8000 0.5"
    // splits into "#FF8000" and 0.5.
    const std::string_view text = value.AsText();
    const size_t blank = text.find(' ');
    const std::string_view name = text.substr(0, blank);
    const auto colour =
        name.starts_with('#') ? ParseHexColour(name.substr(1)) : Host::Current().Assets().NamedColour(name);
    const auto alpha = blank == std::string_view::npos ? 1.0f : Parse<float>(text.substr(blank + 1));
    if (!colour || !alpha)
        value.Refuse(fmt::format("\"{}\" is no colour", text));
    target = *colour;
    // Multiplied, not replaced, so a colour that is already half clear ends at 0.25 with "0.5"
    // behind it.
    target.A *= *alpha;
}

void ReadGiven(const ContentValue& value, Rect& target)
{
    Vec4 edges;
    ReadVector(value, edges);
    target = {{edges.x, edges.y}, {edges.z, edges.w}};
}

void ReadGiven(const ContentValue& value, Curve& target)
{
    std::vector<Curve::Key>& keys = target.Keys;
    keys.clear();
    for (size_t i = 0; i < value.ItemCount(); ++i) {
        const ContentValue item = value[i];
        Curve::Key key{FloatOf(item[0]), FloatOf(item[1])};
        if (i > 0) {
            // Times must rise strictly, or the slope below would divide by zero.
            if (key.Time <= keys.back().Time)
                item.Refuse("must come later than the key before it");
            key.SlopeIn = (key.Value - keys.back().Value) / (key.Time - keys.back().Time);
            // A key of two numbers gets straight lines on both sides. With [0, 0], [2, 4], [3, 4]
            // the first line gives slope 2 to the end of key one and the start of key two; the
            // second gives 0 to the other side of key two.
            if (value[i - 1].ItemCount() == 2)
                keys.back().SlopeOut = key.SlopeIn;
        }
        // A key of four numbers brings its own slopes, which replace the computed one. With three,
        // item[3] is refused.
        if (item.ItemCount() != 2)
            key = {key.Time, key.Value, FloatOf(item[2]), FloatOf(item[3])};
        keys.push_back(key);
    }
}

ContentValue FieldReader::Take(std::string_view name)
{
    const ContentValue member = _record.Member(name);
    // A missing field isn't noted; the caller gets the gap and decides what that means.
    if (member.IsGiven())
        _taken.push_back(name);
    return member;
}

void FieldReader::RefuseUnknown() const
{
    // Catches misspelled fields, so it must run after the last Take. A record that isn't given has
    // nothing to refuse.
    for (size_t i = 0, count = _record.IsGiven() ? _record.MemberCount() : 0; i < count; ++i)
        if (std::ranges::find(_taken, _record.KeyAt(i)) == _taken.end())
            _record[i].Refuse("there is no such field");
}

long long Reading::ReadEnum(const ContentValue& value, std::string_view text, const EnumNames& names)
{
    const auto number = names.ValueOf(text);
    if (!number)
        value.Refuse(fmt::format("\"{}\" is none of its values", text));
    return *number;
}

// JSON keys are always text, so a numeric key arrives as "12" and is parsed here.
long long Reading::ReadWholeKey(const ContentValue& entry, const std::string& key)
{
    const auto number = Parse<long long>(key);
    if (!number)
        entry.Refuse("its key must be a whole number");
    return *number;
}

const DescribedType& Reading::KindOf(const ContentValue& record)
{
    // Without a "Kind" this is a gap, and AsText refuses it under that name.
    const ContentValue kind = record.Member("Kind");
    const DescribedType* type = Host::Current().Types().Find(kind.AsText());
    if (!type)
        kind.Refuse(fmt::format("there is no class \"{}\"", kind.AsText()));
    return *type;
}

std::unique_ptr<Referable> Reading::ReadKind(const ContentValue& value, bool (*isWanted)(const Referable&))
{
    if (value.IsNull())
        return nullptr;
    const DescribedType& type = KindOf(value);
    std::unique_ptr<Referable> made = type.Make();
    FieldReader reader(value);
    const ContentValue kind = reader.Take("Kind");
    // Tested before the fields are read, so that a wrong class is reported as such and not as an
    // unknown field.
    if (!isWanted(*made))
        kind.Refuse(fmt::format("a {} isn't allowed here", type.Name));
    type.Read(*made, reader);
    reader.RefuseUnknown();
    return made;
}

} // namespace Platform
