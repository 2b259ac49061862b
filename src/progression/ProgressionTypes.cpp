#include "app/GameTypes.h"

#include "platform/content/Types.h"
#include "progression/guides/OpeningTutorialCinematicController.h"
#include "progression/guides/TutorialConfig.h"
#include "progression/guides/TutorialEmojiBubble.h"
#include "progression/guides/TutorialNodes.h"
#include "progression/guides/TutorialUiRef.h"
#include "progression/maps/GameLevelSwitchPage.h"
#include "progression/quests/ChapterTaskEntry.h"
#include "progression/quests/ChapterTaskPage.h"

namespace AppLogic {

void RegisterProgressionTypes(Types& types)
{
    types.Add<TutorialConfig, TutorialEmojiBubble, TutorialFlowGraphModel, TutorialUiRef,
        OpeningTutorialCinematicController>();
    types.Add<ChapterTaskPage, ChapterTaskCell, ChapterTaskEntry>();
    types.Add<GameLevelSwitchPage, GameLevelCell, GameLevelNeed>();
    types.Add<DelayNode, PaceNode, OpeningCinematicNode, CameraZoomInNode, MoveCameraNode, SelectDevZoneNode, SpeakNode,
        SpawnByPasswordNode, OpeningWaveNode, WaitForOpeningWaveNode, WaitForEventNode, WaitForPassengerNode,
        WaitWhilePageIsOpenNode, PointNode, SpawnOrderResourceNode, SpawnBattlePassStarNode,
        SetExtraCashFeatureReadyNode>();
}

} // namespace AppLogic
