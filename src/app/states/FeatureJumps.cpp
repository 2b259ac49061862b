#include "app/states/FeatureJumps.h"

#include "app/App.h"
#include "config/TableManager.h"
#include "config/rows/LuckyWheel.h"
#include "shop/GoodsItemManager.h"

namespace AppLogic {

void OrderPageState::OnBtnOrderAssistantRedirect()
{
    auto& category = ShopPageState::StateParam::New(ShopCategory::Assistants);
    StateMachine().GoTo(AppStateId::ShopPageState, /*pushToStack=*/false, category);
}

void TurntablePageState::OnBtnTicketPackClick()
{
    const int packId = TableManager::Tables().TbTurntableConfig->IAPID;
    if (!App::Instance().GoodsItemManager().TryGetGoodsItemModel(packId))
        return;
    auto& offer = GoodsItemPopCommomPageState::StateParam::New(packId);
    AppStateMachine::Instance().GoTo(AppStateId::GoodsItemPopCommomPageState, /*pushToStack=*/true, offer);
}

} // namespace AppLogic
