#include "shop/ExternalDisplayShopPackContainer.h"

#include "app/App.h"
#include "app/states/FeaturePageStates.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Template.h"
#include "platform/ui/Layout.h"
#include "platform/ui/controls/ScrollView.h"
#include "shop/GoodsItemManager.h"
#include "shop/ShopIconButton.h"

namespace AppLogic {

void ExternalDisplayShopPackContainer::Init()
{
    for (const GoodsItemModel& goods : App::Instance().GoodsItemManager().Models()) {
        if (!goods.Info.NeedExternalDisplay)
            continue;
        const auto showOffer = [id = goods.Id()] {
            AppStateMachine::Instance().GoTo(AppStateId::GoodsItemPopCommomPageState, /*pushToStack=*/false,
                GoodsItemPopCommomPageState::StateParam::New(id));
        };
        _entries.emplace_back(
            &goods, ShopIconButton::Create(*EntryTemplate, *Content, goods.Info.ExternalDisplayIconPath, showOffer));
    }
    _goodsChanges = MessageSystem::Subscribe<ExtPackContainerUpdateEvent>([self = Ref(*this)] {
        if (self)
            self->RefreshData();
    });
}

void ExternalDisplayShopPackContainer::RefreshData()
{
    int shown = 0;
    for (const auto& [goods, entry] : _entries) {
        entry->SetActive(GoodsItemManager::IsDisplayedExternally(*goods));
        shown += entry->OwnActive() ? 1 : 0;
    }
    Object().Get<LayoutElement>()->Preferred = {-1, EntryHeight * static_cast<float>(std::min(shown, MostInView))};
    Object().Get<ScrollView>()->SwitchOn(shown > MostInView);
}

} // namespace AppLogic
