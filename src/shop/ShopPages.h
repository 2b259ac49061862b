#pragma once

#include "app/Prelude.h"
#include "framework/messages/Listening.h"
#include "platform/content/Asset.h"
#include "platform/core/OrderedMap.h"
#include "platform/scene/Template.h"
#include "platform/ui/controls/ScrollView.h"
#include "shop/GoodsUIContainer.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/TabBar.h"

namespace Platform {
class Button;
} // namespace Platform

namespace AppLogic {

class ShelfRows;

/// One list with a shelf for each category, and tabs that jump to them. Its app state owns it.
class ShopPage final : public Listening<StatePage> {
public:
    Link<ScrollView> Shelves;
    Link<TabBar> Tabs;
    AssetLink<Template> ShelfTemplate, TabTemplate;
    OrderedMap<int, AssetLink<Template>> FirstCells; // by category: what a video pays for

    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, Shelves, Tabs, ShelfTemplate, TabTemplate, FirstCells);
    }

    void ScrollToCategory(int categoryId);

private:
    struct Shelf {
        int CategoryId = 0;
        Ref<SceneObject> Root, Tab;
        Ref<ShelfRows> Rows;
        std::vector<std::pair<int, Ref<GoodsUIContainer>>> Packs; // with their goods ids
    };

    void Created() override;
    void Enabled() override;
    void Refresh();
    void ChooseTabInView();
    static float TopOf(const Shelf& shelf);
    Shelf* ShelfOf(int categoryId);

    std::vector<Shelf> _shelves;
};

/// The offer of one pack. Its app state owns it.
class GoodsItemPopCommomPage final : public StatePage {
public:
    Link<GoodsUIContainer> Pack;

    template <class F> void Fields(F& f)
    {
        StatePage::Fields(f);
        FIELDS(f, Pack);
    }

    void SetModelId(int goodsId);

private:
    void Disabled() override;

    Subscription _goodsChanges;
};

} // namespace AppLogic
