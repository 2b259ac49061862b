#pragma once

namespace Content {

class ContentBuild;

/// What the game takes for granted about the two scenes of a map: that they match its rows in the tables, that zones
/// and facilities are laid out as their components expect, and that the camera can show it all.
void CheckMaps(ContentBuild& build);

} // namespace Content
