#include "content/Steps.h"

#include "content/ContentBuild.h"
#include "content/TextFiles.h"
#include "content/fonts/Fonts.h"
#include "content/models/Models.h"
#include "content/pictures/Pictures.h"
#include "content/tables/TableSteps.h"

namespace Content {
namespace {

struct Step {
    const char* Name;
    void (*Run)(ContentBuild&);
};

/// A step may read what those above it have packed.
constexpr Step Steps[] = {
    {"palette", BuildPalette},
    {"configs", BuildConfigs},
    {"tables", BuildTables},
    {"models", BuildModels},
    {"pictures", BuildPictures},
    {"fonts", BuildFonts},
    {"trees", BuildTrees},

    {"loading", CheckEverythingLoads},
    {"tables", CheckTables},
};

} // namespace

void RunAllSteps(ContentBuild& build)
{
    for (const Step& step : Steps)
        build.Try(step.Name, [&] { step.Run(build); });
}

} // namespace Content
