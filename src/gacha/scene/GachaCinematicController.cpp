/*
 * Shows either the focused pool's box or its row of slots, and plays the steps of a draw.
 * RefreshData, alone or through Focus, chooses _focusedBox, so one of them has to run before
 * OpenBox. ShowSlots switches between the two views, and an empty list brings back the box.
 * OpenBox, WanderSpotLight and Acquire are separate tasks which the caller puts in order; the last
 * two move the light through Highlight.
 */
#include "gacha/scene/GachaCinematicController.h"

#include "app/App.h"
#include "app/utility/FormatUtility.h"
#include "config/TableManager.h"
#include "config/rows/Aircraft.h"
#include "framework/audio/AudioManager.h"
#include "framework/localization/UiUtility.h"
#include "gacha/slotgroups/GachaPoolModel.h"
#include "platform/graphics/WorldEffect.h"
#include "platform/scene/SceneObject.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

void GachaSlotController::SetData(const Gacha::GachaSlotCinematicData& slot)
{
    // Has to come first: it sets the quality and the actor that SetDim works on, and it ends by
    // undimming, which would undo an earlier SetDim.
    ShowAircraft(slot.RewardItemId);
    SetDim(slot.IsClaimed);
    imgCheckMark->SetActive(slot.IsClaimed);
    imgNew->SetActive(slot.IsNew);
    textAircraftName->SetText(UiUtility::GetText(TableManager::Tables().TbAircraft.Get(slot.RewardItemId).NameIdt));
    imgExtraRewardIcon->SetSprite(slot.FinalExtraReward.GetCurrencySprite());
    textExtraRewardValue->SetText("x" + FormatUtility::FormatNumber(static_cast<double>(slot.FinalExtraReward.Num)));
    Reset();
}

void GachaSlotController::SetSpotLightActive(bool isActive)
{
    const SceneObject& own = OfQuality(objSpotLightNormal, objSpotLightRare, objSpotLightEpic, objSpotLightLegend);
    // Goes through the four lights, not just the slot's own, because the slot may have shown an
    // aircraft of another quality before.
    for (const Link<SceneObject>& light : {objSpotLightNormal, objSpotLightRare, objSpotLightEpic, objSpotLightLegend})
        light->SetActive(isActive && light.Get() == &own);
}

Task<> GachaSlotController::PlayAcquireAnim()
{
    AudioManager::PlaySound(AudioClipName::OpenBox2);
    _jump = Scale(*transRoot, 1, 1.2f, {.Seconds = 0.3f, .Shape = &JumpCurve});
    // The particles wait for the end of the 0.3 s jump, and the task then lasts another 0.8 s, so
    // a caller is held for about 1.1 s.
    co_await _jump;
    OfQuality(particleAcquireNormal, particleAcquireRare, particleAcquireEpic, particleAcquireLegend).Play();
    co_await RealSeconds(0.8);
}

void GachaSlotController::Reset()
{
    _jump = Scale(*transRoot, 1.f, {.Seconds = 0.3f, .Easing = Ease::OutSine});
    SetSpotLightActive(false);
}

void GachaSlotController::Disabled()
{
    // Stopped before the scale is set, or a slot hidden in mid-jump could come back at the wrong
    // size.
    _jump.Stop();
    if (transRoot)
        transRoot->SetLocalScale(Vec3(1));
}

void GachaCinematicController::RefreshData(const GachaPoolModel& pool)
{
    for (const Link<GachaBoxController>& box : boxControllerList) {
        box->Object().SetActive(box->PoolId == pool.Id());
        // If no box carries the pool's id, the former focus stays.
        if (box->PoolId == pool.Id())
            _focusedBox = box;
    }
    ShowSlots(pool.Slots());
    if (!pool.HasGachaSlotGroupNow())
        _focusedBox->SetBoxOpen(false);
}

void GachaCinematicController::Focus(const GachaPoolModel& pool)
{
    RefreshData(pool);
    if (!pool.HasGachaSlotGroupNow())
        _focusedBox->StartFall();
}

void GachaCinematicController::ShowSlots(const Slots& slots)
{
    objBoxAndBottom->SetActive(slots.empty());
    for (size_t i = 0; i < SlotControllers.size(); ++i) {
        SlotControllers[i]->Object().SetActive(i < slots.size());
        if (i < slots.size())
            SlotControllers[i]->SetData(slots[i]);
    }
}

Task<> GachaCinematicController::OpenBox(Slots slots)
{
    constexpr Colour CloudWhite{1, 0.992f, 0.973f, 1};
    AudioManager::PlaySound(AudioClipName::OpenBox);
    // Hides the slots and activates the box again, so that its opening can be seen.
    ShowSlots({});
    co_await _focusedBox->PlayOpen();
    co_await App::Instance().CameraFadeIn(0.33f, CloudWhite);
    // Done between the two fades, so that the white cover hides the change from box to slots.
    ShowSlots(slots);
    co_await App::Instance().CameraFadeOut(0.75f, CloudWhite);
}

Task<> GachaCinematicController::WanderSpotLight(Gacha::GachaProcessData data)
{
    constexpr float SlowSeconds = 0.33f, FastSeconds = 0.2f;
    // A new group gets 4 slow and 4 fast steps, 4 * 0.33 + 4 * 0.2 = 2.12 s; otherwise it is 3 and
    // 3, or 1.59 s.
    const int steps = data.IsCreateSlotGroup ? 4 : 3; // at each speed

    std::vector<int> open;
    for (int i = 0; i < std::ssize(data.BeforeRollSlotDatas); ++i) {
        if (!data.BeforeRollSlotDatas[i].IsClaimed)
            open.push_back(i);
    }
    // At least one slot must be unclaimed, since this count is the divisor below.
    const int count = static_cast<int>(open.size());

    for (int step = 0, at = -1; step < 2 * steps; ++step) {
        const bool isSlow = step < steps;
        // Starting from -1, the slow steps light open[0], open[1] and so on, and wrap at the end:
        // with 3 open slots the fourth step is back at open[0].
        at = (at + (isSlow ? 1 : _chance.Int(1, count))) % count; // never the same twice
        // The last step ignores the wandering index, so the light ends on the drawn slot. That
        // index counts claimed slots too, whereas `at` has to be translated through `open`.
        Highlight(step + 1 < 2 * steps ? open[at] : data.RolledSlotDataIndex);
        co_await Seconds(isSlow ? SlowSeconds : FastSeconds);
        AudioManager::PlaySound(AudioClipName::OpenBoxLight);
    }
}

Task<> GachaCinematicController::Acquire(int slotIndex)
{
    Highlight(slotIndex);
    co_await SlotControllers.at(slotIndex)->PlayAcquireAnim();
}

void GachaCinematicController::Highlight(int slotIndex)
{
    // An index outside the row simply turns the lights off.
    for (int i = 0; i < std::ssize(SlotControllers); ++i)
        SlotControllers[i]->SetSpotLightActive(i == slotIndex);
}

} // namespace AppLogic
