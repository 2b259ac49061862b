#pragma once

#include "app/Prelude.h"
#include "framework/messages/MessageSystem.h"
#include "platform/content/Asset.h"
#include "platform/scene/Component.h"
#include "platform/scene/Template.h"

namespace AppLogic {

struct GoodsItemModel;

/// The main page's strip of offers.
class ExternalDisplayShopPackContainer final : public Component {
public:
    AssetLink<Template> EntryTemplate;
    Link<SceneObject> Content;
    float EntryHeight = 0;
    int MostInView = 0; // more of them scroll

    template <class F> void Fields(F& f) { FIELDS(f, EntryTemplate, Content, EntryHeight, MostInView); }

    void Init();
    void RefreshData();

private:
    std::vector<std::pair<const GoodsItemModel*, Ref<SceneObject>>> _entries;
    Subscription _goodsChanges;
};

} // namespace AppLogic
