/*
 * Fills the dialog that shows received rewards in two grids, one for new aircraft and one for the
 * rest. `Init` has both grids build their lists before it sizes either, since the height of one
 * depends on whether the other is empty. Each grid is the source of its own `VirtualGrid` and
 * gives it the count, sizes, templates and contents of the cells. `TemplateFor` decides both which
 * grid an item belongs to and how it is drawn.
 */
#include "ui/rewards/RewardsDialogPage.h"

#include "config/rows/GameItems.h"
#include "framework/audio/AudioManager.h"
#include "platform/core/Log.h"
#include "platform/motion/Sequence.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"
#include "platform/ui/controls/Button.h"

namespace AppLogic {

void RewardsDialogPageGrid::RebuildData(const RewardsDisplayData& rewardsData, bool isAircraft)
{
    _itemModels.clear();
    for (size_t i = 0; i < rewardsData.RewardItems.size(); ++i) {
        // A list of flags shorter than the items is allowed; an item without a flag counts as not
        // refunded.
        const RewardItemModel model{.Item = rewardsData.RewardItems[i],
            .HasDuplicateRefund = i < rewardsData.DuplicateRefunds.size() && rewardsData.DuplicateRefunds[i]};
        const auto* cell = TemplateFor(model);
        // An aircraft that pays a refund has the `Currency` template and so goes to the other
        // grid. An item without a template goes there too, so its error is logged by one grid and
        // not by both.
        if (isAircraft != (cell == &Aircraft))
            continue;
        if (cell) {
            _itemModels.push_back(model);
        } else {
            Log::Error("【通用奖励展示页面】 物品类型: " + model.ItemTypeName()
                + " ,没有配置对应的显示预制体！请到通用奖励页面上配置");
        }
    }
    if (!isAircraft) {
        for (const GameCurrencyNum& currency : rewardsData.RewardCurrencies)
            _itemModels.push_back({.Amount = currency});
    }
}

const AssetLink<Template>* RewardsDialogPageGrid::TemplateFor(const RewardItemModel& model) const
{
    if (!model.Item)
        return &Currency;
    switch (model.Item->GetTypeId()) {
    case GameItemAircraft::TypeId:
        return model.HasDuplicateRefund ? &Currency : &Aircraft;
    case GameItemDynamicCash::TypeId:
        return &Currency;
    case GameItemAssistant::TypeId:
        return &Assistant;
    case GameItemGrowthFund::TypeId:
        return &GrowthFund;
    case GameItemNoAd::TypeId:
        return &NoAds;
    case GameItemSevenDaySignIn::TypeId:
        return &SevenDaySignIn;
    case GameItemBattlePass::TypeId:
        return &BattlePass;
    default:
        return nullptr;
    }
}

void RewardsDialogPageGrid::SetViewPortState(bool isFull, bool isAircraftGrid)
{
    Object().SetActive(Count() > 0);
    VirtualGrid& grid = *Object().Get<VirtualGrid>();
    // A grid that stands alone is 782.44 high; when both have entries, the aircraft get 419.4097
    // and the rest 274.89.
    grid.OwnRect().SetSize({819, isFull ? 782.44f : isAircraftGrid ? 419.4097f : 274.89f});
    grid.Align = Count() < 4 ? GroupAlignment::Centre : GroupAlignment::Start;
    grid.Init(*this);
    grid.Rebuild();
    PopIn(grid.VisibleCells());
}

void RewardsDialogPageGrid::PopIn(const std::vector<GridCell*>& cells)
{
    Sequence pops({.Unscaled = true});
    float delay = 0.15f; // until the page can be seen
    for (const GridCell* cell : cells) {
        pops.With(Scale(cell->Object(), 0.8f, 1.f, {.Seconds = 0.2f, .Easing = Ease::OutBack}), delay);
        // Set now, so that a cell waits for its turn at the small size and doesn't jump down from
        // full size when its pop starts.
        cell->Object().SetLocalScale(Vec3(0.8f));
        delay += 0.05f;
    }
    _popping = pops;
}

CellSize RewardsDialogPageGrid::SizeOf(int index) const
{
    const Vec2 size = TemplateOf(index).Inspect()->Get<UiRect>()->AuthoredSize();
    return {size.x, size.y};
}

const Template& RewardsDialogPageGrid::TemplateOf(int index) const
{
    // `RebuildData` keeps only entries that have a template, so `TemplateFor` finds one for each
    // index here.
    return **TemplateFor(_itemModels.at(index));
}

void RewardsDialogPageGrid::Fill(GridCell& cell, int index)
{
    cell.Object().SetLocalScale(Vec3(1)); // its last pop may have been cut short
    // The cast throws if the cell is of another class, so each template linked to the grid must
    // carry a `RewardsDialogPageCell`.
    dynamic_cast<RewardsDialogPageCell&>(cell).SetData(_itemModels.at(index));
}

void RewardsDialogPage::Created()
{
    UIPage::Created();
    BtnConfirm->OnClick([this] { OnGetButtonClick(); });
}

void RewardsDialogPage::Init(const RewardsDisplayData& rewardsData)
{
    AircraftScroller->RebuildData(rewardsData, /*isAircraft=*/true);
    ItemOrCurrencyScroller->RebuildData(rewardsData, /*isAircraft=*/false);
    const bool isFull = AircraftScroller->Count() == 0 || ItemOrCurrencyScroller->Count() == 0;
    AircraftScroller->SetViewPortState(isFull, /*isAircraftGrid=*/true);
    ItemOrCurrencyScroller->SetViewPortState(isFull, /*isAircraftGrid=*/false);
    // Comes last, once both grids have their final size and the empty ones are hidden.
    RebuildNow(*RectAllRewardView);
}

void RewardsDialogPage::OnCloseBefore()
{
    AudioManager::PlaySound(AudioClipName::CloseUI);
    UIPage::OnCloseBefore();
}

void RewardsDialogPage::OnGetButtonClick()
{
    CloseSelf();
    AudioManager::PlaySound(AudioClipName::ClickUI);
}

bool RewardsDialogPage::OnMobileNativeBackEvent()
{
    // Going back takes the same path as the confirm button, with the same sound.
    OnGetButtonClick();
    return false;
}

} // namespace AppLogic
