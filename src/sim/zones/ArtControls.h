#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"
#include "records/layout/SimRecords.h"

#include <vector>

namespace Platform {
class WorldEffect;
}

namespace AppLogic {

struct ArtUpgradableItemLevelInfo {
    int Level = 0;
    Link<SceneObject> Art;

    template <class F> void Fields(F& f) { FIELDS(f, Level, Art); }
};

/// Shows the look of the highest level that is reached. Looks of one level show together.
class ArtControlUpgradable final : public Component {
public:
    std::vector<ArtUpgradableItemLevelInfo> UpgradableItemLevelArts;

    template <class F> void Fields(F& f) { FIELDS(f, UpgradableItemLevelArts); }

    void UpdateArt(int targetLevel);
    void DisableAllArt();
    /// The first look of the highest level up to that one; none when all lie above it.
    const ArtUpgradableItemLevelInfo* TryGetMaxAvailableArt(int targetLevel) const;
    const ArtUpgradableItemLevelInfo* CurrentActiveArt() const { return _currentActiveArt; } // none while nothing shows
    /// The present look; of what isn't built yet, the first that it will get. May be none.
    SceneObject* ArtUsedForHighlight() const { return _artUsedForHighlight.Get(); }

private:
    const ArtUpgradableItemLevelInfo* _currentActiveArt = nullptr;
    Link<SceneObject> _artUsedForHighlight;
};

/// What the player could do with a zone next.
struct DevZoneProspects {
    bool CanBuild = false, CanUpgrade = false, CannotBuild = false;
};

/// Switches objects by the state of their zone.
class ArtControlDevZoneState final : public Component {
public:
    using Arts = std::vector<Link<SceneObject>>;

    Arts BeforeBuildArts, BuiltArts, UpgradingArts, CanBuildArts, CannotBuildArts, CanUpgradeArts;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, BeforeBuildArts, BuiltArts, UpgradingArts, CanBuildArts, CannotBuildArts, CanUpgradeArts);
    }

    void UpdateState(DevZoneState state, DevZoneProspects prospects = {});
    DevZoneState CurrentState() const { return _currentState; }

private:
    DevZoneState _currentState = DevZoneState::Inactive;
};

/// Plays the effects below it when its zone or facility gains a level. They may be inactive until then.
class ArtControlUpgradeParticle final : public Component {
public:
    void Play();

private:
    void Started() override;

    std::vector<WorldEffect*> _topEffects;
};

/// Plays the active effects below it when its zone reaches the last level.
class ArtControlReachMaxLvParticle final : public Component {
public:
    void Play();

private:
    void Started() override;

    std::vector<WorldEffect*> _topEffects;
};

/// Objects that are there only while their zone or facility is.
class GamePlayControlEnableWhenBuilt final : public Component {
public:
    std::vector<Link<SceneObject>> EnableWhenBuiltObjList;

    template <class F> void Fields(F& f) { FIELDS(f, EnableWhenBuiltObjList); }

    void Set(bool isBuilt);
};

} // namespace AppLogic
