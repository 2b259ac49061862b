/*
 * Declares the wheel's page, which is also the grid source for its own row of spin-count rewards.
 * Opening it subscribes to the manager's events and builds the wheel. PlaySpin then leads from the
 * turning through the reveal to EndSpin, and leaving is refused in between.
 */
#pragma once

#include "app/ads/AdEventBtnCtrlBasic.h"
#include "liveops/turntable/TurntablePageParts.h"
#include "platform/scene/Template.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/CountDown.h"
#include "ui/pieces/PriceButton.h"

namespace AppLogic {

/// The running group's wheel and the ways to spin it. A spin is paid out before the wheel starts to turn.
class TurntablePage final : public StatePage, GridSource {
public:
    template <class F> void Fields(F& f)
    {
        // The base's fields are passed on first, then the page's own. A member that isn't listed
        // here never reaches f.
        StatePage::Fields(f);
        FIELDS(f, _btnDiamond, _btnTicket, _btnFreeUse, _btnAd, _btnTicketPack, _btnTip, _turntableTipPanel);
        FIELDS(f, _runningLeftTime, _textWheelCount, _textTicketLeft, _processRewards, _processRewardCell);
        FIELDS(f, _rectWheel, _slots, _transPointer, _finalReward);
        FIELDS(f, wheelRotateCurve, pointerRotateCurve, _finalRewardAnimCurve);
    }

    // Stays true through the reveal as well, until EndSpin takes the result out.
    bool IsTurntableRotating() const { return _spin.has_value(); }
    void PlaySpin(const WheelResultData& result);

private:
    void Created() override;
    void OnOpenBefore() override;
    void OnCloseBefore() override;
    void Leave() override;

    int Count() const override;
    CellSize SizeOf(int index) const override;
    // One template serves all indexes, and Fill relies on it to cast each cell to
    // TurntableProcessRewardCell.
    const Template& TemplateOf(int) const override { return *_processRewardCell; }
    void Fill(GridCell& cell, int index) override;

    void BuildWheel();
    void Refresh();
    void RefreshProcessReward();
    void OnCycleStart();
    void OnSpinClick(WheelPayment payment);
    void OnWheelStopped();
    void EndSpin();
    float AngleOf(size_t slot) const; // the wheel's, in degrees, with that slot under the pointer

    Link<PriceButton> _btnDiamond, _btnTicket;
    Link<Button> _btnFreeUse, _btnTicketPack, _btnTip;
    Link<AdEventBtnCtrlBasic> _btnAd;
    Link<TurntableTipPanel> _turntableTipPanel;
    Link<CountDown> _runningLeftTime;
    Link<Label> _textWheelCount, _textTicketLeft;
    Link<VirtualGrid> _processRewards;
    AssetLink<Template> _processRewardCell;
    Link<SceneObject> _rectWheel, _transPointer;
    Link<CellList> _slots;
    Link<TurntableWheelReward> _finalReward;
    // They shape the wheel's turn, the pointer's ticking and the prize's reveal.
    Curve wheelRotateCurve, pointerRotateCurve, _finalRewardAnimCurve;

    std::optional<WheelResultData> _spin; // the one being shown
    bool _hasGroupChanged = false; // during that spin
    // Kept so that EndSpin can stop all three when closing cuts a spin short.
    TweenSlot _turning, _ticking, _revealing;
    Subscriptions _subscriptions;
};

} // namespace AppLogic
