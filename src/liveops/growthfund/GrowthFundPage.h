#pragma once

#include "app/Prelude.h"
#include "framework/messages/Subscriptions.h"
#include "liveops/growthfund/GrowthFundModel.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/VirtualGrid.h"
#include "platform/ui/text/Label.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/CellList.h"
#include "ui/pieces/PriceButton.h"
#include "ui/pieces/TabBar.h"
#include "ui/pieces/TrackStop.h"
#include "ui/rewards/RewardCell.h"

#include <optional>

namespace AppLogic {

/// One target, free or paid.
class GrowthFundTargetCell final : public Component {
public:
    template <class F> void Fields(F& f) { FIELDS(f, btnClick, _cell); }

    void SetData(const std::optional<GrowthFundTargetModel>& target);

private:
    void Created() override;

    Link<Button> btnClick;
    Link<RewardCell> _cell;
    GrowthFundTargetModel _target;
};

/// The row of one star mark.
class GrowthFundTargetGroupCell final : public GridCell {
public:
    template <class F> void Fields(F& f)
    {
        FIELDS(f, Stop, imgProgress, rectCurrentLine, rectHintBubble, textHintBubble, cellFree, cellIAP);
    }

    void SetData(const GrowthFundModel& fund, int index);
    int DrawPriority() const override { return 100'000 - Index(); }

private:
    Link<TrackStop> Stop;
    Link<SceneObject> imgProgress, rectCurrentLine, rectHintBubble;
    Link<Label> textHintBubble;
    Link<GrowthFundTargetCell> cellFree, cellIAP;
};

/// The funds as tabs, each a track of targets with the button that buys its paid grade.
class GrowthFundPage final : public StatePage, GridSource {
public:
    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, SeasonTabs, SeasonTabList, TextTotalDiamondsValue, TextCurrentSimLevelScore, Rows, _row);
        FIELDS(f, RectPurchaseHintUnit, TextPurchaseHintUnit, BtnPurchase);
    }

    bool OnMobileNativeBackEvent() override { return false; } // on purpose: only its own buttons close it

private:
    void Created() override;
    void OnOpenBefore() override;
    void OnCloseBefore() override;
    void SwitchToPage(int index);
    void RefreshSeasonData();
    void JumpToUnClaimedReward();
    const GrowthFundModel& Fund() const;

    int Count() const override { return static_cast<int>(Fund().GetAllTargetGroupModel().size()); }
    CellSize SizeOf(int) const override { return {.Width = 952, .Height = 208}; }
    const Template& TemplateOf(int) const override { return *_row; }
    void Fill(GridCell& cell, int index) override
    {
        static_cast<GrowthFundTargetGroupCell&>(cell).SetData(Fund(), index);
    }

    Link<TabBar> SeasonTabs;
    Link<CellList> SeasonTabList;
    Link<Label> TextTotalDiamondsValue, TextCurrentSimLevelScore, TextPurchaseHintUnit;
    Link<VirtualGrid> Rows;
    AssetLink<Template> _row;
    Link<SceneObject> RectPurchaseHintUnit;
    Link<PriceButton> BtnPurchase;
    int _currentSelectedIndex = 0;
    Subscriptions _subscriptions;
};

} // namespace AppLogic
