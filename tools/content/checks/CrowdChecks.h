#pragma once

namespace Content {

class ContentBuild;

/// That passengers have their animations, and on every map can get from each spawner to everything that serves them,
/// and out again.
void CheckCrowd(ContentBuild& build);

} // namespace Content
