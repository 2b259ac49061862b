/*
 * Builds objects from an expanded template, outside of any scene and without running life hooks.
 * One pass makes the objects and attaches their components, noting where the fields of each
 * component lie. The fields are read when the whole tree exists, and `AfterLoad` follows when all
 * of them are read. The noted pointers lead into the expanded JSON that the template keeps.
 */
#include "platform/scene/Template.h"

#include "platform/content/Json.h"
#include "platform/content/Types.h"
#include "platform/host/Host.h"
#include "platform/scene/Layers.h"

namespace Platform {

/// Makes the objects of an expanded tree: all of them first, then their fields, so that references can lead anywhere.
class TreeBuilder {
public:
    explicit TreeBuilder(std::string_view file) : _file(file) { }

    std::unique_ptr<SceneObject> Build(const void* tree, int layer)
    {
        auto root = std::make_unique<SceneObject>();
        Describe(*root, tree, layer);
        for (const auto& [component, fields] : _unread)
            ReadFieldsOf(*component, fields);
        // `AfterLoad` may add components through `SceneObject::Add`; those are not in this list
        // and get no `AfterLoad` here.
        for (const auto& [component, fields] : _unread)
            component->AfterLoad();
        return root;
    }

private:
    void Describe(SceneObject& object, const void* node, int inheritedLayer)
    {
        const ContentSource source{.File = _file, .Root = node, .Object = &object};
        FieldReader reader(ContentValue(node, source));
        reader("name", object._name);
        reader("active", object._ownActive);
        reader("at", object._localPosition);
        reader("turn", object._localEuler);
        reader("scale", object._localScale);
        // The angles were read straight into the field; this derives the rotation from them and
        // keeps them as written.
        object.SetLocalEuler(object._localEuler);
        // Set before the children are described, because they inherit it.
        object.SetLayer(LayerOf(reader.Take("layer"), inheritedLayer));
        const ContentValue components = reader.Take("components");
        const ContentValue children = reader.Take("children");
        reader.Take("repeat"); // its parent has seen to that
        reader.RefuseUnknown();

        if (components.IsGiven())
            AttachAll(object, components, JsonAt(node)["components"]);
        for (size_t i = 0; children.IsGiven() && i < children.ItemCount(); ++i) {
            const Json& childNode = JsonAt(node)["children"][i];
            // One node with a "repeat" of 3 gives three separate children; without the key it
            // gives one.
            for (int left = childNode.value("repeat", 1); left > 0; --left) {
                auto* child = new SceneObject;
                // Hung before it is described, so that the parent owns it and frees it if its
                // description throws.
                child->Hang(&object, nullptr);
                Describe(*child, &childNode, object.Layer());
            }
        }
    }

    static int LayerOf(const ContentValue& name, int inherited)
    {
        const auto layer = name.IsGiven() ? Layers::Named(name.AsText()) : inherited;
        // The value is read right after this, so the code counts on `Refuse` not returning.
        if (!layer)
            name.Refuse("there is no such layer");
        return *layer;
    }

    void AttachAll(SceneObject& object, const ContentValue& components, const Json& json)
    {
        for (size_t i = 0; i < components.MemberCount(); ++i) {
            const std::string& key = components.KeyAt(i); // "Label", or "Label#2" for a second one
            // For "Label#2" the mark is at 5 and "Label" is looked up; without a mark `find` gives
            // `npos` and the whole key is used.
            const DescribedType* type = Host::Current().Types().Find(std::string_view(key).substr(0, key.find('#')));
            if (!type)
                components[i].Refuse("there is no such component");
            _unread.emplace_back(&object.Attach(*type), &json[key]);
        }
    }

    void ReadFieldsOf(Component& component, const void* fields) const
    {
        const DescribedType& type = component.DescribedAs();
        const ContentSource source{
            .File = _file, .Root = fields, .Object = &component.Object(), .Component = type.Name};
        FieldReader reader(ContentValue(fields, source));
        // Handled here for every component, apart from the fields that its type describes.
        if (const ContentValue isOn = reader.Take("SwitchedOn"); isOn.IsGiven())
            component.SwitchOn(isOn.AsBool());
        type.Read(component, reader);
        reader.RefuseUnknown();
    }

    std::string_view _file;
    // The component pointers stay valid while more are attached, since the objects hold them by
    // `unique_ptr` and only the owners move.
    std::vector<std::pair<Component*, const void*>> _unread;
};

std::unique_ptr<SceneObject> Template::Build(const SceneObject* parent) const
{
    // The parent's layer is only a starting value: a "layer" in the tree replaces it from that
    // object down.
    return TreeBuilder(Address()).Build(Expanded(), parent ? parent->Layer() : Layers::Default);
}

std::unique_ptr<SceneObject> Template::Inspect() const
{
    std::unique_ptr<SceneObject> tree = Build();
    // Only sets the flags, so searches for active objects work on a tree that stands in no scene.
    tree->MarkActivity(true);
    return tree;
}

} // namespace Platform
