/*
 * Adds the leaderboard's page, its parts, its pop-ups and the related player pages to the type
 * registry passed in. It keeps no state, and the two calls differ only in the types they list.
 */
#include "app/GameTypes.h"

#include "liveops/rank/ChangeNamePop.h"
#include "liveops/rank/PlayerInfoPage.h"
#include "liveops/rank/RankBadge.h"
#include "liveops/rank/RankCell.h"
#include "liveops/rank/RankEntryUi.h"
#include "liveops/rank/RankPage.h"
#include "liveops/rank/RankPhaseView.h"
#include "liveops/rank/RankPointsPage.h"
#include "liveops/rank/RankRewardResultPage.h"
#include "liveops/rank/RankRewardTipsPopPage.h"
#include "liveops/rank/RankScroller.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterRankTypes(Types& types)
{
    types.Add<RankPage, RankScroller, RankCell, RankBadge, RankPhaseView>();
    types
        .Add<RankRewardTipsPopPage, RankRewardResultPage, RankPointsPage, RankEntryUi, ChangeNamePop, PlayerInfoPage>();
}

} // namespace AppLogic
