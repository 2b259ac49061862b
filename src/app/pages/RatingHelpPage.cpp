/*
 * Runs the help page's looping illustrations and closes the page. Opening builds five tweens and
 * ties them to the page; closing, or opening again, stops them through the shared _illustrations
 * list. Both close buttons and the native back key take the same route through AppStateMachine.
 */
#include "app/pages/RatingHelpPage.h"

#include "app/states/AppStateMachine.h"
#include "framework/audio/AudioManager.h"
#include "platform/core/Numbers.h"
#include "platform/motion/Sequence.h"
#include "platform/ui/UiTweens.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/UiParticles.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

namespace {

constexpr float Pause = 1; // seconds between two rounds
constexpr Vec2 ArrowSwing{10, 0};

void OnBtnCloseClick()
{
    AudioManager::PlaySound(AudioClipName::CloseUI);
    AppStateMachine::Instance().RevertToPreviousState();
}

Tween FillUp(Picture& bar, Label& percent, float seconds)
{
    return Vary(0, 1, {.Seconds = seconds, .Easing = Ease::InOutQuad}, [&bar, &percent](float share) {
        bar.SetFillAmount(share);
        percent.SetText(std::to_string(RoundHalfEven(100 * share)) + "%");
    });
}

} // namespace

void RatingHelpPage::Created()
{
    UIPage::Created();
    _btnClose->OnClick(&OnBtnCloseClick);
    _btnBgClose->OnClick(&OnBtnCloseClick);
    // Read once, before any swing: a stopped arrow may stand off its resting place, and reading it
    // at each opening would let it drift.
    _arrowRestPos = _rectArrow->Position();
}

bool RatingHelpPage::OnMobileNativeBackEvent()
{
    OnBtnCloseClick();
    return false;
}

void RatingHelpPage::OnOpenBefore()
{
    UIPage::OnOpenBefore();
    StopIllustrations(); // they still run when it is opened again while it closes
    _illustrations = {
        _hand.Loop(3, Pause), PlayArrowAnim(), PlayTopRatingAnim(), PlayOrderAnim(), PlayButtonRatingAnim()};
    for (const Tween& illustration : _illustrations)
        illustration.For(*this);
}

void RatingHelpPage::OnCloseAfter()
{
    UIPage::OnCloseAfter();
    StopIllustrations();
}

void RatingHelpPage::StopIllustrations()
{
    for (const Tween& illustration : _illustrations)
        illustration.Stop();
}

Tween RatingHelpPage::PlayArrowAnim()
{
    // Swings from 10 left of the rest position to 10 right of it along the x axis, paced by the
    // curve from the fields.
    return Move(*_rectArrow, _arrowRestPos - ArrowSwing, _arrowRestPos + ArrowSwing,
        {.Seconds = 1.5f, .Shape = &_arrowMoveCurve, .Rounds = Motion::Endless});
}

Tween RatingHelpPage::PlayTopRatingAnim()
{
    // One round lasts 2.5 seconds: 1.5 to fill, then the effects start without adding time, then a
    // pause of 1.
    return Sequence({.Endless = true})
        .Then(FillUp(*_imgTopRating, *_textTopRating, 1.5f))
        .Call([this] {
            _fxGlint->Play();
            _fxRingExplo->Play();
        })
        .Wait(Pause);
}

Tween RatingHelpPage::PlayOrderAnim()
{
    return Sequence({.Endless = true}).Then(FillUp(*_imgOrderProcessBar, *_textMiddleRating, 2)).Wait(Pause);
}

Tween RatingHelpPage::PlayButtonRatingAnim()
{
    return Sequence({.Endless = true})
        .Call([this] { _textButtonRating->SetText("1"); })
        .Wait(2)
        .Call([this] {
            _fxButtonRatingGlint->Play();
            _fxButtonRatingRingExplo->Play();
            _textButtonRating->SetText("2");
        })
        .Wait(Pause);
}

} // namespace AppLogic
