/*
 * Runs the shop page and the offer page for a single pack. Created builds the shelves, cells and
 * tabs once; Refresh then only hands them goods and hides the shelves that have none to show.
 * Scrolling and tabs steer each other: a chosen tab scrolls to its shelf, and a scroll chooses the
 * tab of the shelf in view. The offer page fills one container and follows the same update event
 * until it is disabled.
 */
#include "shop/ShopPages.h"

#include "app/App.h"
#include "app/account/AccountManager.h"
#include "app/states/AppStateMachine.h"
#include "config/rows/ShopPages.h"
#include "framework/assets/GameAssetHelper.h"
#include "framework/localization/UiUtility.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "platform/ui/UiRect.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/controls/ScrollView.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "shop/GoodsItemManager.h"
#include "shop/GoodsUIContainer.h"
#include "shop/ShelfRows.h"
#include "shop/ShopManager.h"
#include "ui/pieces/TabBar.h"

namespace AppLogic {

void ShopPage::Created()
{
    StatePage::Created();
    auto& scenes = Host::Current().Scenes();
    const ShopManager& shop = App::Instance().ShopManager();
    for (const ShopPageCategoryModel& category : shop.CategoryModels()) {
        // Good only within this pass, since the next emplace_back may move the shelves.
        Shelf& shelf = _shelves.emplace_back();
        shelf.CategoryId = category.Info.Id;
        shelf.Root = scenes.Copy(*ShelfTemplate, &Shelves->Content->Object());
        shelf.Rows = shelf.Root->FirstBelow<ShelfRows>();
        // This cell stands before the packs but is not among them, so Refresh neither fills it nor
        // counts it: a shelf with nothing else to show is hidden.
        if (const AssetLink<Template>* first = FirstCells.Find(shelf.CategoryId))
            scenes.Copy(**first, &shelf.Rows->Object());
        for (const GoodsUIContainerInfo* container : category.Containers) {
            SceneObject& cell =
                scenes.Copy(*GameAssetHelper::FindAsset<Template>(container->PrefabPath), &shelf.Rows->Object());
            shelf.Packs.emplace_back(container->Id, *cell.Get<GoodsUIContainer>());
        }
    }
    for (const ShopPageTabInfo* tab : shop.Tabs()) {
        // Each tab must name an existing category, as the result is not checked.
        Shelf& shelf = *ShelfOf(tab->ToCategoryID);
        shelf.Tab = scenes.Copy(*TabTemplate, &Tabs->Object());
        shelf.Tab->Get<Tab>()->Icon->SetSprite(GameAssetHelper::FindAsset<Sprite>(tab->IconPath));
    }
    // The tabs were copied in the order of Tabs(), so the index finds the row again.
    Tabs->OnChosen([this, &shop](int index) { ScrollToCategory(shop.Tabs().at(index)->ToCategoryID); });
    Shelves->Changed.Add([this](float) { ChooseTabInView(); });
}

void ShopPage::Enabled()
{
    StatePage::Enabled();
    // Comes before Refresh, so that the cells are filled after the day has been checked.
    App::Instance().AccountManager().CheckDay();
    Listen<ExtPackContainerUpdateEvent>([this] { Refresh(); });
    Refresh();
}

void ShopPage::Refresh()
{
    const App& app = App::Instance();
    for (const ShopPageCategoryModel& category : app.ShopManager().CategoryModels()) {
        const Shelf& shelf = *ShelfOf(category.Info.Id);
        bool isVisible = false;
        for (const auto& [goodsId, cell] : shelf.Packs) {
            const GoodsItemModel* goods = app.GoodsItemManager().TryGetGoodsItemModel(goodsId);
            // Goods that can't be had now keep their cell only if they are unlocked and the cell
            // says they are coming back.
            const bool isShown = goods
                && (goods->IsAvailable()
                    || (goods->CurrentLockPhase == GoodsItemLockPhase::Unlocked && cell->IsComingBack(*goods)));
            cell->SetData(isShown ? goods : nullptr);
            isVisible |= isShown;
        }
        // Sets the new height at once instead of at the next update, after cells may have been
        // shown or hidden.
        shelf.Rows->Arrange();
        shelf.Root->FirstBelow<Label>()->SetText(UiUtility::GetText(category.Info.CategoryNameIdt));
        shelf.Root->SetActive(isVisible);
        if (shelf.Tab)
            shelf.Tab->SetActive(isVisible);
    }
}

// Null for an unknown category. The pointer stays good once Created has filled the list.
ShopPage::Shelf* ShopPage::ShelfOf(int categoryId)
{
    const auto shelf = std::ranges::find(_shelves, categoryId, &Shelf::CategoryId);
    return shelf == _shelves.end() ? nullptr : &*shelf;
}

void ShopPage::ScrollToCategory(int categoryId)
{
    const Shelf* shelf = ShelfOf(categoryId);
    if (!shelf)
        return;
    // The positions and the range read next must already reflect the latest arrangement.
    RebuildNow(*Shelves->Content);
    // The last shelves may be unable to reach the top: with a top of 1800 and a range of 1500, the
    // offset is 1500.
    Shelves->SetOffset(std::clamp(TopOf(*shelf), 0.0f, Shelves->Range()));
    // Chosen directly, since after a clamped scroll the offset alone could point to another shelf.
    if (shelf->Tab)
        Tabs->Choose(shelf->Tab->SiblingIndex());
}

// Distance of the shelf's upper edge below the content's origin. At y -500, with height 400 and
// pivot 0.5, it is 500 - 200 = 300.
float ShopPage::TopOf(const Shelf& shelf)
{
    const UiRect& rect = *shelf.Root->Get<UiRect>();
    return -shelf.Root->LocalPosition().y - rect.Height() * (1 - rect.Pivot().y);
}

void ShopPage::ChooseTabInView()
{
    constexpr float Lead = 200; // a shelf counts once its heading is this near the top
    // Shelves stand from top to bottom, so the last match wins: at offset 900, tops of 0, 1000 and
    // 1200 choose the second.
    for (const Shelf& shelf : _shelves) {
        if (shelf.Tab && shelf.Root->IsActive() && TopOf(shelf) <= Shelves->Offset() + Lead)
            Tabs->Choose(shelf.Tab->SiblingIndex());
    }
}

void GoodsItemPopCommomPage::SetModelId(int goodsId)
{
    const GoodsItemModel* goods = App::Instance().GoodsItemManager().TryGetGoodsItemModel(goodsId);
    Pack->SetData(goods);
    // Unlike the shop page, this shows the goods even when they are sold out. A later call
    // replaces the subscription along with the goods it captured.
    _goodsChanges = MessageSystem::Subscribe<ExtPackContainerUpdateEvent>([this, goods] { Pack->SetData(goods); });
    Pack->purchaseCallback = [this] {
        // The payment may end after the player has closed this page, and then there is nothing to
        // leave.
        if (AppStateMachine::Instance().IsActive(AppStateId::GoodsItemPopCommomPageState))
            Leave();
    };
}

void GoodsItemPopCommomPage::Disabled()
{
    StatePage::Disabled();
    // Otherwise the handler would go on filling the pack of a closed page.
    _goodsChanges.Reset();
}

} // namespace AppLogic
