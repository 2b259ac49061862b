/*
 * Runs the scene behind the page: its entry, its exit and the presentation of a draw, each as a
 * coroutine on _stage. By the time a presentation starts, the draw has been granted, so stopping
 * it loses only the show and its reward dialog. _isInCinematic is set when the presentation begins
 * and cleared in EndCinematic, which both the normal end and an abort must reach. Until then,
 * further presentations and changes of focus are refused.
 */
#include "gacha/slotgroups/GachaManager.h"

#include "framework/utility/GameSettingsPrefs.h"
#include "gacha/GachaRewards.h"
#include "gacha/GachaSystemState.h"
#include "gacha/scene/GachaCinematicController.h"
#include "gacha/ui/GachaPage.h"

namespace AppLogic {

static constexpr std::string_view GachaSkipProcessKey = "Gacha_SkipProcess";

bool GachaManager::GetCinematicSkip()
{
    return GameSettingsPrefs::GetBool(GachaSkipProcessKey);
}

void GachaManager::SetCinematicSkip(bool isSkip)
{
    GameSettingsPrefs::SetBool(GachaSkipProcessKey, isSkip);
}

GachaCinematicController& GachaManager::CinematicController() const
{
    // Throws std::bad_cast if the scene is of another type, as the cast is to a reference.
    return dynamic_cast<GachaCinematicController&>(_stage.Scene());
}

void GachaManager::EnterGachaCinematicScene()
{
    _stage.Run(DoEnterGachaCinematicProcess());
}

Task<> GachaManager::DoEnterGachaCinematicProcess()
{
    co_await GachaStage::FadeIn();
    _stage.Show();
    // Done between the two fades, so that the scene has the right pool before it is revealed.
    CinematicController().Focus(PlayerFocusedGachaPoolModel());
    co_await GachaStage::FadeOut();
}

void GachaManager::ExitGachaCinematicScene()
{
    if (_stage.IsShown())
        _stage.Run(DoExitGachaCinematicProcess());
    else
        _stage.Stop(); // it may be on its way in
}

Task<> GachaManager::DoExitGachaCinematicProcess()
{
    co_await GachaStage::FadeIn();
    _stage.Hide();
    co_await GachaStage::FadeOut();
}

void GachaManager::StartGachaCinematic(const ProcessData& data)
{
    if (GachaSystemState::Get().IsActive() && !_isInCinematic)
        _stage.Run(RunCinematicDraw(data));
}

// Takes the data by value: the coroutine's frame then holds its own copy, where a reference would
// dangle once the caller's result is gone.
Task<> GachaManager::RunCinematicDraw(ProcessData data)
{
    _isInCinematic = true;
    GachaPage::IfOpen()->SetStyle_InCinematic();
    GachaCinematicController& scene = CinematicController();
    if (!_stage.IsShown()) { // a video has ended while the scene was on its way in
        _stage.Show();
        scene.Focus(PlayerFocusedGachaPoolModel());
    }

    if (data.IsCreateSlotGroup)
        co_await scene.OpenBox(data.BeforeRollSlotDatas);
    else
        scene.ShowSlots(data.BeforeRollSlotDatas);
    // The last open slot leaves nothing to choose between. With five slots and four claimed, the
    // draw number is 5, equal to the size, and the light does not wander.
    if (!GetCinematicSkip() && !data.CheckIsLastValidSlot())
        co_await scene.WanderSpotLight(data);
    co_await scene.Acquire(data.RolledSlotDataIndex);

    PopGachaRewardDialog(data.Obtained().RewardItemId, !data.Obtained().IsNew, data.Obtained().FinalExtraReward);
    EndCinematic();
}

void GachaManager::AbortGachaCinematic()
{
    if (!_isInCinematic)
        return;
    _stage.Stop();
    // The stopped coroutine no longer reaches its own call, and without this one the flag would
    // stay set and block later draws.
    EndCinematic();
    if (!AppStateMachine::Instance().IsInStateStack(AppStateId::GachaSystemState))
        _stage.Hide();
}

void GachaManager::EndCinematic()
{
    _isInCinematic = false;
    // The page may have closed in the meantime, but the scene is refreshed either way.
    if (GachaPage* page = GachaPage::IfOpen()) {
        page->SetStyle_Normal();
        page->RefreshData();
    }
    CinematicController().RefreshData(PlayerFocusedGachaPoolModel());
}

void GachaManager::OnSlotGrpTimeRunOut()
{
    // During a presentation the scene keeps the slots of that draw. EndCinematic refreshes it
    // afterwards.
    if (_stage.IsShown() && !_isInCinematic)
        CinematicController().RefreshData(PlayerFocusedGachaPoolModel());
}

} // namespace AppLogic
