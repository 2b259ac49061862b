#pragma once

#include "app/states/AppStateMachine.h"

namespace cfg {
struct EmployeeActorInfo;
}

namespace AppLogic {

/// A state that owns one full-screen page: it opens it, treats the top bar and closes it again, all by its row in
/// FeaturePages.cpp. A feature's state derives from it once it has more to do.
class FeaturePageState : public AppState {
public:
    /// Enters the state, unless its feature is locked: then it refuses in the way that its row says.
    static void TryGoTo(AppStateId stateId, bool pushToStack);

protected:
    void OnActive(Activation& activation) override;
    void OnDeactivate(AppState& targetState) override;
    void OnRemoveFromStack(StateParamBase*) override;

private:
    void Leave();
};

/// Gives a state the entry `TryGoTo(pushToStack)` under its own name.
template <AppStateId Id> class GuardedPageState : public FeaturePageState {
public:
    static void TryGoTo(bool pushToStack) { FeaturePageState::TryGoTo(Id, pushToStack); }
};

using DoubleIncomePageState = GuardedPageState<AppStateId::DoubleIncomePageState>;
using SevenDaySignInDayState = GuardedPageState<AppStateId::SevenDaySignInState>;
using OnlineDurationState = GuardedPageState<AppStateId::OnlineDurationState>;
using GrowthFundSystemState = GuardedPageState<AppStateId::GrowthFundState>;
using RankState = GuardedPageState<AppStateId::RankState>;
using RatingHelpState = GuardedPageState<AppStateId::RatingHelpState>;
using LostFoundPageState = GuardedPageState<AppStateId::LostFoundPageState>;
using NoviceThreeDaySignInPageState = GuardedPageState<AppStateId::NoviceThreeDaySignInPage>;

// Their rows say all that they do
class DataStatisticsState final : public FeaturePageState { };
class ChapterTaskSystemState final : public FeaturePageState { };
class SettingPageState final : public FeaturePageState { };
class PlayerInfoState final : public FeaturePageState { };
class AircraftExchangeState final : public FeaturePageState { };
class GameLevelSwitchState final : public FeaturePageState { };

/// The shop's categories that other pages jump to.
struct ShopCategory {
    static constexpr int None = -1, Packs = 1, Wrenches = 2, Assistants = 3, Diamonds = 4, Cash = 5;
};

class ShopPageState final : public FeaturePageState {
public:
    struct StateParam : StateParamBase {
        int CategoryId = ShopCategory::None;

        static StateParam& New(int categoryId);
    };

    const std::type_info* StateParamType() const override { return &typeid(StateParam); }

    int CategoryId() const { return _categoryId; }
    void ScrollToCategory(int categoryId);

private:
    void OnActive(Activation& activation) override;
    StateParamBase* OnPushToStack() override;

    int _categoryId = ShopCategory::None;
};

/// The offer of one goods item.
class GoodsItemPopCommomPageState final : public FeaturePageState {
public:
    struct StateParam : StateParamBase {
        int ModelId = 0;

        static StateParam& New(int modelId);
    };

    const std::type_info* StateParamType() const override { return &typeid(StateParam); }

private:
    void OnActive(Activation& activation) override;
    StateParamBase* OnPushToStack() override;

    int _modelId = 0;
};

class EmployeeInfoState final : public FeaturePageState {
public:
    struct StateParam : StateParamBase {
        const cfg::EmployeeActorInfo* EmployeeActorInfo = nullptr;

        static StateParam& New(const cfg::EmployeeActorInfo& employee);
    };

    const std::type_info* StateParamType() const override { return &typeid(StateParam); }

private:
    void OnActive(Activation& activation) override;
    void OnDeactivate(AppState& targetState) override;
    StateParamBase* OnPushToStack() override;

    const EmployeeActorInfo* _uiFocusEmployeeActorInfo = nullptr;
};

/// Holds the plain way out back for a few seconds, so that the doubled reward is seen first.
class OfflineEarningsState final : public FeaturePageState {
    void OnActive(Activation& activation) override;
    void OnUpdate() override;

    float _time = 0;
    bool _showExitButton = false;
};

} // namespace AppLogic
