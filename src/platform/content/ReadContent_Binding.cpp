/*
 * Turns names and paths in content into pointers to scene objects or their parts. A link with text
 * goes through `Follow`, and one left out is looked up by its field's own name; either way the
 * search starts at the value's scope and goes down floor by floor. `WithinOwnObject` moves a
 * record's scope to the object named after its field, so links inside it resolve there first. What
 * can't be resolved, or fits twice, goes to `Refuse` on the value concerned.
 */
#include "platform/content/ReadContent.h"

#include <fmt/core.h>

namespace Platform::Reading {
namespace {

/// The objects of this name that have the wanted part, on the highest floor below `top` that has any.
std::vector<SceneObject*> Nearest(const SceneObject& top, std::string_view name, Pick pick)
{
    // Breadth first: a floor is searched to its end even after a match, so every namesake at that
    // depth is returned and deeper ones are hidden. An object with the right name but without the
    // part doesn't stop the descent.
    std::vector<SceneObject*> found, floor = top.Children(), next;
    while (found.empty() && !floor.empty()) {
        next.clear();
        for (SceneObject* object : floor) {
            if (object->Name() == name && pick(*object))
                found.push_back(object);
            next.insert(next.end(), object->Children().begin(), object->Children().end());
        }
        floor.swap(next);
    }
    return found;
}

SceneObject* OnlyBelow(const SceneObject& top, std::string_view name, Pick pick, const ContentValue& field)
{
    const std::vector<SceneObject*> found = Nearest(top, name, pick);
    // Only equals in depth clash: a match one floor down silently wins over another three floors
    // down.
    if (found.size() > 1)
        field.Refuse(fmt::format("both {} and {} fit", found[0]->Path(), found[1]->Path()));
    return found.empty() ? nullptr : found.front();
}

/// The first name of a path is looked for below the scope, then below each object above it.
SceneObject* Follow(const ContentValue& field, std::string_view path, Pick pick)
{
    const SceneObject* from = field.Scope();
    if (!from)
        field.Refuse("only a tree can refer to objects");
    if (path.starts_with('/'))
        while (from->Parent())
            from = from->Parent();
    // These paths are exact, so neither the search downwards nor the climb applies to them.
    if (path.starts_with('/') || path.starts_with('.'))
        return from->Child(path);

    const size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    const std::string_view rest = slash == std::string_view::npos ? "" : path.substr(slash);
    // For "Door/Handle" the first name is "Door" and the rest "/Handle"; "Door" needn't have the
    // wanted part, since only the end of the path must. For plain "Door" the part already decides
    // which namesake counts.
    const Pick firstPick = rest.empty() ? pick : &PickFrom<SceneObject>;
    for (; from; from = from->Parent()) {
        if (const SceneObject* start = OnlyBelow(*from, first, firstPick, field))
            return start->Child(rest);
        // `OnlyBelow` never looks at its top object, so the scope and each object above it are
        // compared here by name.
        if (from->Name() == first)
            return from->Child(rest);
    }
    return nullptr;
}

void* PickOrRefuse(
    SceneObject* object, Pick pick, const ContentValue& field, std::string_view path, std::string_view typeName)
{
    void* part = object ? pick(*object) : nullptr;
    if (!part)
        field.Refuse(fmt::format("no {} is found at \"{}\"", typeName, path));
    return part;
}

} // namespace

void* BindOne(const ContentValue& value, Pick pick, std::string_view typeName, bool isRequired)
{
    // An explicit null clears even a required link; only a field left out can fail for want of a
    // namesake.
    if (value.IsNull())
        return nullptr;
    if (value.IsGiven())
        return PickOrRefuse(Follow(value, value.AsText(), pick), pick, value, value.AsText(), typeName);

    SceneObject* namesake = value.Scope() ? OnlyBelow(*value.Scope(), value.FieldName(), pick, value) : nullptr;
    if (!namesake && isRequired)
        value.Refuse(fmt::format("no {} below bears this name", typeName));
    return namesake ? pick(*namesake) : nullptr;
}

std::vector<void*> BindMany(const ContentValue& value, Pick pick, std::string_view typeName)
{
    std::vector<void*> parts;
    // A list left out collects namesakes of the field and skips those without the part, while
    // entries that are written out must all resolve.
    if (!value.IsGiven()) {
        if (value.Scope())
            for (SceneObject* namesake : value.Scope()->AllBelowNamed(value.FieldName()))
                if (void* part = namesake == value.Scope() ? nullptr : pick(*namesake))
                    parts.push_back(part);
        return parts;
    }

    // A single text counts as a list of one.
    for (size_t i = 0, count = value.IsText() ? 1 : value.ItemCount(); i < count; ++i) {
        const ContentValue item = value.IsText() ? value : value[i];
        if (!item.IsText() || !item.AsText().ends_with("/*")) {
            parts.push_back(BindOne(item, pick, typeName, true));
            continue;
        }
        const std::string_view path = std::string_view(item.AsText()).substr(0, item.AsText().size() - 2);
        const SceneObject* group = Follow(item, path, &PickFrom<SceneObject>);
        if (!group)
            item.Refuse(fmt::format("no object is found at \"{}\"", path));
        for (SceneObject* child : group->Children())
            parts.push_back(PickOrRefuse(child, pick, item, child->Path(), typeName));
    }
    return parts;
}

ContentValue WithinOwnObject(const ContentValue& record)
{
    if (!record.Scope() || record.FieldName().empty())
        return record;
    const SceneObject* own = OnlyBelow(*record.Scope(), record.FieldName(), &PickFrom<SceneObject>, record);
    return own ? record.Within(own) : record;
}

} // namespace Platform::Reading
