#include "progression/guides/TutorialEmojiBubble.h"

#include "platform/tasks/Running.h"

namespace AppLogic {

void TutorialEmojiBubble::DelayCloseSelf(float delay)
{
    StartFor(*this, CloseAfter(delay));
}

Task<> TutorialEmojiBubble::CloseAfter(float delay)
{
    co_await Until([this] { return _openAfter; });
    co_await RealSeconds(delay);
    CloseSelf();
}

} // namespace AppLogic
