/*
 * Gives checked access to parsed JSON. A ContentValue is a pointer into the document plus its
 * source; each As method tests the form first and otherwise ends in Refuse, which throws with the
 * place of the value. A missing member is a value too: it has no JSON, but keeps its name and the
 * record around it, so that a later complaint can still say where it belongs.
 */
#include "platform/content/ContentValue.h"

#include "platform/content/Assets.h"
#include "platform/content/Json.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"

#include <fmt/core.h>

namespace Platform {
namespace {

/// Values don't carry their way from the root, since only a message needs it: it is looked for then.
std::optional<std::string> PathTo(const void* wanted, const Json& from)
{
    // Compared by address, so that two equal values in one text aren't mixed up.
    if (&from == wanted)
        return "";
    if (!from.is_structured())
        return std::nullopt;
    // Goes depth first. In {"Nodes": [{"Speed": 3}]} the path to the 3 is put together from the
    // inside out as ".Nodes[0].Speed".
    for (const auto& [key, value] : from.items())
        if (const auto rest = PathTo(wanted, value))
            return (from.is_array() ? "[" + key + "]" : "." + key) + *rest;
    return std::nullopt;
}

// An ordered_json object is a vector of pairs, so the index is the authored position and is
// reached in one step. The caller checks the range.
const Json::object_t::value_type& MemberAt(const void* record, size_t index)
{
    return *(JsonAt(record).get_ref<const Json::object_t&>().begin() + static_cast<ptrdiff_t>(index));
}

} // namespace

std::shared_ptr<const Json> ParseJson(std::string_view file, std::string_view text)
{
    try {
        // The parser's own exceptions lack the file's name, so they are turned into a ContentError
        // that begins with it.
        return std::make_shared<const Json>(Json::parse(text, nullptr, true, /*ignore_comments=*/true));
    } catch (const Json::exception& error) {
        throw ContentError(fmt::format("{}: {}", file, error.what()));
    }
}

// The source views _file and points into _json, so both must be declared before it. A copy's
// source would still point at the first object, hence no copying.
ContentText::ContentText(std::string file, std::string_view text)
    : _file(std::move(file)), _json(ParseJson(_file, text)), _source{.File = _file, .Root = _json.get()}
{
}

// Null is not the same as missing: a gap answers false here and to the other Is methods.
bool ContentValue::IsNull() const
{
    return _json && JsonAt(_json).is_null();
}

bool ContentValue::IsBool() const
{
    return _json && JsonAt(_json).is_boolean();
}

bool ContentValue::IsNumber() const
{
    return _json && JsonAt(_json).is_number();
}

bool ContentValue::IsText() const
{
    return _json && JsonAt(_json).is_string();
}

bool ContentValue::IsList() const
{
    return _json && JsonAt(_json).is_array();
}

bool ContentValue::IsRecord() const
{
    return _json && JsonAt(_json).is_object();
}

bool ContentValue::AsBool() const
{
    if (!IsBool())
        Refuse("must be true or false");
    return JsonAt(_json).get<bool>();
}

long long ContentValue::AsWhole(long long lowest, long long highest) const
{
    // A number written as 3.0 is refused too, since JSON parsing makes it a floating one.
    if (!_json || !JsonAt(_json).is_number_integer())
        Refuse("must be a whole number");
    const auto value = JsonAt(_json).get<long long>();
    // Numbers above the range of long long are stored unsigned and turn negative here:
    // 18446744073709551615 becomes -1, which would otherwise pass for a value between -1 and 10.
    const bool hasWrapped = JsonAt(_json).is_number_unsigned() && value < 0;
    if (hasWrapped || value < lowest || value > highest)
        Refuse(fmt::format("must lie between {} and {}", lowest, highest));
    return value;
}

double ContentValue::AsNumber() const
{
    if (!IsNumber())
        Refuse("must be a number");
    return JsonAt(_json).get<double>();
}

// The reference leads into the document and lives no longer than that.
const std::string& ContentValue::AsText() const
{
    if (!IsText())
        Refuse("must be a text");
    return JsonAt(_json).get_ref<const std::string&>();
}

size_t ContentValue::ItemCount() const
{
    if (!IsList())
        Refuse("must be a list");
    return JsonAt(_json).size();
}

size_t ContentValue::MemberCount() const
{
    if (!IsRecord())
        Refuse("must be a record");
    return JsonAt(_json).size();
}

ContentValue ContentValue::operator[](size_t index) const
{
    // Index 2 in a list of two is refused with "needs at least 3 items". A value that is neither
    // list nor record is refused by ItemCount.
    if (index >= (IsRecord() ? MemberCount() : ItemCount()))
        Refuse(fmt::format("needs at least {} items", index + 1));
    ContentValue item = *this;
    item._holder = _json;
    item._json = IsRecord() ? &MemberAt(_json, index).second : &JsonAt(_json)[index];
    // The key is viewed inside the document. List items have no name, so the one copied from the
    // list is cleared.
    item._name = IsRecord() ? std::string_view(MemberAt(_json, index).first) : std::string_view();
    return item;
}

const std::string& ContentValue::KeyAt(size_t index) const
{
    if (index >= MemberCount())
        Refuse(fmt::format("needs at least {} members", index + 1));
    return MemberAt(_json, index).first;
}

ContentValue ContentValue::Member(std::string_view name) const
{
    ContentValue member = *this;
    // Below a gap there is no record to name, so the nearest one that exists is passed on.
    member._holder = _json ? _json : _holder;
    member._json = nullptr;
    member._name = name;
    // A gap has no members and gives another gap, but a given value that is no record is refused.
    // A member that holds null is found and counts as given.
    for (size_t i = 0, count = _json ? MemberCount() : 0; i < count && !member._json; ++i)
        if (const auto& [key, value] = MemberAt(_json, i); key == name)
            member._json = &value;
    return member;
}

std::string ContentValue::Where() const
{
    std::string field(_source->Component);
    // A gap can't be found in the document, so the path leads to its holder and the name is added
    // after it. If "Max" is missing in the record "Speed" of the component "Mover", this gives
    // "Mover.Speed.Max".
    if (_source->Root)
        field += PathTo(_json ? _json : _holder, JsonAt(_source->Root)).value_or("");
    if (!_json && !_name.empty())
        field += "." + std::string(_name);
    // Without a component the path starts with its own dot.
    if (field.starts_with('.'))
        field.erase(0, 1);

    std::string where(_source->File);
    if (_source->Object)
        where += ", object " + _source->Object->Path();
    return field.empty() ? where : where + ", field " + field;
}

void ContentValue::Refuse(std::string_view why) const
{
    throw ContentError(fmt::format("{}: {}", Where(), why));
}

void ContentValue::Mention(const std::string& address, AssetTest test) const
{
    // Content may be read without a host. The test for a listener comes first because Where
    // searches the whole document.
    Host* host = Host::CurrentOrNone();
    if (host && host->Assets().OnMention && !address.empty())
        host->Assets().OnMention({address, test, Where(), std::string(_source->File)});
}

ContentValue ContentValue::Within(const SceneObject* scope) const
{
    ContentValue value = *this;
    value._scope = scope;
    return value;
}

// Keeps the address of the source, which must outlive this value and those taken from it. The
// scope stays as it was.
ContentValue ContentValue::From(const ContentSource& source) const
{
    ContentValue value = *this;
    value._source = &source;
    return value;
}

} // namespace Platform
