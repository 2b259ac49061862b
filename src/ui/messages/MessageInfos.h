#pragma once

#include "app/Prelude.h"
#include "config/ConfigBean.h"
#include "config/rows/Currency.h"
#include "ui/pages/UIPageId.h"

#include <functional>

namespace cfg {
struct GameItem;
}

namespace AppLogic {

/// A notice of one line. Of a text id and a literal text, the id wins unless it is empty.
struct HintToastInfo {
    std::string IconPath;
    std::string DescriptionIdt;
    std::string Description;
    std::optional<int> MessageId; // keeps a notice that the player can repeat from piling up
};

struct AccomplishedToastInfo {
    std::string TitleIdt;
    std::string Title;
    std::string DescriptionIdt;
    std::string Description;
};

enum class TitleIconType { None, CheckMark, ExclamationMark };

/// A question. Its texts are shown as they stand; empty button texts have defaults.
struct MessageDialogInfo {
    TitleIconType TitleType = TitleIconType::None;
    std::string Title;
    std::string Content;
    std::string ConfirmText;
    std::string CancelText;
    bool IsShowCancel = false;
    std::optional<UIPageId> AskedBy; // once this page closes, so does the question
    std::function<void()> OnConfirm;
    std::function<void()> OnCancel; // also for the back key
    std::function<void()> OnClose; // last, however it ends: also when another question takes its place
};

/// What has just been granted.
struct RewardsDisplayData {
    std::vector<GameCurrencyNum> RewardCurrencies;
    std::vector<OneOf<GameItem>> RewardItems;
    std::vector<bool> DuplicateRefunds; // beside `RewardItems`: true for an aircraft that was owned already
};

} // namespace AppLogic
