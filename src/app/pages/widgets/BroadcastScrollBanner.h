#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"
#include "platform/ui/Layout.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/text/Label.h"

#include <string>
#include <vector>

namespace AppLogic {

/// Lets texts run from right to left, one after the other and round again, on two labels that take turns.
/// Without texts the labels run with what they showed last.
class BroadcastScrollBanner final : public Component {
public:
    Link<Label> TextFirst, TextSecond; // the one that is leaving, and the one behind it
    Link<UiRect> RectTextFirst, RectTextSecond;
    Link<UiRow> HorLayout;
    Link<UiRect> RectHorizontalLayout;
    float ScrollSpeed = 0; // canvas units a second

    template <class F> void Fields(F& f)
    {
        FIELDS(f, TextFirst, TextSecond, RectTextFirst, RectTextSecond, HorLayout, RectHorizontalLayout, ScrollSpeed);
    }

    /// What is on its way finishes its run; `ReloadData` starts anew with the first text.
    void SetData(std::vector<std::string> texts) { _allStringNeedToDisplay = std::move(texts); }
    void ReloadData();
    void ClearText();
    void StartScroll() { _isScrolling = true; }
    void StopScroll() { _isScrolling = false; }

protected:
    void LateUpdate() override;

private:
    bool CheckIsFirstTextOutOfMask() const;
    void SwitchToNextText();
    void LoadCurrentText(bool isForce);

    std::vector<std::string> _allStringNeedToDisplay;
    size_t _currentDisplayIndex = 0;
    bool _isScrolling = false;
};

} // namespace AppLogic
