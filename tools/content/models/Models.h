#pragma once

namespace Content {

class ContentBuild;

/// Turns content/models/ into meshes, skeletons and characters.
void BuildModels(ContentBuild& build);

} // namespace Content
