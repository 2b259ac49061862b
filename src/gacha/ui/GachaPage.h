#pragma once

#include "framework/messages/Listening.h"
#include "gacha/slotgroups/GachaProcessData.h"
#include "gacha/ui/GachaWidgets.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/Toggle.h"
#include "ui/pages/UIPage.h"

namespace AppLogic {

class GachaPoolModel;

/// Deals a group of the focused pool, free or by video. Grey once the allowance is used up.
class AdEventBtnGachaPageAdDraw final : public GachaAdDrawButton {
public:
    template <class F> void Fields(F& f)
    {
        GachaAdDrawButton::Fields(f);
        FIELDS(f, textAdsTimesLeft);
    }

    void UpdateBtnStyle() override;

private:
    Link<Label> textAdsTimesLeft;
};

class GachaPagePoolSwitchCell final : public Component {
public:
    Link<Button> btnClick;

    template <class F> void Fields(F& f) { FIELDS(f, btnClick, objHighLight, objPoolLockStyle); }

    void UpdateData(const GachaPoolModel& pool);

private:
    Link<SceneObject> objHighLight, objPoolLockStyle;
};

/// Lies over the scene of the slot groups, and offers the next draw of the focused pool.
class GachaPage final : public Listening<UIPage> {
public:
    std::vector<Link<GachaPagePoolSwitchCell>> poolSwitchCellList; // in the order of the pools

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, poolSwitchCellList, rectFunctionBtnGroup, btnClose, btnHint, btnAircraftExchange, btnAbandonGroup);
        FIELDS(f, btnCurrencyPurchase, btnAd, toggleSkip, textOdds, slotGroupTimeLeft);
    }

    static GachaPage* IfOpen();

    void RefreshData();
    void SetStyle_InCinematic();
    void SetStyle_Normal();
    bool OnMobileNativeBackEvent() override;

private:
    void Created() override;
    void Enabled() override;
    void OnOpenBefore() override;
    void OnOpenAfter() override;

    void UpdateDrawBtn();
    void OnBtnPoolSwitchClick(const GachaPoolModel& pool);
    static void OnGachaSuccess(const Gacha::GachaProcessData& result, int poolId, bool isBought);

    Link<SceneObject> rectFunctionBtnGroup; // all that a presentation hides
    Link<Button> btnClose, btnHint, btnAircraftExchange, btnAbandonGroup;
    Link<GachaPriceButton> btnCurrencyPurchase;
    Link<AdEventBtnGachaPageAdDraw> btnAd;
    Link<Toggle> toggleSkip;
    Link<Label> textOdds;
    Link<CountDown> slotGroupTimeLeft;

    bool _beforePageOpened = false;
};

} // namespace AppLogic
