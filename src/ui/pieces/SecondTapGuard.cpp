#include "ui/pieces/SecondTapGuard.h"

#include "platform/scene/SceneObject.h"
#include "platform/tasks/Running.h"
#include "platform/ui/UiGroup.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

void SecondTapGuard::Enabled()
{
    Listen<PageCloseEvent>([this] { Guard(); });
    Guard();
}

void SecondTapGuard::Guard()
{
    StopAll(*this);
    StartWhileActive(*this, LetASecondTapPass());
}

Task<> SecondTapGuard::LetASecondTapPass()
{
    UiGroup& group = Object().GetOrAdd<UiGroup>(); // leaves the button's look alone
    group.TakesInput = false;
    co_await NextFrame(); // building its page may take long, and the player sees it only then
    co_await UnscaledSeconds(0.7f);
    group.TakesInput = true;
}

} // namespace AppLogic
