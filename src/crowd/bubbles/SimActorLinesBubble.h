#pragma once

#include "app/Prelude.h"
#include "config/enums/CrowdEnums.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/WorldUIElement.h"

#include <optional>
#include <vector>

namespace AppLogic {

/// A line that somebody on the map says. It appears after `delay` and ends after `displayDuration`, in real seconds.
class SimActorLinesBubble final : public WorldUIElement {
public:
    Link<UiRect> Body, tail;
    Link<SceneObject> mainLayer, onlyEmojiLayer;
    Link<Label> textLines;
    Link<Picture> imgEmoji, imgOnlyEmoji;

    template <class F> void Fields(F& f)
    {
        WorldUIElement::Fields(f);
        FIELDS(f, Body, tail, mainLayer, textLines, imgEmoji, onlyEmojiLayer, imgOnlyEmoji);
    }

    /// A line of the group. At its end the simulation is asked to close it and free the container.
    void SetData(int actorLineContainerId, int actorLineGrpId, float displayDuration, float delay);
    /// A given line. It closes itself.
    void SetDataDirect(
        std::string_view contentIdtStr, SimActorLinesEmojiType emojiType, float displayDuration, float delay);

protected:
    /// Over the speaker, but above what can be pressed there, and within the screen. Headless it doesn't look for that.
    void UpdatePosition() override;
    void OnCloseBefore() override;

private:
    void ShowLine(std::string_view idt, SimActorLinesEmojiType emojiType, bool isOnlyEmoji);
    Task<> Display(std::optional<int> containerId, float displayDuration, float delay);
    void FindButtons();
    float LiftAboveButtons(Rect speech) const; // in pixels

    bool _isWaiting = false; // for its delay to end
    float _lean = 0; // of the paper, to the left (-1), to neither side or to the right (1)
    std::vector<Rect> _buttons; // that it mustn't hide, in this frame's pixels
    std::optional<Vec3> _place; // from the speaker, in units of the canvas; none until it is first shown
};

} // namespace AppLogic
