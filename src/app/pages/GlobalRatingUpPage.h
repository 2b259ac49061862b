#pragma once

#include "app/Prelude.h"
#include "platform/tasks/Running.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/UiParticles.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// Stars fly from the middle of the screen to the top bar. The game learns of the new rating when the first arrives.
class GlobalRatingUpPage final : public UIPage {
public:
    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        f("particleRatingStar", _particleRatingStar);
        f("rectParticleEndPoint", _rectParticleEndPoint);
        f("rectTargetEndPosition", _rectTargetEndPosition);
        f("imgBg", _imgBg);
    }

    /// Counts the rating anew, and opens the page that announces it.
    static void CelebrateRise();

    /// Call it right after opening: the stars set off a frame later.
    void SetEndTarget(const SceneObject& endTarget);

    bool OnMobileNativeBackEvent() override { return false; }

protected:
    void Created() override;
    void OnOpenBefore() override;
    void OnOpenAfter() override;

private:
    Task<> FlyStars();
    void OnFirstStarArrived();

    Link<UiParticles> _particleRatingStar;
    Link<UiRect> _rectParticleEndPoint, _rectTargetEndPosition;
    Link<Picture> _imgBg; // keeps touches away until the rating is announced
    Running<> _flight;
};

} // namespace AppLogic
