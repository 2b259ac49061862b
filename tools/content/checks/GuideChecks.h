#pragma once

namespace Content {

class ContentBuild;

/// Every guide can be triggered, its graph names only zones and texts that exist, and it is soon over.
void CheckGuides(ContentBuild& build);

} // namespace Content
