/*
 * Plays the flight of stars that announces a higher rating. CelebrateRise opens the page and gives
 * it a target, FlyStars sets off a frame later, and the page closes itself when the particles have
 * ended.
 */
#include "app/pages/GlobalRatingUpPage.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/account/GlobalRating.h"
#include "app/pages/CurrencyGainEffectHelper.h"
#include "framework/audio/AudioManager.h"
#include "framework/messages/MessageSystem.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/UiParticles.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

void GlobalRatingUpPage::CelebrateRise()
{
    const App& app = App::Instance();
    // Counted without its event, which OnFirstStarArrived sends later, so that the rest of the
    // game changes only when a star has landed.
    app.AccountManager().EvaluateGlobalRating(/*sendRatingChangeEvent=*/false);
    auto& page = app.UIManager().OpenPage(UIPageId::GlobalRatingUpPage).As<GlobalRatingUpPage>();
    page.SetEndTarget(app.CurrencyEffectHelper->GetGlobalRatingTarget());
}

void GlobalRatingUpPage::Created()
{
    UIPage::Created();
    // Added once in the page's life and not at each opening, or a second rise would be announced
    // twice.
    _particleRatingStar->FirstArrived.Add([this] { OnFirstStarArrived(); });
}

void GlobalRatingUpPage::SetEndTarget(const SceneObject& endTarget)
{
    _rectTargetEndPosition->SetWorldPosition(endTarget.Position());
}

void GlobalRatingUpPage::OnOpenBefore()
{
    UIPage::OnOpenBefore();
    _flight.Stop(); // that of an earlier rise would close the page under this one
    // Set at each opening, because the first star of the last flight turned it off.
    _imgBg->TakesTouches = true;
}

void GlobalRatingUpPage::OnOpenAfter()
{
    UIPage::OnOpenAfter();
    _flight = StartFor(*this, FlyStars());
}

Task<> GlobalRatingUpPage::FlyStars()
{
    co_await NextFrame(); // until then nobody has said where to
    _rectParticleEndPoint->SetWorldPosition(_rectTargetEndPosition->WorldPosition());
    _particleRatingStar->Play();
    AudioManager::PlaySound(AudioClipName::RatingUp);
    co_await Until([this] { return !_particleRatingStar->IsPlaying(); });
    CloseSelf();
}

void GlobalRatingUpPage::OnFirstStarArrived()
{
    // The player can touch what lies below again, while the remaining stars are still flying.
    _imgBg->TakesTouches = false;
    MessageSystem::Send(GlobalRatingChangeEvent{});
}

} // namespace AppLogic
