#include "ui/popups/FullScreenPopupManager.h"

#include "app/App.h"
#include "app/states/FeaturePageStates.h"
#include "app/utility/ConditionUtility.h"
#include "framework/time/AppTimeUtil.h"
#include "progression/guides/TutorialManager.h"
#include "shop/GoodsItemManager.h"
#include "ui/pages/UIPage.h"
#include "ui/popups/TriggeredEventManager.h"

#include <algorithm>

namespace AppLogic {

static bool OffersGoods(const FullScreenPopupData& data)
{
    return data.StateNodeName == "ShopSystem";
}

static bool IsOnSale(int goodsId)
{
    const GoodsItemModel* goods = App::Instance().GoodsItemManager().TryGetGoodsItemModel(goodsId);
    return goods && goods->IsAvailable();
}

void FullScreenPopupManager::Init()
{
    _pageClose =
        MessageSystem::Subscribe<PageCloseEvent>([this](const PageCloseEvent& e) { OnPageClose(e.Page->ID()); });
}

void FullScreenPopupManager::AddPopupEventRuntime(const FullScreenPopupData& data)
{
    if (std::ranges::any_of(_runners, [&](const PopupRunner& runner) { return runner.Data.Id == data.Id; }))
        return;
    if (!CheckCd(data) || !ConditionUtility::Check(data.UnlockConditions))
        return;

    const auto sortOf = [](const PopupRunner& runner) { return runner.Data.Sort; };
    _runners.insert(std::ranges::upper_bound(_runners, data.Sort, std::greater(), sortOf), {data});
}

bool FullScreenPopupManager::CheckCd(const FullScreenPopupData& data) const
{
    const auto found = _popupTimes.find(data.Id);
    const auto times = found == _popupTimes.end() ? std::span<const double>() : found->second;

    return std::ranges::none_of(data.CdList, [&](const OneOf<FullScreenPopupCd>& cd) {
        if (const auto* daily = cd->As<FullScreenPopupCd_DailyPopupCount>()) {
            const auto firstOfToday = std::ranges::lower_bound(times, AppTimeUtil::GetTodayStartTimeStamp());
            return times.end() - firstOfToday >= daily->Value;
        }
        if (const auto* pause = cd->As<FullScreenPopupCd_Time>())
            return !times.empty() && AppTimeUtil::GetNow() - times.back() < pause->Value;
        throw std::logic_error("Unknown FullScreenPopupCd Type: " + std::to_string(cd->GetTypeId()));
    });
}

void FullScreenPopupManager::TryPopup()
{
    if (_runners.empty() || _runners.back().IsShow)
        return;
    const TriggeredEventManager& popups = App::Instance().TriggeredEventManager();
    if (popups.AnyTriggeredEventInQueue() || popups.HasActiveTriggeredEvent() || TutorialManager::IsGuideRunning())
        return;
    if (!AppStateMachine::Instance().IsActive(AppStateId::Sim_MainPageState))
        return;

    PopupRunner& runner = _runners.back();
    if (OffersGoods(runner.Data) && !IsOnSale(runner.Data.CustomId)) // bought or expired while it waited
        return _runners.pop_back();

    runner.IsShow = true;
    _popupTimes[runner.Data.Id].push_back(AppTimeUtil::GetNow());
    if (OffersGoods(runner.Data)) {
        AppStateMachine::Instance().GoTo(AppStateId::GoodsItemPopCommomPageState, /*pushToStack=*/false,
            GoodsItemPopCommomPageState::StateParam::New(runner.Data.CustomId));
    }
}

template <class Fires> void FullScreenPopupManager::QueueTriggered(Fires fires)
{
    for (auto popup = _triggeredPopups.rbegin(); popup != _triggeredPopups.rend(); ++popup) {
        if (std::ranges::any_of(popup->Triggers, [&](const auto& trigger) { return fires(*trigger); }))
            AddPopupEventRuntime(*popup);
    }
}

void FullScreenPopupManager::OnTrigger_Login()
{
    QueueTriggered([](const ConfigBean& trigger) { return trigger.Is<FullScreenPopupTrigger_Login>(); });
}

void FullScreenPopupManager::OnTrigger_SwitchGameToForeground()
{
    QueueTriggered(
        [](const ConfigBean& trigger) { return trigger.Is<FullScreenPopupTrigger_SwitchGameToForeground>(); });
}

void FullScreenPopupManager::OnTrigger_ClosePage(UIPageId pageId)
{
    QueueTriggered([pageId](const ConfigBean& trigger) {
        const auto* closing = trigger.As<FullScreenPopupTrigger_ClosePage>();
        return closing && closing->TargetPage == pageId;
    });
}

void FullScreenPopupManager::OnPageClose(UIPageId pageId)
{
    OnTrigger_ClosePage(pageId);
    if (!_runners.empty() && _runners.back().Data.TargetPage == pageId)
        _runners.pop_back();
}

} // namespace AppLogic
