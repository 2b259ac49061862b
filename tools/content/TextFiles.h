#pragma once

/// The content that the game reads as it is written: palettes, trees, described assets and configuration assets.
namespace Content {

class ContentBuild;

void BuildPalette(ContentBuild& build);
void BuildTrees(ContentBuild& build);
void BuildConfigs(ContentBuild& build);

/// Reads every packed file and configuration asset as the game will, and follows every address that they name.
void CheckEverythingLoads(ContentBuild& build);

} // namespace Content
