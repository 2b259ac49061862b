#pragma once

#include "liveops/boosts/GameAdditionalFeatureControllerBase.h"

namespace AppLogic {

struct ShopExtraCashPaidEvent {
    int Amount = 0;
};

/// A lump of cash for a video.
class AdditionalFeatureControllerExtraCash final : public GameAdditionalFeatureControllerBase {
public:
    AdditionalFeatureControllerExtraCash() : GameAdditionalFeatureControllerBase(GameAdditionalFeatureId::ExtraCash) { }

    static bool IsFree(); // while the beginner guide shows it
    bool IsFeatureUnlock() const override;
    double CDSecondsLeft() const override;

    void PostponeFeature() override;
    void SetReady();
    void SetReadyForce(); // once, even below its rating

private:
    bool Take() override;
    bool DoFeature();
    void CoolDown(int seconds);
    void OnLockedStateEnter() override { OnCoolingDownStateEnter(); }

    int _currentUsedCD = 0;
    bool _forceFunctionFlag = false;
};

/// A lump of cash from the shop, a few times a day. The only boost whose cool-down outlasts a restart.
class AdditionalFeatureControllerShopExtraCash final : public GameAdditionalFeatureControllerBase {
public:
    AdditionalFeatureControllerShopExtraCash()
        : GameAdditionalFeatureControllerBase(GameAdditionalFeatureId::ShopExtraCash)
    {
    }

    bool IsFeatureUnlock() const override;
    double CDSecondsLeft() const override;

private:
    bool Take() override;
};

/// The shop's daily diamonds. They cost no video.
class AdditionalFeatureControllerShopDiamond final : public GameAdditionalFeatureControllerBase {
public:
    static constexpr int DailyTriggerLimit = 1;
    static constexpr int HintId = 700;

    AdditionalFeatureControllerShopDiamond() : GameAdditionalFeatureControllerBase(GameAdditionalFeatureId::ShopDiamond)
    {
    }

    bool IsFeatureAvailable() const;
    bool IsFeatureUnlock() const override { return true; }
    double CDSecondsLeft() const override;

private:
    bool Take() override;
    void OnWaitingTriggerStateEnter() override;
    void OnCoolingDownStateEnter() override;
};

/// One of the first box's draws by video, offered on the main page.
class AdditionalFeatureControllerFreeCheat final : public GameAdditionalFeatureControllerBase {
public:
    AdditionalFeatureControllerFreeCheat() : GameAdditionalFeatureControllerBase(GameAdditionalFeatureId::FreeCheat) { }

    bool IsFeatureUnlock() const override;
    double CDSecondsLeft() const override;
    void PostponeFeature() override;

private:
    bool IsReady() const override;
    bool Take() override; // answers false in any case: the draw is the gacha's

    int _featureCD = 0;
};

} // namespace AppLogic
