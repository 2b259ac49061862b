#include "ui/pieces/CountDown.h"

#include "app/utility/FormatUtility.h"
#include "platform/core/Numbers.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

void CountDown::Follow(std::function<double()> secondsLeft)
{
    _secondsLeft = std::move(secondsLeft);
    Update();
}

void CountDown::Show(double secondsLeft)
{
    _secondsLeft = nullptr;
    Write(secondsLeft);
}

void CountDown::Enabled()
{
    _shownSeconds.reset(); // the language may have changed meanwhile
}

void CountDown::Update()
{
    if (_secondsLeft)
        Write(_secondsLeft());
}

void CountDown::Write(double secondsLeft)
{
    const int64_t seconds = Ceiling<int64_t>(secondsLeft);
    if (std::exchange(_shownSeconds, seconds) != seconds)
        Value->SetText(FormatUtility::FormatTime(static_cast<double>(seconds)));
}

} // namespace AppLogic
