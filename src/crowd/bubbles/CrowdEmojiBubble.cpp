/*
 * Shows one reaction of a passenger and closes itself after a while. `SetData` picks the picture
 * and the lifetime, and opening starts the wait; the two may come in either order.
 */
#include "crowd/bubbles/CrowdEmojiBubble.h"

#include "platform/host/Clock.h"
#include "platform/scene/SceneObject.h"
#include "platform/tasks/Running.h"
#include "platform/ui/pictures/Picture.h"

#include <stdexcept>

namespace AppLogic {

void CrowdEmojiBubble::SetData(CrowdEmojiType emojiType, float time)
{
    ImgEmoji->SetSprite(SpriteOf(emojiType));
    // Set either way, so a second call with another type takes the sign away again.
    ProhibitionIcon->SetActive(
        emojiType == CrowdEmojiType::NoQueueAtTheTicketOffice || emojiType == CrowdEmojiType::WaitedTooLong);
    _lastTime = time > 0 ? time : DefaultLastTime;
}

Sprite* CrowdEmojiBubble::SpriteOf(CrowdEmojiType emojiType) const
{
    switch (emojiType) {
    case CrowdEmojiType::NoQueueAtTheTicketOffice:
        return Sprite_queue.Get();
    case CrowdEmojiType::WaitedTooLong:
        return Sprite_aircraft.Get();
    case CrowdEmojiType::GetLuggage:
        return Sprite_GetLuggage.Get();
    case CrowdEmojiType::Sad:
        return Sprite_Sad.Get();
    case CrowdEmojiType::Vomiting:
        return VomitingIcon.Get();
    }
    // The cases cover each named value, so this is reached only by a number cast to the enum that
    // has no name there.
    throw std::invalid_argument("emojiType: " + ToString(emojiType));
}

void CrowdEmojiBubble::OnOpenAfter()
{
    StartFor(*this, CloseWhenTimeIsUp());
}

Task<> CrowdEmojiBubble::CloseWhenTimeIsUp()
{
    // Without an open animation this starts before `SetData`, so the lifetime is read anew in each frame.
    const double start = FrameTime().ScaledTotal;
    co_await Until([&] { return FrameTime().ScaledTotal - start >= _lastTime; });
    CloseSelf();
}

} // namespace AppLogic
