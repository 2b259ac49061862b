#pragma once

#include "app/Prelude.h"
#include "config/enums/CrowdEnums.h"
#include "ui/pages/WorldUIElement.h"

namespace Platform {
class Label;
class Picture;
} // namespace Platform

namespace AppLogic {

/// A line that somebody on the map says. It appears after `delay` and ends after `displayDuration`, in real seconds.
class SimActorLinesBubble final : public WorldUIElement {
public:
    Link<SceneObject> mainLayer, onlyEmojiLayer, roomForHurryBubble;
    Link<Label> textLines;
    Link<Picture> imgEmoji, imgOnlyEmoji;

    template <class F> void Fields(F& f)
    {
        WorldUIElement::Fields(f);
        FIELDS(f, mainLayer, textLines, imgEmoji, onlyEmojiLayer, imgOnlyEmoji, roomForHurryBubble);
    }

    /// A line of the group. At its end the simulation is asked to close it and free the container.
    void SetData(int actorLineContainerId, int actorLineGrpId, float displayDuration, float delay);
    /// A given line. It closes itself.
    void SetDataDirect(
        std::string_view contentIdtStr, SimActorLinesEmojiType emojiType, float displayDuration, float delay);

protected:
    void OnCloseBefore() override;

private:
    void ShowLine(std::string_view idt, SimActorLinesEmojiType emojiType, bool isOnlyEmoji);
    Task<> Display(std::optional<int> containerId, float displayDuration, float delay);
};

} // namespace AppLogic
