/*
 * Registers the sign-in pages, their cells and the premium panel with the type registry, in one
 * call that takes them as template arguments.
 */
#include "app/GameTypes.h"

#include "liveops/signin/NoviceThreeDaySignInPage.h"
#include "liveops/signin/SevenDaySignInCells.h"
#include "liveops/signin/SevenDaySignInPage.h"
#include "platform/content/Types.h"

namespace AppLogic {

void RegisterSignInTypes(Types& types)
{
    types.Add<SevenDaySignInPage, SevenDaySignInCell_Normal, SevenDaySignInCell_Loop, SevenDaySignInRewardBtn,
        PremiumPanel, NoviceThreeDaySignInPage, NoviceThreeDaySignInRewardGroup>();
}

} // namespace AppLogic
