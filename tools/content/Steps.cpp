/*
 * Runs the whole content build as one table of steps, taken from top to bottom against a single
 * ContentBuild. The rows first make content from the sources and, further down, read it back to
 * find what breaks a rule. Results pass from step to step through the build and the host beside
 * it, so a row's place in the table is what makes earlier work available to it. An exception ends
 * only the step that threw it and stands as a refusal under the step's name.
 */
#include "content/Steps.h"

#include "content/ContentBuild.h"
#include "content/TextFiles.h"
#include "content/checks/AnimatedFacilityChecks.h"
#include "content/checks/AppChecks.h"
#include "content/checks/BattlePassChecks.h"
#include "content/checks/BoostChecks.h"
#include "content/checks/CrowdChecks.h"
#include "content/checks/FleetChecks.h"
#include "content/checks/FlightChecks.h"
#include "content/checks/GachaChecks.h"
#include "content/checks/GiftChecks.h"
#include "content/checks/GuideChecks.h"
#include "content/checks/LitterChecks.h"
#include "content/checks/LostFoundChecks.h"
#include "content/checks/MapChecks.h"
#include "content/checks/OrderChecks.h"
#include "content/checks/PageChecks.h"
#include "content/checks/QuestChecks.h"
#include "content/checks/RankChecks.h"
#include "content/checks/SceneSoundChecks.h"
#include "content/checks/SimChecks.h"
#include "content/checks/TurntableChecks.h"
#include "content/fonts/Fonts.h"
#include "content/models/Models.h"
#include "content/packages/Packages.h"
#include "content/pictures/Masks.h"
#include "content/pictures/ModelPictures.h"
#include "content/pictures/Pictures.h"
#include "content/sounds/Sounds.h"
#include "content/tables/TableSteps.h"
#include "content/texts/Texts.h"
#include "content/walking/WalkMeshes.h"

namespace Content {
namespace {

// The name serves only as the place named when an exception escapes from Run. It is no key:
// "texts", "tables" and "configs" each stand for a building step and, further down, for a checking
// one.
struct Step {
    const char* Name;
    void (*Run)(ContentBuild&);
    // Rows that leave this out run whatever became of the tables. Set it for a step that follows
    // references between rows without testing them.
    bool ReadsTables = false; // and counts on what the steps above have checked in them
};

/// A step may read what those above it have packed.
constexpr Step Steps[] = {
    {"palette", BuildPalette},
    {"configs", BuildConfigs},
    {"texts", BuildTexts},
    {"tables", BuildTables},
    {"models", BuildModels},
    {"pictures", BuildPictures},
    {"masks", BuildMasks},
    {"textures", BuildTextures},
    {"fonts", BuildFonts},
    {"sounds", BuildSounds},
    {"trees", BuildTrees},
    {"model pictures", BuildModelPictures},
    {"walk meshes", BuildWalkMeshes},

    {"loading", CheckEverythingLoads},
    {"manifest", BuildManifest},
    {"texts", CheckTexts},
    {"tables", CheckTables, /*ReadsTables=*/true},
    {"pages", CheckPages},
    {"hints", CheckHints, /*ReadsTables=*/true},
    {"gifts", CheckGifts, /*ReadsTables=*/true},
    {"leaderboard", CheckRank, /*ReadsTables=*/true},
    {"maps", CheckMaps, /*ReadsTables=*/true},
    {"animated facilities", CheckAnimatedFacilities},
    {"boosts", CheckBoosts},
    {"litter", CheckLitter},
    {"lost and found", CheckLostFound, /*ReadsTables=*/true},
    {"lucky wheel", CheckTurntable, /*ReadsTables=*/true},
    {"sounds of places", CheckSceneSounds},
    {"simulation", CheckSimulation, /*ReadsTables=*/true},
    {"crowd", CheckCrowd, /*ReadsTables=*/true},
    {"fleet", CheckFleet, /*ReadsTables=*/true},
    {"gacha", CheckGacha, /*ReadsTables=*/true},
    {"flights", CheckFlights, /*ReadsTables=*/true},
    {"season passes", CheckBattlePasses, /*ReadsTables=*/true},
    {"orders", CheckOrders, /*ReadsTables=*/true},
    {"guides", CheckGuides, /*ReadsTables=*/true},
    {"quests", CheckQuests, /*ReadsTables=*/true},
    {"configs", CheckAppConfigs},
};

} // namespace

void RunAllSteps(ContentBuild& build)
{
    for (const Step& step : Steps) {
        // The question is put anew before each marked step, so a refusal made along the way can
        // still count. A step passed over adds no refusal of its own.
        if (!step.ReadsTables || !IsAnyTableRefused(build))
            build.Try(step.Name, [&] { step.Run(build); });
    }
}

} // namespace Content
