#pragma once

#include "platform/content/ContentValue.h"
#include "platform/scene/SceneObject.h"

namespace Vornet {

/// The way from one object to another of the same hierarchy: names and "..", with "\" or "/" between them.
/// Content writes it as a plain text.
struct SceneObjectRelativePath {
    std::string RelativePath;

    Platform::SceneObject* FindSceneObject(const Platform::SceneObject& root) const { return root.Child(RelativePath); }

    void Read(const Platform::ContentValue& value) { RelativePath = value.AsText(); }
};

} // namespace Vornet
