/*
 * Fills the bars and signs over zones. The countdown reads its model in every Update and closes
 * itself when the work ends, while the unlock bar and the rating sign are refreshed by events.
 * Both bars are placed by adding an offset to where they stand, so the offset should be applied
 * just once for each placing.
 */
#include "sim/zones/DevZoneBubble.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/utility/FormatUtility.h"
#include "config/TableManager.h"
#include "framework/localization/LocalizationHelper.h"
#include "framework/localization/UiUtility.h"
#include "framework/messages/MessageSystem.h"
#include "platform/core/Numbers.h"
#include "platform/core/Text.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "sim/pages/DevZoneUIConfig.h"
#include "sim/zones/DevZoneModel.h"

namespace AppLogic {

/// The global rating that the zone's first level asks for, if it asks for one.
static std::optional<int> UnlockRatingOf(const DevZoneUpgradeInfo* zone)
{
    if (!zone || zone->LevelData.empty())
        return std::nullopt;
    // Only the first level is looked at, and in it the first condition of this kind.
    const auto* condition = FirstOf<Condition_GlobalLevel>(zone->LevelData.front().UnlockConditions);
    return condition ? std::optional(condition->Level) : std::nullopt;
}

void DevZoneBubble::Created()
{
    WorldUIElement::Created();
    // Kept as the base for scaling, because multiplying the present scale would make repeated
    // calls add up.
    _offsetInitScale = Object().LocalScale();
}

void DevZoneBubble::SetVisible(bool isVisible)
{
    // Only the alpha changes. The object stays active, so a hidden countdown still gets the
    // updates in which it closes itself.
    CanvasGroup->Alpha = isVisible ? 1 : 0;
}

void DevZoneBubble::ApplyOffsetOf(const DevZoneModel& devZone)
{
    const Offset& offset = DevZoneUIConfig::Instance().BubbleOffsetOf(devZone.Id());
    SceneObject& object = Object();
    // Both moves start from the present place, so a second call without placing the bubble anew
    // would shift it twice. The scale doesn't build up in this way.
    object.SetPosition(object.Position() + Vec3(0, offset.Height, 0));
    object.SetLocalPosition(object.LocalPosition() + offset.Position);
    object.SetLocalScale(_offsetInitScale * offset.Scale);
}

void DevZoneUpgradeTime::SetData(DevZoneModel& devZone)
{
    if (_refModel != &devZone) // its zone fills it anew with every change of state
        ApplyOffsetOf(devZone);
    _refModel = devZone;
    // Makes UpdateTime write the label even if the new zone has as many seconds left as the last
    // one.
    _shownSeconds.reset();
    UpdateTime();
}

void DevZoneUpgradeTime::OnOpenBefore()
{
    // Forgets the zone of an earlier opening, so that SetData applies the offset again even for
    // the same zone.
    _refModel.Reset();
}

void DevZoneUpgradeTime::Update()
{
    DevZoneBubble::Update();
    UpdateTime();
}

void DevZoneUpgradeTime::UpdateTime()
{
    if (const DevZoneModel* zone = _refModel.Get()) {
        imgUpgradeProgress->SetFillAmount(zone->GetUpgradeProgress());
        const int seconds = Truncate(zone->GetUpgradeTimeRemain());
        // The exchange stores the new second and returns the old one, so the text is made only
        // when the whole second changes. 12.9 and 12.1 both give 12 and need one text.
        if (std::exchange(_shownSeconds, seconds) != seconds)
            UpgradeTimeText->SetText(FormatUtility::FormatTime(seconds));
    }
    // An absent model closes the bubble just as finished work does.
    if (!_refModel || !_refModel->IsUpgrading())
        CloseSelf();
}

void DevZoneUnlockProcess::Enabled()
{
    DevZoneBubble::Enabled();
    Listen<GlobalRatingChangeEvent>([this] { Refresh(); });
}

void DevZoneUnlockProcess::SetData(DevZoneModel& devZone)
{
    // A zone that asks for no rating leaves the earlier value in place, which is 0 at first.
    _unlockRating = UnlockRatingOf(&devZone.UpgradeInfo()).value_or(_unlockRating);
    ApplyOffsetOf(devZone);
    Refresh();
}

void DevZoneUnlockProcess::Refresh()
{
    const int rating = App::Instance().AccountManager().GlobalRating();
    // A rating of 3 towards 12 fills a quarter. A requirement of 0 counts as full, which also
    // avoids the division.
    imgUnlockProgress->SetFillAmount(
        _unlockRating > 0 ? static_cast<float>(rating) / static_cast<float>(_unlockRating) : 1);
    textUnlockProgress->SetText(Fill("{0}/{1}", rating, _unlockRating));
    textRating->SetText(std::to_string(rating));
    SetVisible(rating < _unlockRating);
}

void DevZoneNameCanvas::Enabled()
{
    Component::Enabled();
    Listen<CurrentLanguageChangedEvent>([this] { UpdateText(); });
    UpdateText();
}

void DevZoneNameCanvas::UpdateText()
{
    // Without a rating condition, or with an id that the table doesn't have, the label keeps its
    // text.
    if (const auto rating = UnlockRatingOf(TableManager::Tables().TbDevZoneUpgrade.GetOrDefault(bindDevZoneId)))
        textDevZoneName->SetText(UiUtility::GetText("Ui_RequirementTip_PlayerLevel", std::to_string(*rating)));
}

} // namespace AppLogic
