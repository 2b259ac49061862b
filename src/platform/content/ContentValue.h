#pragma once

#include "platform/content/Asset.h"

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

namespace Platform {

struct GraphNodes;
class SceneObject;

/// Content that can't be used. The message names file, object and field.
class ContentError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// What the values of one text share while it is read.
struct ContentSource {
    std::string_view File;
    const void* Root = nullptr; // field paths in messages start here
    const SceneObject* Object = nullptr; // whose component is being read, in a tree
    std::string_view Component;
    const GraphNodes* Nodes = nullptr; // where ports lead, in a graph
};

/// One value of a content text, or the gap where the text is silent. A view: cheap to copy, and valid as long as its
/// text. Asking for a form that the value doesn't have throws `ContentError`.
class ContentValue {
public:
    ContentValue(const void* json, const ContentSource& source) : _json(json), _source(&source), _scope(source.Object)
    {
    }

    bool IsGiven() const { return _json != nullptr; }
    bool IsNull() const;
    bool IsBool() const;
    bool IsNumber() const;
    bool IsText() const;
    bool IsList() const;
    bool IsRecord() const;

    bool AsBool() const;
    long long AsWhole(long long lowest, long long highest) const;
    double AsNumber() const;
    const std::string& AsText() const;

    size_t ItemCount() const; // of a list
    size_t MemberCount() const; // of a record
    ContentValue operator[](size_t index) const; // an item, or the value of a member
    const std::string& KeyAt(size_t index) const;
    ContentValue Member(std::string_view name) const; // not given when there is none; keeps a view of the name

    std::string_view FieldName() const { return _name; }
    std::string Where() const;
    [[noreturn]] void Refuse(std::string_view why) const;

    /// Tells the content build that an asset must exist at this address.
    void Mention(const std::string& address, AssetTest test = nullptr) const;

    const ContentSource& Source() const { return *_source; }
    const SceneObject* Scope() const { return _scope; } // references bind below this object
    ContentValue Within(const SceneObject* scope) const;
    ContentValue From(const ContentSource& source) const;

private:
    const void* _json;
    const void* _holder = nullptr; // the record or list around it
    std::string_view _name;
    const ContentSource* _source;
    const SceneObject* _scope;
};

/// A parsed content text: JSON, which may hold comments. Members keep their order.
class ContentText {
public:
    ContentText(std::string file, std::string_view text);
    ContentText(const ContentText&) = delete;
    ContentText& operator=(const ContentText&) = delete;

    ContentValue Root() const { return {_json.get(), _source}; }

private:
    std::string _file;
    std::shared_ptr<const void> _json;
    ContentSource _source;
};

} // namespace Platform
