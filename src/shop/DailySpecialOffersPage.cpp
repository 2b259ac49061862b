#include "shop/DailySpecialOffersPage.h"

#include "app/App.h"
#include "shop/GoodsItemManager.h"
#include "shop/GoodsUIContainer.h"

namespace AppLogic {

void DailySpecialOffersPage::Enabled()
{
    NoticePage::Enabled();
    _goodsChanges = MessageSystem::Subscribe<ExtPackContainerUpdateEvent>([this] { Refresh(); });
    Refresh();
}

void DailySpecialOffersPage::Disabled()
{
    NoticePage::Disabled();
    _goodsChanges.Reset();
}

void DailySpecialOffersPage::Refresh()
{
    _packs->Show<GoodsUIContainer>(App::Instance().GoodsItemManager().ModelsOf(GoodsIds),
        [](GoodsUIContainer& pack, const GoodsItemModel* goods) { pack.SetData(goods); });
}

} // namespace AppLogic
