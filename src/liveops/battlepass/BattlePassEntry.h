#pragma once

#include "app/Prelude.h"
#include "framework/messages/Listening.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Component.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Slider.h"
#include "platform/ui/text/Label.h"
#include "ui/pieces/CountDown.h"

#include <optional>

namespace AppLogic {

/// The season pass's panel on the main page. It slides in while the pass is open.
class BattlePassEntry final : public Listening<Component> {
public:
    template <class F> void Fields(F& f)
    {
        FIELDS(f, battlePassEntryTransform, button, ClaimableRewardAlert, _timeLeft, UpperPanel_DefaultPanel,
            UpperPanel_SettlementPanel, BottomBar_ProgressSlider, BottomBar_ClaimableRewardExistAlertPanel,
            BottomBar_MaxLevelPanel, _progressText);
    }

    /// A forced hiding lasts until the next call, whatever happens to the pass.
    void SetData(bool forceHide);

private:
    void Created() override;
    void Enabled() override;
    void Refresh();
    void Slide(bool isShow);
    void ShowProgress(int count, int total);

    Link<UiRect> battlePassEntryTransform;
    Link<Button> button;
    Link<CountDown> _timeLeft;
    Link<SceneObject> ClaimableRewardAlert, UpperPanel_DefaultPanel, UpperPanel_SettlementPanel;
    Link<SceneObject> BottomBar_ClaimableRewardExistAlertPanel, BottomBar_MaxLevelPanel;
    Link<Slider> BottomBar_ProgressSlider;
    Link<Label> _progressText;

    bool _isForcedHidden = false;
    std::optional<bool> _isShow;
    TweenSlot _slide, _fade;
};

} // namespace AppLogic
