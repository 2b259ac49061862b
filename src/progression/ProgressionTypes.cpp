#include "app/GameTypes.h"

#include "platform/content/Types.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/ui/pictures/Picture.h"
#include "progression/guides/TutorialConfig.h"
#include "progression/guides/TutorialEmojiBubble.h"
#include "progression/guides/TutorialNodes.h"
#include "progression/guides/TutorialUiRef.h"
#include "progression/maps/GameLevelSwitchPage.h"

namespace AppLogic {

void RegisterProgressionTypes(Types& types)
{
    types.Add<TutorialConfig, TutorialEmojiBubble, TutorialFlowGraphModel, TutorialUiRef>();
    types.Add<GameLevelSwitchPage, GameLevelCell>();
    types.Add<DelayNode, PaceNode, CameraZoomInNode, MoveCameraNode, SelectDevZoneNode, SpeakNode, SpawnByPasswordNode,
        PointNode, SpawnBattlePassStarNode, SetExtraCashFeatureReadyNode>();
}

} // namespace AppLogic
