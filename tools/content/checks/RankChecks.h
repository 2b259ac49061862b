#pragma once

namespace Content {

class ContentBuild;

/// The leaderboard's settings, rivals, milestones and rewards.
void CheckRank(ContentBuild& build);

} // namespace Content
