#pragma once

#include "app/ads/AdEventBtnCtrlBasic.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/NoticePage.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {

/// The owner's request, and once the item is found the thanks. Leaving it refuses the one and claims the other.
class LostFoundPage final : public StatePage {
public:
    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, _imgLostOwner, _imgLostItem, _textItemName, _textTip);
        FIELDS(f, _transNotStart, _textTimeLimit, _findReward, _btnAccept);
        FIELDS(f, _transFound, _textRewardAmount, _btnClaim, _textRewardMultiple, _textRewardAmountAd, _btnAdClaim);
    }

private:
    void Created() override;
    void OnOpenBefore() override;
    void Leave() override;

    Link<Picture> _imgLostOwner, _imgLostItem;
    Link<Label> _textItemName, _textTip, _textTimeLimit, _textRewardAmount, _textRewardMultiple, _textRewardAmountAd;
    Link<SceneObject> _transNotStart, _transFound;
    Link<RewardCell> _findReward;
    Link<Button> _btnAccept, _btnClaim;
    Link<AdEventBtnCtrlBasic> _btnAdClaim;
};

} // namespace AppLogic
