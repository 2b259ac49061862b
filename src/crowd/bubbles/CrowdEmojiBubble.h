#pragma once

#include "app/Prelude.h"
#include "platform/content/Asset.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/pictures/Sprite.h"
#include "ui/pages/WorldUIElement.h"

namespace AppLogic {

NAMED_ENUM(CrowdEmojiType, int, NoQueueAtTheTicketOffice, WaitedTooLong, GetLuggage, Sad, Vomiting);

/// A passenger's reaction. It closes itself.
class CrowdEmojiBubble final : public WorldUIElement {
public:
    AssetLink<Sprite> Sprite_queue, Sprite_aircraft, Sprite_GetLuggage, Sprite_Sad, VomitingIcon;
    Link<SceneObject> ProhibitionIcon;
    Link<Picture> ImgEmoji;

    template <class F> void Fields(F& f)
    {
        WorldUIElement::Fields(f);
        FIELDS(
            f, Sprite_queue, Sprite_aircraft, Sprite_GetLuggage, Sprite_Sad, VomitingIcon, ProhibitionIcon, ImgEmoji);
    }

    /// It stays for `time` scaled seconds after it has opened; for 2.5 when that isn't above 0.
    void SetData(CrowdEmojiType emojiType, float time = 0);

protected:
    void OnOpenAfter() override;

private:
    static constexpr float DefaultLastTime = 2.5f;

    Sprite* SpriteOf(CrowdEmojiType emojiType) const;
    Task<> CloseWhenTimeIsUp();

    float _lastTime = DefaultLastTime;
};

} // namespace AppLogic
