#pragma once

#include "app/Prelude.h"
#include "platform/content/Asset.h"
#include "platform/motion/Tween.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/Sprite.h"
#include "ui/pages/WorldUIElement.h"

namespace AppLogic {

/// How far a passenger's service has come. A tap hurries it, or wakes a clerk who has dozed off.
class CrowdInteractionBubble final : public WorldUIElement {
public:
    Link<Button> AccelerateButton, ButtonPostpone;
    Link<Picture> ProgressImage, ImgPostponeProgress;
    AssetLink<Sprite> ProgressImageNormal, ProgressImageQuickPass;
    Link<SceneObject> TransPostponeRoot, ObjSleep, ObjWakeUp;
    Link<UiGroup> PostponeCanvasGroup;

    bool NeedAccelerate = false; // set by a tap; the service clears it once it has hurried

    template <class F> void Fields(F& f)
    {
        WorldUIElement::Fields(f);
        FIELDS(f, AccelerateButton, ProgressImage, ProgressImageNormal, ProgressImageQuickPass, TransPostponeRoot,
            PostponeCanvasGroup, ButtonPostpone, ImgPostponeProgress, ObjSleep, ObjWakeUp);
    }

    void SetProgress(float progress, bool isQuickPassActive);

    bool IsPostpone() const { return _isPostpone; }
    void EnterPostpone();
    void ExitPostpone(); // as when its time is up
    void SetPostponeProcess(float progress); // at 1 the delay is over

    /// The bubbles that are postponed now. The main page hears of every change but `CleanPostponeList`.
    static const std::vector<Ref<CrowdInteractionBubble>>& PostponeList();
    static void CleanPostponeList();

protected:
    void Created() override;
    void Disabled() override;
    void UpdatePosition() override;
    void OnOpenBefore() override;
    void OnCloseBefore() override { LeavePostponeList(); }

private:
    void ResetPostponeLook();
    void OnAccelerateButtonClick();
    void OnBtnPostponeClick();
    void LeavePostponeList();

    bool _isPostpone = false;
    bool _isQuickPassActive = false;
    TweenSlot _postponeExit;
};

} // namespace AppLogic
