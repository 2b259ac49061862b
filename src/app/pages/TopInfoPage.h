#pragma once

#include "app/Prelude.h"
#include "app/pages/widgets/BroadcastScrollBanner.h"
#include "config/enums/CurrencyEnums.h"
#include "framework/messages/Listening.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/UIPage.h"
#include "ui/widgets/NumberRoller.h"

namespace AppLogic {

/// The top bar: global rating, currencies, clock, the flights' banner and power.
class TopInfoPage final : public Listening<UIPage> {
public:
    Link<UiRect> CameraFocusMask; // the part of the screen that the bar covers
    Link<UiRect> rectCash, rectDiamond, rectGold, rectWidget, rectExp; // where flying icons land

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        f("btnCurrencyPanel", _btnCurrencyPanel);
        f("btnCloseResourcePanel", _btnCloseResourcePanel);
        f("resPanel", _resPanel);
        f("textCurrentSimLevelScore", _textCurrentSimLevelScore);
        f("imgCurrentSimLevelProgress", _imgCurrentSimLevelProgress);
        FIELDS(f, CameraFocusMask);
        f("timeText", _timeText);
        f("powerCostText", _powerCostText);
        f("powerGeneratedText", _powerGeneratedText);
        f("powerAddBtn", _powerAddBtn);
        f("rectRank", _rectRank);
        f("rectInfoArea", _rectInfoArea);
        f("broadcastScroll", _broadcastScroll);
        f("btnPlayInfo", _btnPlayInfo);
        FIELDS(f, rectCash, rectDiamond, rectGold, rectWidget, rectExp);
    }

    static TopInfoPage* IfOpen();

    /// On a wide screen: moves its two blocks from the corners to the middle, over the feature pages, or back.
    void SetCenteredState(bool isCentered);

    /// Leads to where that currency can be had.
    void JumpFromResourceBar(GameCurrencyType type);

    bool OnMobileNativeBackEvent() override;

protected:
    void Created() override;
    void Enabled() override;
    void Update() override;
    void Disabled() override;
    void OnOpenBefore() override;

private:
    void SetResPanelShown(bool isShown);
    void UpdateGlobalRating();
    void ShowPower();
    void UpdateBroadcastScrollerText();

    Link<Button> _btnCurrencyPanel, _btnCloseResourcePanel, _powerAddBtn, _btnPlayInfo;
    Link<SceneObject> _resPanel;
    Link<Label> _textCurrentSimLevelScore, _timeText;
    Link<Picture> _imgCurrentSimLevelProgress;
    Link<NumberRoller> _powerCostText, _powerGeneratedText;
    Link<UiRect> _rectRank, _rectInfoArea;
    Link<BroadcastScrollBanner> _broadcastScroll;

    int _shownMinuteOfDay = -1;
};

} // namespace AppLogic
