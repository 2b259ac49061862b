/*
 * Has a scripted game played minute by minute, notes its standing after each, and then picks out
 * the minutes that the plan names.
 */
#include "support/Pace.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/autoplay/ScriptedPlayer.h"
#include "fleet/AircraftManager.h"

namespace Pace {

std::vector<Milestone> Measure(
    const AppLogic::ScriptedPlayer& player, int lastMinute, const std::function<void(int)>& playTo)
{
    std::vector<Milestone> everyMinute;
    std::vector<double> earned;
    // Runs one minute past the last, as the income at a planned minute also needs the cash earned
    // by the next.
    for (int minute = 0; minute <= lastMinute + 1; ++minute) {
        playTo(minute);
        const AppLogic::App& app = AppLogic::App::Instance();
        everyMinute.push_back({.Minute = minute,
            .LevelsBought = static_cast<double>(player.Purchases().size()),
            .Stars = static_cast<double>(app.AccountManager().GlobalRating()),
            .Aircraft = static_cast<double>(app.AircraftManager().UnlockedAircraftCount())});
        earned.push_back(static_cast<double>(player.CashEarned()));
    }

    std::vector<Milestone> reached;
    for (const Milestone& planned : Plan) {
        if (planned.Minute > lastMinute)
            break;
        reached.push_back(everyMinute[planned.Minute]);
        // At minute 10 this is the cash of minute 11 less that of minute 9, halved. A planned
        // minute must be at least 1.
        reached.back().IncomePerMinute = (earned[planned.Minute + 1] - earned[planned.Minute - 1]) / 2;
    }
    return reached;
}

} // namespace Pace
