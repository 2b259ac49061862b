#pragma once

namespace Content {

class ContentBuild;

/// Every quality in use has its ladder, look and exchange; ladders can be climbed to the top; specialties and default
/// aircraft are as the game expects them.
void CheckFleet(ContentBuild& build);

} // namespace Content
