#include "support/Pace.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/autoplay/ScriptedPlayer.h"

namespace Pace {

std::vector<Milestone> Measure(
    const AppLogic::ScriptedPlayer& player, int lastMinute, const std::function<void(int)>& playTo)
{
    std::vector<Milestone> everyMinute;
    std::vector<double> earned;
    for (int minute = 0; minute <= lastMinute + 1; ++minute) {
        playTo(minute);
        const double stars = AppLogic::App::Instance().AccountManager().GlobalRating();
        everyMinute.push_back({minute, static_cast<double>(player.Purchases().size()), stars});
        earned.push_back(static_cast<double>(player.CashEarned()));
    }

    std::vector<Milestone> reached;
    for (const Milestone& planned : Plan) {
        if (planned.Minute > lastMinute)
            break;
        reached.push_back(everyMinute[planned.Minute]);
        reached.back().IncomePerMinute = (earned[planned.Minute + 1] - earned[planned.Minute - 1]) / 2;
    }
    return reached;
}

} // namespace Pace
