#pragma once

#include "gacha/scene/GachaBoxController.h"
#include "gacha/scene/GachaPedestal.h"
#include "gacha/scene/GachaStage.h"
#include "gacha/slotgroups/GachaProcessData.h"
#include "platform/core/Curve.h"
#include "platform/core/Random.h"
#include "platform/graphics/WorldEffect.h"
#include "platform/motion/Tween.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

class GachaPoolModel;

/// One slot of a group: its aircraft with name and extra reward, dimmed once it is claimed.
class GachaSlotController final : public GachaPedestal {
public:
    template <class F> void Fields(F& f)
    {
        GachaPedestal::Fields(f);
        FIELDS(f, transRoot, imgCheckMark, imgNew, textAircraftName, imgExtraRewardIcon, textExtraRewardValue);
        FIELDS(f, objSpotLightNormal, objSpotLightRare, objSpotLightEpic, objSpotLightLegend);
        FIELDS(f, particleAcquireNormal, particleAcquireRare, particleAcquireEpic, particleAcquireLegend, JumpCurve);
    }

    /// With its spotlight off.
    void SetData(const Gacha::GachaSlotCinematicData& slot);
    void SetSpotLightActive(bool isActive);
    Task<> PlayAcquireAnim();
    void Reset();

private:
    void Disabled() override;

    Link<SceneObject> transRoot, imgCheckMark, imgNew;
    Link<Label> textAircraftName, textExtraRewardValue;
    Link<Picture> imgExtraRewardIcon;
    Link<SceneObject> objSpotLightNormal, objSpotLightRare, objSpotLightEpic, objSpotLightLegend;
    Link<WorldEffect> particleAcquireNormal, particleAcquireRare, particleAcquireEpic, particleAcquireLegend;
    Curve JumpCurve;

    TweenSlot _jump;
};

/// The scene of the slot groups: the focused pool's box, or its row of aircraft while it has one.
class GachaCinematicController final : public GachaScene {
public:
    using Slots = std::vector<Gacha::GachaSlotCinematicData>;

    std::vector<Link<GachaSlotController>> SlotControllers;
    std::vector<Link<GachaBoxController>> boxControllerList;

    template <class F> void Fields(F& f)
    {
        GachaScene::Fields(f);
        FIELDS(f, objBoxAndBottom, SlotControllers, boxControllerList);
    }

    void RefreshData(const GachaPoolModel& pool);
    /// Shows the pool as `RefreshData` does, but lets its box fall in.
    void Focus(const GachaPoolModel& pool);
    void ShowSlots(const Slots& slots);

    // The steps of a draw
    Task<> OpenBox(Slots slots);
    /// Over the unclaimed slots: slowly in turn, then quickly at random, and at last to the drawn one.
    Task<> WanderSpotLight(Gacha::GachaProcessData data);
    Task<> Acquire(int slotIndex);

private:
    void Highlight(int slotIndex);

    Link<SceneObject> objBoxAndBottom;

    Link<GachaBoxController> _focusedBox;
    Random _chance; // its own, so that what is seen never changes what is drawn
};

} // namespace AppLogic
