#pragma once

namespace Content {

class ContentBuild;

/// Writes `AssetBundleRuntimeConfig` from the packed bundles, content/packages.json and content/addresses.json.
/// It learns what depends on what from the addresses that files name, so every file must have been read before.
void BuildManifest(ContentBuild& build);

} // namespace Content
