#pragma once

namespace Content {

class ContentBuild;

/// That every sound of a place has a clip, and a circle that the player can look at.
void CheckSceneSounds(ContentBuild& build);

} // namespace Content
