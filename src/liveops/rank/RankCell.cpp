#include "liveops/rank/RankCell.h"

#include "app/states/AppStateMachine.h"
#include "app/utility/FormatUtility.h"
#include "config/TableManager.h"
#include "config/rows/Leaderboard.h"
#include "framework/audio/ClickSound.h"
#include "liveops/rank/RankManager.h"
#include "platform/scene/SceneObject.h"
#include "ui/pages/UIManager.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {

void RankCell::Created()
{
    OnClickWithSound(
        *ReNameBtn, AudioClipName::CloseUI, [] { UIManager::Instance().OpenPage(UIPageId::ChangeNamePop); });
    OnClickWithSound(
        *BtnInfo, [] { AppStateMachine::Instance().GoTo(AppStateId::PlayerInfoState, /*pushToStack=*/true); });
}

void RankCell::SetData(int dataIndex, const RankModel& data)
{
    const int rank = dataIndex + 1;
    const auto& rewards = TableManager::Tables().TbRankReward;
    Badge->Show(rank);
    rankText->SetText(std::to_string(rank) + (rank > RankManager::LastRewardedPlace() ? "+" : ""));
    nameText->SetText(data.GetPlayerName());
    scoreText->SetText(FormatUtility::FormatMoney(data.GetScore()));

    const RankRewardInfo* reward = rewards.GetOrDefault(rank);
    RewardCell::ShowAll(*_rewardCell, reward ? RewardsOf(reward->Rewards) : Rewards());

    Bg->SetColour(data.IsPlayer ? _playerGround : _grounds.at(std::min<size_t>(dataIndex, _grounds.size() - 1)));
    for (const Link<Label>& label : {rankText, nameText, scoreText})
        label->SetColour(data.IsPlayer ? _playerTextColour : _textColour);
    ReNameBtn->Object().SetActive(data.IsPlayer);
    BtnInfo->SetInteractable(data.IsPlayer);
}

} // namespace AppLogic
