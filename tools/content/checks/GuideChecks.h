#pragma once

namespace Content {

class ContentBuild;

/// Every guide can be triggered, its graph names only what exists, and it is soon over.
void CheckGuides(ContentBuild& build);

} // namespace Content
