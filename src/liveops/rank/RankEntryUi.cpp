#include "liveops/rank/RankEntryUi.h"

#include "app/App.h"
#include "liveops/rank/RankManager.h"

namespace AppLogic {

void RankEntryUi::Enabled()
{
    Listen<RankManager::RankChangeEvent, RankManager::NewRankStartEvent>([this] { UpdateRankUI(); });
    UpdateRankUI();
}

void RankEntryUi::UpdateRankUI()
{
    const int rank = App::Instance().RankManager().GetPlayerNowRank();
    Badge->Show(rank);
    scoreText->SetText(std::to_string(rank));
}

} // namespace AppLogic
