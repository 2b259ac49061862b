#include "app/states/FeaturePageStates.h"

#include "app/App.h"
#include "app/analytics/AnalyticsManager.h"
#include "app/states/FeaturePages.h"
#include "app/states/StateParams.h"
#include "config/rows/Employees.h"
#include "framework/localization/UiUtility.h"
#include "orders/employees/EmployeeInfoPage.h"
#include "platform/core/Log.h"
#include "platform/core/Text.h"
#include "shop/ShopPages.h"
#include "ui/messages/GameMessageManager.h"
#include "ui/pages/UIManager.h"

namespace AppLogic {

void FeaturePageState::TryGoTo(AppStateId stateId, bool pushToStack)
{
    const FeatureLock& lock = FeaturePage::Of(stateId).Lock;
    if (!lock.IsOpen || lock.IsOpen())
        AppStateMachine::Instance().GoTo(stateId, pushToStack);
    else if (lock.UnlockRating) {
        const std::string rating = std::to_string(lock.UnlockRating());
        GameMessageManager::AddHintToast({.Description = UiUtility::GetText("General_SystemUnlock", rating)});
    } else if (lock.RefusalLog)
        Log::Info(lock.RefusalLog);
}

void FeaturePageState::OnActive(Activation& activation)
{
    const FeaturePage& feature = FeaturePage::Of(StateId());
    if (feature.Lock.EnteredLocked && !feature.Lock.IsOpen()) {
        if (activation.FromRevert) // the feature has ended while another state covered it
            return StateMachine().RevertToPreviousState();
        const AppState* from = activation.FromState;
        throw std::logic_error(Fill(feature.Lock.EnteredLocked, from ? ToString(from->StateId()) : ""));
    }

    UIManager& ui = App::Instance().UIManager();
    if (feature.Page && !ui.TryOpenPage(*feature.Page))
        ui.MovePageToLayerTop(*feature.Page);
    if (feature.OnEnter)
        feature.OnEnter();
    TreatTopBar(feature.Bar);
}

void FeaturePageState::OnDeactivate(AppState&)
{
    if (!FeaturePage::Of(StateId()).StaysWhileCovered || !StateMachine().IsInStateStack(StateId()))
        Leave();
}

void FeaturePageState::OnRemoveFromStack(StateParamBase*)
{
    if (FeaturePage::Of(StateId()).StaysWhileCovered && !IsActive())
        Leave();
}

void FeaturePageState::Leave()
{
    const FeaturePage& feature = FeaturePage::Of(StateId());
    feature.ClosePages();
    if (feature.OnLeave)
        feature.OnLeave();
}

ShopPageState::StateParam& ShopPageState::StateParam::New(int categoryId)
{
    return TemporaryParam(&StateParam::CategoryId, categoryId);
}

void ShopPageState::OnActive(Activation& activation)
{
    FeaturePageState::OnActive(activation);
    ScrollToCategory(activation.Param<StateParam>().CategoryId);
}

void ShopPageState::ScrollToCategory(int categoryId)
{
    _categoryId = categoryId;
    UIManager::Instance().GetPage<ShopPage>(UIPageId::ShopPage)->ScrollToCategory(categoryId);
}

StateParamBase* ShopPageState::OnPushToStack()
{
    return &PersistentParam(&StateParam::CategoryId, _categoryId);
}

GoodsItemPopCommomPageState::StateParam& GoodsItemPopCommomPageState::StateParam::New(int modelId)
{
    return TemporaryParam(&StateParam::ModelId, modelId);
}

void GoodsItemPopCommomPageState::OnActive(Activation& activation)
{
    _modelId = activation.Param<StateParam>().ModelId;
    FeaturePageState::OnActive(activation);
    UIManager::Instance().GetPage<GoodsItemPopCommomPage>(UIPageId::GoodsItemPopCommomPage)->SetModelId(_modelId);
}

StateParamBase* GoodsItemPopCommomPageState::OnPushToStack()
{
    return &PersistentParam(&StateParam::ModelId, _modelId);
}

EmployeeInfoState::StateParam& EmployeeInfoState::StateParam::New(const cfg::EmployeeActorInfo& employee)
{
    return TemporaryParam(&StateParam::EmployeeActorInfo, &employee);
}

void EmployeeInfoState::OnActive(Activation& activation)
{
    _uiFocusEmployeeActorInfo = activation.Param<StateParam>().EmployeeActorInfo;
    UIPage& page = UIManager::Instance().OpenPage(UIPageId::EmployeeInfoPage, /*needAnim=*/!activation.FromRevert);
    page.As<EmployeeInfoPage>().SetData(*_uiFocusEmployeeActorInfo);
    AnalyticsManager::OnEmployeeInfoPageOpen(_uiFocusEmployeeActorInfo->Id);
}

void EmployeeInfoState::OnDeactivate(AppState& targetState)
{
    _uiFocusEmployeeActorInfo = nullptr;
    FeaturePageState::OnDeactivate(targetState);
}

StateParamBase* EmployeeInfoState::OnPushToStack()
{
    return &PersistentParam(&StateParam::EmployeeActorInfo, _uiFocusEmployeeActorInfo);
}

} // namespace AppLogic
