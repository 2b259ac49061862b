#pragma once

#include "app/Prelude.h"
#include "config/enums/CurrencyEnums.h"
#include "platform/scene/SceneObject.h"
#include "platform/tasks/Task.h"

#include <functional>

namespace AppLogic {

NAMED_ENUM(FlyEffectsType, int, Cash, Diamond, Gold, Widget, AircraftFragmentRare, AircraftFragmentEpic,
    AircraftFragmentLegend, Wrench, OrderResource1, OrderResource2, OrderResource3, OrderResource4, BattlePassStar, Exp,
    AdvancedWidget, SliverWrench, GoldWrench, RankPoints, TurntableRaffleTicket, AircraftFragmentNormal);

struct FlyOptions {
    Ref<SceneObject> Start; // none: `FocusedEndTarget`, else the default target
    Ref<SceneObject> End; // none: the counter of that kind
    std::function<void()> OnDataChange; // the first icon has landed
    std::function<void()> OnEffectFinish;
    bool IsMute = false;
};

/// Flies a reward's icons to their counter. Credit the currency without its message: the first icon to land sends it.
class CurrencyGainEffectHelper final : public Component {
public:
    Link<SceneObject> defaultEndTarget;
    Ref<SceneObject> FocusedEndTarget; // where the next flight without a start begins

    template <class F> void Fields(F& f) { FIELDS(f, defaultEndTarget); }

    void Init();

    static bool CanFly(GameCurrencyType currencyType);
    /// Throws for ad tickets, which have no effect.
    void FlyItem(GameCurrencyType currencyType, FlyOptions options = {});
    void FlyItem(FlyEffectsType type, FlyOptions options = {});
    /// From where a point of the map is seen.
    void FlyItemWorld(FlyEffectsType type, Vec3 startPos, FlyOptions options = {});

    SceneObject& GetGlobalRatingTarget() const { return GetFallBackEndTarget(FlyEffectsType::Exp); }

private:
    Task<> Fly(FlyEffectsType type, Vec3 start, FlyOptions options);
    SceneObject& GetFallBackEndTarget(FlyEffectsType type) const;

    Link<SceneObject> _effectLayer;
};

} // namespace AppLogic
