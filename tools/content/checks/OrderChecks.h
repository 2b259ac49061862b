#pragma once

namespace Content {

class ContentBuild;

/// Every map has a board that never runs dry, every terminal a place for what it brings, and every manager a buff,
/// a figure, goods and a post on each map.
void CheckOrders(ContentBuild& build);

} // namespace Content
