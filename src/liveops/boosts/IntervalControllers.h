#pragma once

#include "config/enums/AdEventId.h"
#include "liveops/boosts/GameAdditionalFeatureControllerBase.h"

namespace AppLogic {

/// A video for something that happens on the map. Nothing of it is saved.
class AdditionalFeatureControllerInterval : public GameAdditionalFeatureControllerBase {
public:
    AdditionalFeatureControllerInterval(GameAdditionalFeatureId featureId, AdEventId placement)
        : GameAdditionalFeatureControllerBase(featureId), _placement(placement)
    {
    }

    void Init(int triggerSucceedCD, int postponeCD);

    double CDSecondsLeft() const final { return SecondsLeft(_lastTriggeredTimestamp, _currentUsedCD); }
    void PostponeFeature() final { CoolDown(_postponeCD); }

private:
    virtual void OnAdVideoRewardGrant() = 0;
    bool Take() final;
    void CoolDown(int seconds);

    AdEventId _placement;
    int _triggerSucceedCD = 0, _postponeCD = 0, _currentUsedCD = 0;
    double _lastTriggeredTimestamp = 0;
};

/// Guests walk and are served faster for a while.
class CrowdActorSpeedUpController final : public AdditionalFeatureControllerInterval {
public:
    struct CrowdActorSpeedUpBeginEvent { };
    struct CrowdActorSpeedUpEndEvent { };

    CrowdActorSpeedUpController()
        : AdditionalFeatureControllerInterval(GameAdditionalFeatureId::CrowdActorSpeedUp, AdEventId::CrowdActorSpeedUp)
    {
    }

    bool IsFeatureUnlock() const override;
    bool IsInSpeedUp() const { return _isInSpeedUp; }
    double SpeedUpTimeLeft() const;
    void Tick() override;

private:
    void OnAdVideoRewardGrant() override;

    bool _isInSpeedUp = false;
    double _rewardGrantTimestamp = 0;
};

/// One more wave of guests.
class ExtraCrowdActorController final : public AdditionalFeatureControllerInterval {
public:
    ExtraCrowdActorController()
        : AdditionalFeatureControllerInterval(GameAdditionalFeatureId::ExtraCrowdActor, AdEventId::ExtraCrowdActor)
    {
    }

    bool IsFeatureUnlock() const override;

private:
    void OnAdVideoRewardGrant() override;
};

/// For a while more of the season's stars drop, and they pick themselves up.
class ExtraBattlePassStarController final : public AdditionalFeatureControllerInterval {
public:
    struct ExtraBattlePassStarBeginEvent { };
    struct ExtraBattlePassStarEndEvent { };

    ExtraBattlePassStarController()
        : AdditionalFeatureControllerInterval(
              GameAdditionalFeatureId::ExtraBattlePassStar, AdEventId::ExtraBattlePassStar)
    {
    }

    bool IsFeatureUnlock() const override;
    bool IsInEffect() const { return _isInEffect; }
    double EffectTimeLeft() const;
    void Tick() override;

private:
    void OnAdVideoRewardGrant() override;
    void OnLockedStateEnter() override { OnCoolingDownStateEnter(); } // the pass is full, or another map's

    bool _isInEffect = false;
    double _rewardGrantTimestamp = 0;
};

} // namespace AppLogic
