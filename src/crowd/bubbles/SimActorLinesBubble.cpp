#include "crowd/bubbles/SimActorLinesBubble.h"

#include "config/rows/Crowd.h"
#include "crowd/CrowdManager.h"
#include "crowd/SimActorLines.h"
#include "framework/localization/UiUtility.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/widgets/SimpleAnimation.h"

namespace AppLogic {

void SimActorLinesBubble::SetData(int actorLineContainerId, int actorLineGrpId, float displayDuration, float delay)
{
    if (const SimActorLinesInfo* line = SimActorLines::GetSimActorLines(actorLineGrpId))
        ShowLine(line->LinesIDT, line->EmojiType, /*isOnlyEmoji=*/line->LinesIDT.empty());
    roomForHurryBubble->SetActive(true); // a guest speaks as the service begins
    StartFor(*this, Display(actorLineContainerId, displayDuration, delay));
}

void SimActorLinesBubble::SetDataDirect(
    std::string_view contentIdtStr, SimActorLinesEmojiType emojiType, float displayDuration, float delay)
{
    ShowLine(contentIdtStr, emojiType, /*isOnlyEmoji=*/false);
    roomForHurryBubble->SetActive(false);
    StartFor(*this, Display(std::nullopt, displayDuration, delay));
}

void SimActorLinesBubble::ShowLine(std::string_view idt, SimActorLinesEmojiType emojiType, bool isOnlyEmoji)
{
    mainLayer->SetActive(!isOnlyEmoji);
    onlyEmojiLayer->SetActive(isOnlyEmoji);
    (isOnlyEmoji ? imgOnlyEmoji : imgEmoji)->SetSprite(SimActorLines::GetSimActorLinesEmojiSprite(emojiType));
    if (!isOnlyEmoji)
        textLines->SetText(UiUtility::GetText(idt));
}

Task<> SimActorLinesBubble::Display(std::optional<int> containerId, float displayDuration, float delay)
{
    if (delay > 0) {
        Object().SetLocalScale(Vec3(0));
        co_await UnscaledSeconds(delay);
    }
    Object().SetLocalScale(Vec3(1));
    Object().Get<SimpleAnimation>()->Play(OpenAnimName);

    co_await UnscaledSeconds(displayDuration);
    if (containerId)
        CrowdManager::Instance().Lines().DisposeSimActorLinesBubble(*containerId);
    else
        CloseSelf();
}

void SimActorLinesBubble::OnCloseBefore()
{
    StopAll(*this); // its container may be speaking through another bubble by the time this one's wait is over
}

} // namespace AppLogic
