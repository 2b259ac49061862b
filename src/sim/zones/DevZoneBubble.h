#pragma once

#include "app/Prelude.h"
#include "framework/messages/Listening.h"
#include "platform/ui/UiGroup.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/WorldUIElement.h"

namespace AppLogic {

class DevZoneModel;

/// Where a zone's bar stands, from the zone's own place.
struct DevZoneBubbleOffset {
    float Height = 20; // metres upwards
    Vec3 Position{0, -1000, 0}; // then in units of the world canvas
    float Scale = 2.5f;

    template <class F> void Fields(F& f) { FIELDS(f, Height, Position, Scale); }
};

/// Base of the two bars over a zone.
class DevZoneBubble : public WorldUIElement {
public:
    using Offset = DevZoneBubbleOffset;

    Link<UiGroup> CanvasGroup;

    template <class F> void Fields(F& f)
    {
        WorldUIElement::Fields(f);
        FIELDS(f, CanvasGroup);
    }

    void SetVisible(bool isVisible);

protected:
    void Created() override;

    /// Moves it by the zone's configured offset, from where it stands.
    void ApplyOffsetOf(const DevZoneModel& devZone);

private:
    Vec3 _offsetInitScale{1};
};

/// The countdown over a zone under work. It closes itself when the work is done.
class DevZoneUpgradeTime final : public DevZoneBubble {
public:
    Link<Picture> imgUpgradeProgress;
    Link<Label> UpgradeTimeText;

    template <class F> void Fields(F& f)
    {
        DevZoneBubble::Fields(f);
        FIELDS(f, imgUpgradeProgress, UpgradeTimeText);
    }

    void SetData(DevZoneModel& devZone);

protected:
    void OnOpenBefore() override;
    void Update() override;

private:
    void UpdateTime();

    Ref<DevZoneModel> _refModel;
    std::optional<int> _shownSeconds;
};

/// How far the global rating is from unlocking a zone. It shows only until the rating is reached.
class DevZoneUnlockProcess final : public Listening<DevZoneBubble> {
public:
    Link<Picture> imgUnlockProgress;
    Link<Label> textUnlockProgress, textRating;

    template <class F> void Fields(F& f)
    {
        DevZoneBubble::Fields(f);
        FIELDS(f, imgUnlockProgress, textUnlockProgress, textRating);
    }

    /// Put the bubble at the zone's place first.
    void SetData(DevZoneModel& devZone);
    void Refresh();

protected:
    void Enabled() override;

private:
    int _unlockRating = 0;
};

/// A sign on a zone that names the rating which unlocks it.
class DevZoneNameCanvas final : public Listening<Component> {
public:
    Link<Label> textDevZoneName;
    int bindDevZoneId = 0;

    template <class F> void Fields(F& f) { FIELDS(f, textDevZoneName, bindDevZoneId); }

protected:
    void Enabled() override;

private:
    void UpdateText();
};

} // namespace AppLogic
