/*
 * Declares the help page, whose scene links and arrow curve arrive through Fields and whose tweens
 * live from opening to closing. Each Play method builds one tween and hands it back, and the page
 * keeps them in a list so that StopIllustrations can end them together.
 */
#pragma once

#include "app/pages/widgets/UITipHand.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/UiParticles.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// Explains how stars are earned, with illustrations that loop while it is open.
class RatingHelpPage final : public UIPage {
public:
    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        f("btnClose", _btnClose);
        f("btnBgClose", _btnBgClose);
        // The hand is held by value, not by a link, so the same visitor goes on into its own
        // fields.
        _hand.Fields(f);
        f("imgTopRating", _imgTopRating);
        f("textTopRating", _textTopRating);
        f("fxGlint", _fxGlint);
        f("fxRingExplo", _fxRingExplo);
        f("rectArrow", _rectArrow);
        f("arrowMoveCurve", _arrowMoveCurve);
        f("imgOrderProcessBar", _imgOrderProcessBar);
        f("textMiddleRating", _textMiddleRating);
        f("textButtonRating", _textButtonRating);
        // This key and the next have a small b in "button" where the members have a capital one.
        f("fxbuttonRatingGlint", _fxButtonRatingGlint);
        f("fxbuttonRatingRingExplo", _fxButtonRatingRingExplo);
    }

    bool OnMobileNativeBackEvent() override;

protected:
    void Created() override;
    void OnOpenBefore() override;
    void OnCloseAfter() override;

private:
    Tween PlayArrowAnim();
    Tween PlayTopRatingAnim();
    Tween PlayOrderAnim();
    Tween PlayButtonRatingAnim();
    void StopIllustrations();

    Link<Button> _btnClose, _btnBgClose;
    PointingHand _hand;
    Link<Picture> _imgTopRating, _imgOrderProcessBar;
    Link<Label> _textTopRating, _textMiddleRating, _textButtonRating;
    Link<UiParticles> _fxGlint, _fxRingExplo, _fxButtonRatingGlint, _fxButtonRatingRingExplo;
    Link<UiRect> _rectArrow;
    Curve _arrowMoveCurve;

    Vec2 _arrowRestPos{0};
    // Keeps its entries after closing; the next opening stops them once more and then replaces the
    // list.
    std::vector<Tween> _illustrations;
};

} // namespace AppLogic
