#include "liveops/rank/RankManager.h"

#include "app/App.h"
#include "platform/core/Text.h"
#include "records/RecordTransaction.h"
#include "shop/GoodsItemManager.h"

#include <imgui.h>

namespace AppLogic {

void RankManager::DrawDebugPanel()
{
    const auto show = [](const std::string& line) { ImGui::TextWrapped("%s", line.c_str()); };
    if (!_isUnlock)
        return show("功能还未开启");

    show("排行榜信息");
    for (const RankModel& row : _rankItemModelList) {
        show(Fill("玩家名字：{0}，玩家上次分数：{1}, 玩家分数：{2}, 分数生效时间：{3}, ", row.GetPlayerName(),
            row.LastShowScore, row.ShowScore, row.ScoreChangeTime));
    }
    show(Fill("上次排名 {0}", _runningRank->LastRank));
    show(Fill("当前排名 {0}", _runningRank->CurRank));
    show(Fill("排名变化 {0}", GetRecentRankingChanges()));
    show(Fill("昨日排名 {0}", GetYesterdayRank()));
    show(Fill("奖励是否领取 {0}", _runningRank->IsYesterdayTakeReward ? "True" : "False"));

    if (ImGui::Button("增加玩家分数"))
        AddPlayerRankScore(100);
    if (ImGui::Button("每日重置")) {
        RecordTransaction transaction(ETransactionName::RefreshDailyData, /*isEssential=*/true);
        ResetOnDayPass(1);
        App::Instance().GoodsItemManager().ResetOnDayPass();
    }
}

} // namespace AppLogic
