#pragma once

#include "app/Prelude.h"
#include "platform/motion/TimelinePlayer.h"
#include "platform/motion/Tween.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// Explains the leaderboard with a bar that fills again and again. It can be closed once the bar has been full.
class RankRewardTipsPopPage final : public UIPage {
public:
    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, BtnClose, BtnBgClose, acAnimator, process, lightGo, _season);
    }

    bool OnMobileNativeBackEvent() override { return true; }

private:
    void Created() override;
    void OnOpenBefore() override;
    void OnOpenAfter() override;
    void OnCloseBefore() override;
    void StartTweenLoop();
    void LetClose(bool isAllowed);

    Link<Button> BtnClose, BtnBgClose;
    Link<TimelinePlayer> acAnimator;
    Link<Picture> process;
    Link<SceneObject> lightGo;
    Link<Label> _season;
    TweenSlot _tween;
};

} // namespace AppLogic
