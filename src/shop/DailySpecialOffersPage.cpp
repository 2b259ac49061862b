#include "shop/DailySpecialOffersPage.h"

#include "app/App.h"
#include "shop/GoodsItemManager.h"
#include "shop/GoodsUIContainer.h"

namespace AppLogic {

void DailySpecialOffersPage::Enabled()
{
    NoticePage::Enabled();
    Listen<ExtPackContainerUpdateEvent>([this] { Refresh(); });
    Refresh();
}

void DailySpecialOffersPage::Refresh()
{
    _packs->Show<GoodsUIContainer>(App::Instance().GoodsItemManager().ModelsOf(GoodsIds),
        [](GoodsUIContainer& pack, const GoodsItemModel* goods) { pack.SetData(goods); });
}

} // namespace AppLogic
