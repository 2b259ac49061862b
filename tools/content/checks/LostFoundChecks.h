#pragma once

namespace Content {

class ContentBuild;

/// That lost and found can be played on every map, and always pays.
void CheckLostFound(ContentBuild& build);

} // namespace Content
