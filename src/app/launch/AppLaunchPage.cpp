/*
 * Runs the launch screen from its opening to the release of its textures. Opening copies the tips,
 * shows one and starts the entrance moves; each frame then advances a timer that changes the tip.
 * The bar is driven from outside through OnProgressChanged, and the value it has reached so far,
 * not its target, is what IsLerpProgressComplete tests.
 */
#include "app/launch/AppLaunchPage.h"

#include "app/launch/AppLaunchConfig.h"
#include "framework/localization/UiUtility.h"
#include "framework/utility/GameUtility.h"
#include "platform/host/Clock.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/UiTweens.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

void AppLaunchPage::OnOpenBefore()
{
    UIPage::OnOpenBefore();
    _tipIDTs = AppLaunchConfig::Instance().LoadTips;
    ShowRandomTip();
    PlayOpeningAnim();
}

// The page never opens again, and its pictures have a sheet of their own.
void AppLaunchPage::OnCloseAfter()
{
    UIPage::OnCloseAfter();
    for (const Picture* picture : Object().AllBelow<Picture>()) {
        if (Sprite* sprite = picture->OwnSprite())
            sprite->ReleaseTexture();
    }
}

void AppLaunchPage::Update()
{
    // Unscaled time, so the tips change at the same pace whatever the game's time scale is.
    _rotationTimer += FrameTime().Unscaled;
    if (_rotationTimer >= AppLaunchConfig::Instance().RotationDuration) {
        _rotationTimer = 0;
        ShowRandomTip();
    }
}

// No tip comes twice until only one is left.
void AppLaunchPage::ShowRandomTip()
{
    if (_tipIDTs.empty())
        return textTip->SetText("");

    const auto tip = _tipIDTs.begin() + GameUtility::RandomIndex(static_cast<int>(_tipIDTs.size()));
    textTip->SetText(UiUtility::GetText(*tip));
    // Three ids shrink to two and then to one; that last one stays in the list and is shown from
    // then on.
    if (_tipIDTs.size() > 1)
        _tipIDTs.erase(tip);
}

void AppLaunchPage::PlayOpeningAnim()
{
    constexpr float BottomHeight = 737;
    MoveY(*rectImgBottom, -BottomHeight, BottomHeight, {.Seconds = 0.8f, .Easing = Ease::OutQuart});
    Move(*rectImgPlane, rectPlaneStart->Position(), rectPlaneEnd->Position(),
        {.Seconds = 2, .Easing = Ease::Linear, .Delay = 0.3f});
    // The size starts to change at once, the flight 0.3 seconds later, so they end at 2 and 2.3
    // seconds.
    Scale(rectImgPlane->Object(), rectPlaneStart->Object().LocalScale(), rectPlaneEnd->Object().LocalScale(),
        {.Seconds = 2, .Easing = Ease::Linear});
    Move(*rectImgLogo, rectLogoStart->Position(), rectLogoEnd->Position(),
        {.Seconds = 0.7f, .Easing = Ease::OutQuart, .Delay = 0.5f});
}

void AppLaunchPage::OnProgressChanged(float progress)
{
    // Keeps the value on show, so that the next call starts from there and the bar doesn't jump.
    const auto show = [this](float value) {
        _lerpProgress = value;
        sliderProgress->SetFillAmount(value);
    };
    const Motion motion{.Seconds = progress >= 1 ? 0.6f : 5, .Unscaled = true};
    _lerpProgressTween = Vary(_lerpProgress, progress, motion, show).For(*this);
}

void AppLaunchPage::SyncBgImage(const Picture& splash)
{
    imgBg->SetSprite(splash.OwnSprite());
    imgBg->SetColour(splash.Tint());
}

} // namespace AppLogic
