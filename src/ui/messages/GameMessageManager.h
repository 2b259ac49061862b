#pragma once

#include "ui/messages/MessageInfos.h"

namespace AppLogic {

class AccomplishedToast;
class BulletBarList;
class HintToast;

/// How every feature tells the player something: toasts, the main page's bars, dialogs and the quick-buy pages.
class GameMessageManager {
public:
    /// Opens the two toast pages, which stay open for the rest of the run.
    static void Init();
    static void Tick();

    /// Dropped while one with its id shows or waits; one without an id, while another without one waits.
    static void AddHintToast(HintToastInfo newInfo);
    static void AddAccomplishedToast(AccomplishedToastInfo newInfo);

    // Bars that arrive while the main page is away are discarded
    static void AddTipMessage(int value);
    static void AddAircraftActionMessage(int terminalNumber, std::string aircraftNameIdt, int cash);

    // Each refills its page when that is open already
    static void OpenMessageDialogPage(MessageDialogInfo info);
    static void OpenRewardsDialogPage(const RewardsDisplayData& info);
    static void OpenQuickCashPage(int64_t requireCashAmount);
    static void OpenQuickDiamondPage(int64_t requireDiamondAmount);
    static void OpenQuickOrderResourcesPage(std::vector<GameCurrencyNum> requireOrderResources);

    // The views announce themselves when they are created; until then their messages wait
    static void SetHintToast(HintToast& toast);
    static void SetAccomplishedToast(AccomplishedToast& toast);
    static void SetBulletBarLists(BulletBarList& tips, BulletBarList& flights);

private:
    static void AddDebugPanel();
};

} // namespace AppLogic
