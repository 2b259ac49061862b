/*
 * Compiles the table sources into Data/ resources, refuses .json files that give no table, and
 * checks the rows of the tables as `TableManager` holds them.
 */
#include "content/tables/TableSteps.h"

#include "config/TableManager.h"
#include "content/ContentBuild.h"
#include "content/checks/TableChecks.h"
#include "content/texts/Texts.h"

#include <algorithm>

namespace Content {

void BuildTables(ContentBuild& build)
{
    const TableFiles files = CompileTables([&](const std::string& source) { return build.File(source).Read(); },
        std::bind_front(&ContentBuild::Refuse, &build));
    for (const auto& [name, bytes] : files)
        build.WriteResource("Data/" + name, std::string(Platform::AsText(bytes)));
    // A refused table has no entry in `files`, so the loop below would also report its source as
    // no table of the game.
    if (IsAnyTableRefused(build))
        return;

    for (const SourceFile& source : build.Files("tables", ".json")) {
        if (!files.contains(cfg::Tables::FileNameOf(source.Stem())))
            build.Refuse(source.Name, "is no table of the game");
    }
}

void CheckTables(ContentBuild& build)
{
    build.Try("tables", [&] {
        const TableCheck check{
            .Tables = Vornet::TableManager::Tables(),
            .HasText = HasText,
            .HasAsset = [&](std::string_view address) { return build.HasAsset(address); },
            .OnBreach = std::bind_front(&ContentBuild::Refuse, &build),
        };
        check.Run();
    });
}

bool IsAnyTableRefused(const ContentBuild& build)
{
    // Goes by how a line starts, so a table's breach counts only if its `where` begins with
    // "tables".
    return std::ranges::any_of(build.Refusals(), [](const std::string& line) { return line.starts_with("tables"); });
}

} // namespace Content
