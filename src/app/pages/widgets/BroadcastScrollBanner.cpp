/*
 * Moves a row of two labels to the left each frame and, once the first has left the mask, shifts
 * the row back and passes the texts on. The list can be replaced in mid-run, because the index is
 * wrapped by the new size at the next switch.
 */
#include "app/pages/widgets/BroadcastScrollBanner.h"

#include "platform/host/Clock.h"
#include "platform/ui/Layout.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

void BroadcastScrollBanner::ReloadData()
{
    _currentDisplayIndex = 0;
    LoadCurrentText(/*isForce=*/true);
    RectHorizontalLayout->SetX(0);
}

void BroadcastScrollBanner::ClearText()
{
    constexpr std::string_view Blank = "             "; // keeps a width to scroll by
    TextFirst->SetText(Blank);
    TextSecond->SetText(Blank);
}

void BroadcastScrollBanner::LateUpdate()
{
    if (!_isScrolling)
        return;
    if (CheckIsFirstTextOutOfMask())
        SwitchToNextText();
    RectHorizontalLayout->SetX(RectHorizontalLayout->Position().x - ScrollSpeed * FrameTime().Unscaled);
}

bool BroadcastScrollBanner::CheckIsFirstTextOutOfMask() const
{
    // With a width of 200, left padding 10 and spacing 30, the switch comes at x = -240.
    // SwitchToNextText then adds 230, giving -10, which puts the first label exactly where the
    // second was.
    return -RectHorizontalLayout->Position().x >= RectTextFirst->Width() + HorLayout->Padding.Left + HorLayout->Spacing;
}

// The first label takes the second one's text and place, so nothing is seen to jump.
void BroadcastScrollBanner::SwitchToNextText()
{
    // The shift must come before new text is loaded, as it needs the width of the text that has
    // just left.
    RectHorizontalLayout->SetX(RectHorizontalLayout->Position().x + RectTextFirst->Width() + HorLayout->Spacing);
    if (_allStringNeedToDisplay.empty())
        return;
    _currentDisplayIndex = (_currentDisplayIndex + 1) % _allStringNeedToDisplay.size();
    LoadCurrentText(/*isForce=*/false);
}

void BroadcastScrollBanner::LoadCurrentText(bool isForce)
{
    const std::vector<std::string>& texts = _allStringNeedToDisplay;
    // Also catches an empty list, which would otherwise mean a remainder by zero below.
    if (_currentDisplayIndex >= texts.size())
        return;
    TextFirst->SetText(isForce ? texts[_currentDisplayIndex] : TextSecond->Text());
    TextSecond->SetText(texts[(_currentDisplayIndex + 1) % texts.size()]);
}

} // namespace AppLogic
