#pragma once

namespace Content {

class ContentBuild;

/// Every task can be done on its map, every chapter has an id of its own, and every map can be unlocked and finished.
void CheckQuests(ContentBuild& build);

} // namespace Content
