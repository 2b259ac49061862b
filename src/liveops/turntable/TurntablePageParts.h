#pragma once

#include "app/Prelude.h"
#include "liveops/turntable/TurntableManager.h"
#include "platform/core/Curve.h"
#include "platform/motion/Tween.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/VirtualGrid.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {

/// A prize as the wheel shows it: in a slot, or over the hub once it is won.
class TurntableWheelReward final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _imgIcon, _textRewardValue); }

    void SetData(const TurntableItemInfo& item);

private:
    Link<Picture> _imgIcon;
    Link<Label> _textRewardValue;
};

/// A reward for a number of spins, and how far they have come. A tap claims it.
class TurntableProcessRewardCell final : public GridCell {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _button, _reward, _imgRedPoint, _textProcess, _unLockAnimCurve); }

    void SetData(const TurntableProcessRewardModel& model);

private:
    void Created() override;

    Link<Button> _button;
    Link<RewardCell> _reward;
    Link<SceneObject> _imgRedPoint;
    Link<Label> _textProcess;
    Curve _unLockAnimCurve;

    int _rewardId = 0;
    TweenSlot _pop;
};

/// The rules, over the page.
class TurntableTipPanel final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, _exitBtn, _bgExitBtn, _tipsText); }

    void Show(std::string_view textId);

private:
    void Created() override;

    Link<Button> _exitBtn, _bgExitBtn;
    Link<Label> _tipsText;
};

} // namespace AppLogic
