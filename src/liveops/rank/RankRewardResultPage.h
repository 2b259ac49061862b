#pragma once

#include "app/Prelude.h"
#include "liveops/rank/RankBadge.h"
#include "liveops/rank/RewardsData.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/UIPage.h"
#include "ui/pieces/CellList.h"

#include <optional>

namespace AppLogic {

/// Offers the reward for last season's place. The back key leaves it, with the leaderboard, for another time.
class RankRewardResultPage final : public UIPage {
public:
    static constexpr size_t MostRewards = 6;

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, Badge, rankText, _description, iconRoot, GetButton);
    }

    void Init(RewardsData rewardsData);
    bool OnMobileNativeBackEvent() override { return true; }

private:
    void Created() override;
    void OnCloseBefore() override;
    void OnGetButtonClick();

    Link<RankBadge> Badge;
    Link<Label> rankText, _description;
    Link<CellList> iconRoot;
    Link<Button> GetButton;
    std::optional<RewardsData> _rewardsData;
};

} // namespace AppLogic
