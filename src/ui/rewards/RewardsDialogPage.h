#pragma once

#include "platform/content/Asset.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/VirtualGrid.h"
#include "ui/messages/MessageInfos.h"
#include "ui/pages/UIPage.h"
#include "ui/rewards/RewardsDialogPageCells.h"

namespace AppLogic {

/// One of the dialog's two grids, on the object of its `VirtualGrid`: new aircraft, or everything else.
class RewardsDialogPageGrid final : public Component, public GridSource {
public:
    AssetLink<Template> Currency, Aircraft, Assistant, NoAds, SevenDaySignIn, GrowthFund, BattlePass;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, Currency, Aircraft, Assistant, NoAds, SevenDaySignIn, GrowthFund, BattlePass);
    }

    void RebuildData(const RewardsDisplayData& rewardsData, bool isAircraft);
    void SetViewPortState(bool isFull, bool isAircraftGrid); // and fills the cells

    int Count() const override { return static_cast<int>(_itemModels.size()); }
    CellSize SizeOf(int index) const override; // that of its template
    const Template& TemplateOf(int index) const override;
    void Fill(GridCell& cell, int index) override;

private:
    void PopIn(const std::vector<GridCell*>& cells);
    const AssetLink<Template>* TemplateFor(const RewardItemModel& model) const; // none: it can't be shown

    std::vector<RewardItemModel> _itemModels;
    TweenSlot _popping;
};

/// Shows what the player has just received. The granting is over by then.
class RewardsDialogPage final : public UIPage {
public:
    Link<Button> BtnConfirm;
    Link<RewardsDialogPageGrid> AircraftScroller, ItemOrCurrencyScroller;
    Link<UiRect> RectAllRewardView;

    template <class F> void Fields(F& f)
    {
        UIPage::Fields(f);
        FIELDS(f, BtnConfirm, AircraftScroller, ItemOrCurrencyScroller, RectAllRewardView);
    }

    void Init(const RewardsDisplayData& rewardsData);
    bool OnMobileNativeBackEvent() override;

protected:
    void Created() override;
    void OnCloseBefore() override;

private:
    void OnGetButtonClick();
};

} // namespace AppLogic
