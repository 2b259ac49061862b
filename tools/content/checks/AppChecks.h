#pragma once

namespace Content {

class ContentBuild;

/// Every configuration asset is there, every currency, figure and fly effect has its icon, the launch has what it
/// needs, and nothing meant for development or for the publisher alone is shipped.
void CheckAppConfigs(ContentBuild& build);

} // namespace Content
