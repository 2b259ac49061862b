/*
 * Fills the small pieces of the wheel page: prizes, spin-count rewards and the rules panel. Data
 * comes in through SetData or Show. A tap on a reward goes to the manager, whose event makes the
 * page fill the cells again.
 */
#include "liveops/turntable/TurntablePageParts.h"

#include "app/App.h"
#include "config/TableManager.h"
#include "framework/audio/AudioManager.h"
#include "framework/localization/UiUtility.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/rewards/RewardCell.h"
#include "ui/rewards/RewardLook.h"

namespace AppLogic {

void TurntableWheelReward::SetData(const TurntableItemInfo& item)
{
    // Just the first reward is shown, and a prize with none makes at(0) throw. Minutes go before
    // the plain value when there are any.
    const RewardLook look = RewardLook::Of(RewardsOf(item.CurrencyReward, item.ItemReward).at(0));
    _imgIcon->SetSprite(look.Icon);
    _textRewardValue->SetText(look.Minutes.empty() ? look.Value : look.Minutes);
}

void TurntableProcessRewardCell::Created()
{
    _button->OnClick([this] {
        // A locked or claimed reward is refused, and the tap stays silent.
        if (App::Instance().TurntableManager().ApplyTurntableWheelProcessReward(_rewardId, Object()))
            AudioManager::PlaySound(AudioClipName::ClickUI);
    });
}

void TurntableProcessRewardCell::SetData(const TurntableProcessRewardModel& model)
{
    const ProcessRewardInfo& info = *model.RewardInfo;
    const bool isLocked = model.State == TurntableProcessRewardState::Lock;
    const bool isOpen = model.State == TurntableProcessRewardState::UnClaimed;
    _rewardId = info.Id;
    _reward->Show(RewardsOf(info.CurrencyReward, info.ItemReward).at(0),
        isLocked     ? RewardState::Locked
            : isOpen ? RewardState::Claimable
                     : RewardState::Claimed);
    _imgRedPoint->SetActive(isOpen);
    // The count isn't capped: 12 spins for a reward at 10 read 12/10.
    _textProcess->SetText(Fill(isLocked ? "{0}/{1}" : "<color=#97EA3FFF>{0}</color>/{1}",
        App::Instance().TurntableManager().GetTurntableWheelCount(), info.ContionValue));

    SceneObject& tile = _reward->Object();
    // The cell may be filled again in mid-pop, so the old tween is stopped and its scale undone
    // before a new one can start.
    _pop.Stop();
    tile.SetLocalScale(Vec3(1));
    if (model.NeedPlayAnim)
        _pop = Scale(tile, 1, 1.4f, {.Seconds = 0.5f, .Shape = &_unLockAnimCurve});
}

void TurntableTipPanel::Created()
{
    for (const Link<Button>& button : {_exitBtn, _bgExitBtn})
        button->OnClick([this] { Object().SetActive(false); });
}

void TurntableTipPanel::Show(std::string_view textId)
{
    // The pity number is filled into the text, so the rules follow the config.
    const int pity = TableManager::Tables().TbTurntableConfig->ExactlyNum;
    Object().SetActive(true);
    _tipsText->SetText(UiUtility::GetText(textId, std::to_string(pity)));
}

} // namespace AppLogic
