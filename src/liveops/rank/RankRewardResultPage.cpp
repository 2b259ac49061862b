/*
 * Shows one reward offer and reports back through its two callbacks. `Init` takes the offer over,
 * the button calls `OnGet` and closes the page, and closing calls `OnClose` whether or not the
 * reward was taken. Both callbacks must be set, since calling an empty `std::function` throws.
 */
#include "liveops/rank/RankRewardResultPage.h"

#include "framework/audio/ClickSound.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {

void RankRewardResultPage::Created()
{
    UIPage::Created();
    OnClickWithSound(*GetButton, [this] { OnGetButtonClick(); });
}

void RankRewardResultPage::Init(RewardsData rewardsData)
{
    // An offer that is still held hears that it is closed before the new one overwrites it.
    if (_rewardsData)
        _rewardsData->OnClose();
    _rewardsData = std::move(rewardsData);

    Badge->Show(_rewardsData->Rank);
    rankText->SetText(std::to_string(_rewardsData->Rank));
    _description->SetText(_rewardsData->Description);
    RewardCell::ShowAll(*iconRoot, RewardsOf(_rewardsData->Rewards));
}

void RankRewardResultPage::OnGetButtonClick()
{
    if (_rewardsData)
        _rewardsData->OnGet();
    CloseSelf();
}

void RankRewardResultPage::OnCloseBefore()
{
    UIPage::OnCloseBefore();
    if (_rewardsData)
        _rewardsData->OnClose();
}

} // namespace AppLogic
