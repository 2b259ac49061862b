#pragma once

#include "app/Prelude.h"
#include "platform/core/Enums.h"

namespace AppLogic {

class GameAdditionalFeatureManager;
struct GameAdditionalFeatureConfig;

NAMED_ENUM(GameAdditionalFeatureId, int, ExtraCash, CrowdActorSpeedUp, ExtraCrowdActor, ExtraBattlePassStar,
    ShopDiamond, ShopExtraCash, Invest, FreeCheat);

enum class GameAdditionalFeatureState { Locked = 100, WaitingTrigger = 200, CoolingDown = 300 };

struct GameAdditionalFeatureReadyEvent {
    GameAdditionalFeatureId FeatureId{};
};

/// Some boosts send it on being locked, too.
struct GameAdditionalFeatureCoolDownEvent {
    GameAdditionalFeatureId FeatureId{};
};

/// The shop's extra cash was taken; its video may still be running.
struct GameAdditionalFeatureTriggerEvent {
    GameAdditionalFeatureId FeatureId{};
};

/// One boost: locked, on offer or cooling down. It announces every change.
class GameAdditionalFeatureControllerBase {
public:
    const GameAdditionalFeatureId FeatureId;

    explicit GameAdditionalFeatureControllerBase(GameAdditionalFeatureId featureId) : FeatureId(featureId) { }
    virtual ~GameAdditionalFeatureControllerBase() = default;

    GameAdditionalFeatureState CurrentState() const { return _currentState; } // as last announced
    bool IsOffered() const { return _currentState == GameAdditionalFeatureState::WaitingTrigger; }
    GameAdditionalFeatureState GetCurrentState() const;
    virtual bool IsFeatureUnlock() const = 0;
    virtual double CDSecondsLeft() const = 0;

    void UpdateState();
    virtual void Tick() { UpdateState(); }

    /// The player takes the offer, if it stands. A cool-down starts with the video, not with its reward.
    bool TriggerFeature();
    /// The player declines it.
    virtual void PostponeFeature() { }

protected:
    static const GameAdditionalFeatureConfig& Config();
    static GameAdditionalFeatureManager& Manager();
    static bool HasRating(int unlockLevel);
    static double SecondsLeft(double timeStamp, int seconds); // not below 0

    virtual bool IsReady() const { return CDSecondsLeft() <= 0; }
    virtual bool Take() = 0;

    virtual void OnLockedStateEnter() { }
    virtual void OnWaitingTriggerStateEnter();
    virtual void OnCoolingDownStateEnter();

private:
    GameAdditionalFeatureState _currentState{}; // none of the three, so the first look is a change
};

} // namespace AppLogic
