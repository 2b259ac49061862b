#pragma once

#include "app/states/AppStateMachine.h"
#include "ui/pages/UIPageId.h"

#include <array>
#include <optional>

namespace AppLogic {

/// What entering a state does to the top bar.
enum class TopBar { Untouched, Open, OpenAnimated, OpenAnimatedIfClosed, Centred, Raise, Close };

void TreatTopBar(TopBar treatment);

/// Keeps the player out of a feature until it unlocks.
struct FeatureLock {
    bool (*IsOpen)() = nullptr;
    int (*UnlockRating)() = nullptr; // a refusal names it in a toast,
    const char* RefusalLog = nullptr; // or else writes this line, or is silent
    const char* EnteredLocked = nullptr; // the error when a caller has skipped the check; {0}: the state before
};

/// All that tells one `FeaturePageState` from another.
struct FeaturePage {
    AppStateId State;
    std::optional<UIPageId> Page; // none: the feature's manager opens and closes it
    TopBar Bar = TopBar::Untouched;
    std::array<std::optional<UIPageId>, 2> AlsoCloses{};
    bool StaysWhileCovered = false; // the page stays open below a state that is pushed over it
    FeatureLock Lock;
    void (*OnEnter)() = nullptr;
    void (*OnLeave)() = nullptr;

    /// Throws for a state that has no row.
    static const FeaturePage& Of(AppStateId state);
    /// For a sheet that is lower than what may lie below it. On the way back each state opens its page again.
    static void CloseCovered();

    void ClosePages() const;
};

} // namespace AppLogic
