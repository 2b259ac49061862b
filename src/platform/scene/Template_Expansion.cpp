/*
 * Turns the authored JSON of a template into one plain tree, on first need, and keeps the result
 * for later builds. Each node starts from the expansion of the template it names, then takes the
 * changes to objects inside it, then its own keys, so the outer text wins over the nested one.
 * Nested templates go through their own `Expanded`, so each is worked out once and shared by those
 * that name it.
 */
#include "platform/scene/Template.h"

#include "platform/content/Assets.h"
#include "platform/content/ContentValue.h"
#include "platform/content/Json.h"
#include "platform/host/Host.h"

#include <fmt/core.h>

#include <cctype>

namespace Platform {

/// Writes out a tree's nested templates, changes and rows of places, so that only plain objects are left.
class TreeExpander {
public:
    explicit TreeExpander(const Template& tree) : _source{.File = tree.Address(), .Root = tree._authored.get()} { }

    Json Expand(const Json& node) const
    {
        ValueOf(node).MemberCount();
        Json object = Json::object();
        object.get_ref<Json::object_t&>().reserve(UsualKeys); // to grow, it would copy all that lies below it
        if (node.contains("template"))
            object.update(Nested(node["template"]));
        if (node.contains("change"))
            ApplyChanges(object, node["change"]);
        // The first two keys are used up above; "repeat" and "step" are dealt with by
        // `AppendCopies` for the list that holds this node.
        for (const auto& [key, value] : node.items())
            if (key != "template" && key != "change" && key != "repeat" && key != "step")
                Set(object, key, value);
        return object;
    }

private:
    // Only a reservation: a node with more keys still works, at the price of the copy.
    static constexpr size_t UsualKeys = 8;

    ContentValue ValueOf(const Json& json) const { return {&json, _source}; }

    const Json& Nested(const Json& address) const
    {
        const ContentValue value = ValueOf(address);
        const Template* nested = Host::Current().Assets().Find<Template>(value.AsText());
        if (!nested)
            value.Refuse(fmt::format("there is no template \"{}\"", value.AsText()));
        // If A holds B and B holds A, expanding A leads to B, which asks for A while its flag is
        // still set. Without this the two would call each other without end.
        if (nested->_isExpanding)
            value.Refuse("a template can't hold itself");
        value.Mention(value.AsText());
        return JsonAt(nested->Expanded());
    }

    /// One key of an object or of a change: components merge, children are appended, all else is replaced.
    void Set(Json& object, const std::string& key, const Json& value) const
    {
        if (key == "children") {
            for (size_t i = 0; i < ValueOf(value).ItemCount(); ++i)
                AppendCopies(object["children"], value[i]);
        } else if (key == "components") {
            for (size_t i = 0; i < ValueOf(value).MemberCount(); ++i)
                SetComponent(object, ValueOf(value).KeyAt(i), value[ValueOf(value).KeyAt(i)]);
        } else if (std::isupper(static_cast<unsigned char>(key[0]))) {
            // A key with a capital is a short form: "Label" beside "name" means the same as
            // "Label" within "components".
            SetComponent(object, key, value);
        } else {
            object[key] = value;
        }
    }

    static void SetComponent(Json& object, const std::string& name, const Json& fields)
    {
        // `emplace` leaves existing components as they are and makes the object only where there
        // is none. A null in place of the fields removes a component that a nested template
        // brought.
        Json& components = object.emplace("components", Json::object()).first.value();
        if (fields.is_null())
            components.erase(name);
        else
            Merge(components[name], fields);
    }

    // Goes down through objects only: {"a": 1, "b": 2} with {"b": 3} gives {"a": 1, "b": 3}, while
    // a list is replaced as a whole. A null below the component's name is stored like any other
    // value.
    static void Merge(Json& into, const Json& from)
    {
        if (!into.is_object() || !from.is_object()) {
            into = from;
            return;
        }
        for (const auto& [key, value] : from.items())
            Merge(into[key], value);
    }

