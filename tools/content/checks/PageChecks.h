#pragma once

namespace Content {

class ContentBuild;

/// Every page and bubble that the game can reach has a template, with its class, its layer, a group and its clips.
void CheckPages(ContentBuild& build);
/// Every red dot and hint of a tree is a row of `TbGameUIHint`.
void CheckHints(ContentBuild& build);

} // namespace Content
