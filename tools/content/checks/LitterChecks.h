#pragma once

namespace Content {

class ContentBuild;

/// That litter comes at every stage of a map, can be shown, and lies where guests can walk.
void CheckLitter(ContentBuild& build);

} // namespace Content
