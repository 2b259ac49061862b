#pragma once

namespace Content {

class ContentBuild;

/// Writes content/tables as the resources that the game loads.
void BuildTables(ContentBuild& build);

/// Loads them as the game will and checks their rows. Runs once everything is packed.
void CheckTables(ContentBuild& build);

bool IsAnyTableRefused(const ContentBuild& build);

} // namespace Content