    void AppendCopies(Json& children, const Json& node) const
    {
        Json object = Expand(node);
        const ContentValue value = ValueOf(node);
        const ContentValue at = value.Member("at"), repeat = value.Member("repeat"), step = value.Member("step");
        // [1, 2, 3] is one place; [[1, 2, 3], [4, 5, 6]] is two.
        const bool hasManyPlaces = at.IsList() && at[0].IsList();
        // A count of 0 passes the short way below and then adds nothing in the loops.
        const int count = repeat.IsGiven() ? repeat.AsWhole(0, 10'000) : 1;
        if (!hasManyPlaces && !step.IsGiven() && count > 0) {
            if (count > 1)
                object["repeat"] = count; // all alike, so that one text serves them
            children.push_back(std::move(object));
            return;
        }

        // Every place starts its own row. With "at" [[0, 0, 0], [10, 0, 0]], "repeat" 2 and "step"
        // [1, 0, 0], the copies stand at x = 0, 1, 10 and 11. Each gets a node of its own, as
        // their places differ.
        for (size_t place = 0; place < (hasManyPlaces ? at.ItemCount() : 1); ++place) {
            const ContentValue first = hasManyPlaces ? at[place] : at;
            for (int i = 0; i < count; ++i) {
                Json& copy = children.emplace_back(object);
                const auto along = [&](size_t axis) {
                    return (first.IsGiven() ? first[axis].AsNumber() : 0)
                        + (step.IsGiven() ? i * step[axis].AsNumber() : 0);
                };
                copy["at"] = {along(0), along(1), along(2)};
            }
        }
    }

    void ApplyChanges(Json& object, const Json& changes) const
    {
        ValueOf(changes).MemberCount();
        // Changes are applied one after another, so a later one can reach a child that an earlier
        // one appended.
        for (const auto& [path, change] : changes.items()) {
            ValueOf(change).MemberCount();
            Json& changed = Find(object, path, change);
            for (const auto& [key, value] : change.items())
                Set(changed, key, value);
        }
    }

    /// Each name of the path is the nearest of that name below the one before it.
    Json& Find(Json& top, std::string_view path, const Json& change) const
    {
        const size_t slash = path.find('/');
        const std::string_view name = path.substr(0, slash);
        std::vector<Json*> found, floor{&top};
        // Goes down level by level and ends at the first level with a match. The rest of that
        // level is still looked at, so a second object of the same name there is noticed.
        while (found.empty() && !floor.empty()) {
            for (Json* object : std::exchange(floor, {})) {
                if (!object->contains("children"))
                    continue;
                for (Json& child : (*object)["children"]) {
                    auto& list = child.contains("name") && child["name"] == name ? found : floor;
                    // A node counts as often as it is repeated: one with a "repeat" of 3 is found
                    // three times and refused below, since a change must lead to exactly one
                    // object.
                    list.insert(list.end(), child.value("repeat", 1), &child);
                }
            }
        }
        if (found.size() != 1)
            ValueOf(change).Refuse(fmt::format("{} objects are named \"{}\" there", found.size(), name));
        return slash == std::string_view::npos ? *found[0] : Find(*found[0], path.substr(slash + 1), change);
    }

    ContentSource _source;
};

const void* Template::Expanded() const
{
    if (!_expanded) {
        _isExpanding = true;
        try {
            Json tree = TreeExpander(*this).Expand(JsonAt(_authored.get()));
            // Asks the authored text, not the expanded tree, so the template's own name also
            // replaces one that came from a nested template.
            if (!JsonAt(_authored.get()).contains("name"))
                tree["name"] = Name();
            _expanded = std::make_shared<const Json>(std::move(tree));
        } catch (...) {
            // Without the reset, a later try would be refused as a template that holds itself.
            // `_expanded` is still empty then, so the next call starts over.
            _isExpanding = false;
            throw;
        }
        _isExpanding = false;
    }
    return _expanded.get();
}

} // namespace Platform
