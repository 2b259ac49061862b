#include "content/tables/TableSteps.h"

#include "config/TableManager.h"
#include "content/ContentBuild.h"
#include "content/checks/TableChecks.h"
#include "content/texts/Texts.h"

namespace Content {

void BuildTables(ContentBuild& build)
{
    const TableFiles files = CompileTables([&](const std::string& source) { return build.File(source).Read(); },
        std::bind_front(&ContentBuild::Refuse, &build));
    for (const auto& [name, bytes] : files)
        build.WriteResource("Data/" + name, std::string(Platform::AsText(bytes)));

    for (const SourceFile& source : build.Files("tables", ".json")) {
        if (!files.contains(cfg::Tables::FileNameOf(source.Stem())))
            build.Refuse(source.Name, "became no table of the game");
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

} // namespace Content
