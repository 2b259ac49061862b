#pragma once

#include "app/Prelude.h"
#include "platform/motion/Tween.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// The launch screen: logo, aeroplane, progress bar and tips.
class AppLaunchPage final : public UIPage {
public:
    Link<Picture> imgBg, sliderProgress;
    Link<Label> textTip;
    Link<UiRect> rectImgBottom;
    Link<UiRect> rectImgLogo, rectLogoStart, rectLogoEnd;
    Link<UiRect> rectImgPlane, rectPlaneStart, rectPlaneEnd;

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, imgBg, sliderProgress, textTip, rectImgBottom, rectImgLogo, rectLogoStart, rectLogoEnd, rectImgPlane,
            rectPlaneStart, rectPlaneEnd);
    }

    /// The bar sets out from where it stands: slowly, so that it is always seen to move, and quickly at the end.
    void OnProgressChanged(float progress);
    bool IsLerpProgressComplete() const { return _lerpProgress >= 1; }

    /// Takes over the splash screen's background, so that nothing jumps.
    void SyncBgImage(const Picture& splash);

    bool OnMobileNativeBackEvent() override { return true; }

protected:
    void OnOpenBefore() override;
    void OnCloseAfter() override;
    void Update() override;

private:
    void ShowRandomTip();
    void PlayOpeningAnim();

    float _lerpProgress = 0;
    TweenSlot _lerpProgressTween;
    std::vector<std::string> _tipIDTs; // those not shown yet
    float _rotationTimer = 0;
};

} // namespace AppLogic
