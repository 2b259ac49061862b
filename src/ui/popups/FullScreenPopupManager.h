#pragma once

#include "app/Prelude.h"
#include "config/rows/Conditions.h"
#include "config/rows/Popups.h"
#include "framework/messages/MessageSystem.h"
#include "ui/pages/UIPageId.h"

#include <map>

namespace AppLogic {

struct FullScreenPopupData {
    int Id = 0; // at most one pop-up of an id is queued
    UIPageId TargetPage{}; // its closing retires the pop-up
    int Sort = 0; // the smallest is shown first
    std::string StateNodeName; // "ShopSystem" shows the offer of the goods item `CustomId`
    std::vector<OneOf<FullScreenPopupTrigger>> Triggers;
    std::vector<OneOf<ConditionBase>> UnlockConditions;
    std::vector<OneOf<FullScreenPopupCd>> CdList;
    int CustomId = 0;
};

/// Shows full-screen offers one at a time, and only while the player is idle on the main page.
class FullScreenPopupManager {
public:
    void Init();
    void Tick() { TryPopup(); }
    void TryPopup();

    /// Queues the pop-up, unless one of its id is queued, a cool-down blocks it or it is still locked.
    void AddPopupEventRuntime(const FullScreenPopupData& data);
    bool CheckCd(const FullScreenPopupData& data) const; // true: no cool-down blocks it

    /// Keeps a pop-up that is queued whenever one of its triggers fires.
    void AddTriggeredPopup(FullScreenPopupData data) { _triggeredPopups.push_back(std::move(data)); }
    void OnTrigger_Login();
    void OnTrigger_SwitchGameToForeground();
    void OnTrigger_ClosePage(UIPageId pageId);

private:
    struct PopupRunner {
        FullScreenPopupData Data;
        bool IsShow = false;
    };

    template <class Fires> void QueueTriggered(Fires fires);
    void OnPageClose(UIPageId pageId);

    std::vector<FullScreenPopupData> _triggeredPopups;
    std::vector<PopupRunner> _runners; // the next to show is the last
    std::map<int, std::vector<double>> _popupTimes; // by id, in Unix seconds
    Subscription _pageClose;
};

} // namespace AppLogic
