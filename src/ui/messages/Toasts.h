/*
 * Declares the two toasts and the pages that carry them. The toasts take their clips and timing
 * from `GameMessageUi` and add the data, the text and the length of the stay. `GameMessageManager`
 * opens the pages at start, and its queues call `SetData` before each entrance.
 */
#pragma once

#include "platform/ui/UiRect.h"
#include "ui/messages/GameMessageUi.h"
#include "ui/messages/MessageInfos.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

/// A notice of one line, with or without an icon.
class HintToast final : public GameMessageUi {
public:
    using Info = HintToastInfo;

    Link<Picture> PropertyIcon;
    Link<Label> DescriptionText;

    template <class F> void Fields(F& f) { FIELDS(f, PropertyIcon, DescriptionText); }

    void SetData(Info info);
    // Still returns the last message's id after the toast has hidden, so callers have to check
    // `IsBusy` as well.
    std::optional<int> CurrentMessageId() const { return _info.MessageId; }

protected:
    void Created() override;
    float GetMessageExistTime() const override;
    void ShowMessage() override;

private:
    Info _info;
};

/// A notice with a title.
class AccomplishedToast final : public GameMessageUi {
public:
    using Info = AccomplishedToastInfo;

    Link<Label> TitleText, DescriptionText;
    Link<UiRect> thisRect;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, TitleText, DescriptionText, thisRect, _defaultPosY, _devZoneUpgradePagedefaultPosY);
    }

    // The toast queue passes only the info, so its messages use `_defaultPosY`.
    void SetData(Info info, bool isDevZoneUpgradePageShow = false);

protected:
    void Created() override;
    float GetMessageExistTime() const override;
    void ShowMessage() override;

private:
    // Both heights are listed in `Fields`, so these numbers are only starting values.
    float _defaultPosY = -3;
    float _devZoneUpgradePagedefaultPosY = -500;
    Info _info;
};

// The pages that carry the toasts take neither touches nor the back key.
class HintToastPage final : public UIPage {
public:
    bool OnMobileNativeBackEvent() override { return true; }
};

class AccomplishedToastPage final : public UIPage {
public:
    bool OnMobileNativeBackEvent() override { return true; }
};

} // namespace AppLogic
