/*
 * Presents a draw as a coroutine on the stage: fade in, swap the page for the scene, fade out,
 * then show the results. The phase tells how far this has got and decides whether a draw, an exit
 * or an abort has an effect. Starting from the main page also hides parts of it, which the exit
 * brings back. An abort closes the scene at once, without fades.
 */
#include "gacha/boxes/GachaManagerV2.h"

#include "app/pages/MainPage.h"
#include "gacha/GachaRewards.h"
#include "gacha/GachaSystemState.h"
#include "gacha/scene/GachaCinematicControllerV2.h"
#include "gacha/ui/GachaResultPageV2.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

static bool IsOnMainPage()
{
    return AppStateMachine::Instance().IsActive(AppStateId::Sim_MainPageState);
}

static void HideFunctionArea(bool isHide)
{
    if (auto* page = UIManager::Instance().GetPage<MainPage>(UIPageId::MainPage))
        page->PlayFunctionAreaAnim(isHide);
}

GachaCinematicControllerV2& GachaManagerV2::CinematicController() const
{
    // The cast throws std::bad_cast if the stage holds another kind of scene.
    return dynamic_cast<GachaCinematicControllerV2&>(_stage.Scene());
}

void GachaManagerV2::SetOpenFromOtherPage()
{
    if (!IsOnMainPage())
        return;
    _isFromOtherPage = true;
    HideFunctionArea(true);
    GachaSystemState::Get().ClearStateStack();
    UIManager::Instance().TryClosePage(UIPageId::TopInfoPage);
}

void GachaManagerV2::StartGachaCinematic(const ProcessData& gachaProcessData)
{
    // A draw that arrives during the exit must clear the main page again, as the exit may already
    // have restored it.
    if (IsOnMainPage() && (!_isFromOtherPage || _phase == Phase::Leaving))
        SetOpenFromOtherPage();

    if (IsOnMainPage() || GachaSystemState::Get().IsActive()) {
        _stage.Run(RunCinematicGacha(gachaProcessData));
    } else {
        // A video has ended late, and another page has the screen by now.
        const GachaV2::GachaSlotCinematicData& opening = gachaProcessData.SlotDatas.front();
        // A video pays for a single opening, so the first entry is the whole result. The reward
        // has been granted already and is only shown here.
        PopGachaRewardDialog(opening.RewardItemId, !opening.IsNew, opening.FinalExtraReward);
    }
}

Task<> GachaManagerV2::RunCinematicGacha(ProcessData data)
{
    // A further draw from the result page finds the scene in place and skips the fades.
    if (_phase != Phase::Shown) {
        _phase = Phase::Entering;
        co_await GachaStage::FadeIn();
        _stage.Show();
        CinematicController().HidePedestal();
        UIManager::Instance().TryClosePage(UIPageId::GachaPageV2, /*needAnim=*/false);
        co_await GachaStage::FadeOut();
        _phase = Phase::Shown;
    }
    UIManager::Instance().TryOpenPage(UIPageId::GachaResultPageV2);
    UIManager::Instance().GetPage<GachaResultPageV2>(UIPageId::GachaResultPageV2)->SetData(data);
}

void GachaManagerV2::ExitGachaCinematicScene()
{
    // During a fade the request is ignored, so two exits can't overlap.
    if (_phase == Phase::Shown)
        _stage.Run(RunExitCinematic());
}

Task<> GachaManagerV2::RunExitCinematic()
{
    _phase = Phase::Leaving;
    co_await GachaStage::FadeIn();
    CloseScene();
    // Entering closed this page, so it has to be opened again.
    if (GachaSystemState::Get().IsActive()) {
        UIManager::Instance().OpenPage(UIPageId::GachaPageV2, /*needAnim=*/false);
    } else {
        HideFunctionArea(false);
        UIManager::Instance().OpenPage(UIPageId::TopInfoPage);
    }
    co_await GachaStage::FadeOut();
    _isFromOtherPage = false;
    _phase = Phase::Off;
}

void GachaManagerV2::AbortGachaCinematic()
{
    _isFromOtherPage = false;
    // The flag above is cleared even if no presentation had begun. A repeated abort ends here.
    if (std::exchange(_phase, Phase::Off) == Phase::Off)
        return;
    // The coroutine has to stop first, or it could open pages after the scene is closed.
    _stage.Stop();
    CloseScene();
}

void GachaManagerV2::CloseScene()
{
    _stage.Hide();
    UIManager::Instance().TryClosePage(UIPageId::GachaResultPageV2, /*needAnim=*/false);
}

} // namespace AppLogic
