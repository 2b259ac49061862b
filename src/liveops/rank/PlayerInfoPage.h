#pragma once

#include "app/Prelude.h"
#include "framework/messages/Subscriptions.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/NoticePage.h"

namespace AppLogic {

/// The player's name and a few figures of the account.
class PlayerInfoPage final : public StatePage {
public:
    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, PlayerName, Score, CurrentMapNum, LumorasNum, ChapterNum, StageIncomeNum, btnReName);
    }

private:
    void Created() override;
    void OnOpenBefore() override;
    void OnCloseBefore() override;
    void RefreshPanel();

    Link<Label> PlayerName, Score, CurrentMapNum, LumorasNum, ChapterNum, StageIncomeNum;
    Link<Button> btnReName;
    Subscriptions _subscriptions;
};

} // namespace AppLogic
