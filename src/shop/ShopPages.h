#pragma once

#include "app/Prelude.h"
#include "framework/messages/MessageSystem.h"
#include "platform/content/Asset.h"
#include "ui/pages/NoticePage.h"

namespace Platform {
class Button;
class ScrollView;
class Template;
} // namespace Platform

namespace AppLogic {

class GoodsUIContainer;

/// One list with a shelf for each category, and tabs that jump to them. Its app state owns it.
class ShopPage final : public NoticePage {
public:
    Link<ScrollView> Shelves;
    Link<SceneObject> Tabs;
    AssetLink<Template> ShelfTemplate, TabTemplate;

    template <class F> void Fields(F& f)
    {
        NoticePage::Fields(f);
        FIELDS(f, Shelves, Tabs, ShelfTemplate, TabTemplate);
    }

    void ScrollToCategory(int categoryId);

private:
    struct Shelf {
        int CategoryId = 0;
        Ref<SceneObject> Root, Tab;
        std::vector<std::pair<int, Ref<GoodsUIContainer>>> Packs; // with their goods ids
    };

    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Leave() override;
    void Refresh();
    Shelf* ShelfOf(int categoryId);

    std::vector<Shelf> _shelves;
    Subscription _goodsChanges;
};

/// The offer of one pack. Its app state owns it.
class GoodsItemPopCommomPage final : public NoticePage {
public:
    Link<GoodsUIContainer> Pack;

    template <class F> void Fields(F& f)
    {
        NoticePage::Fields(f);
        FIELDS(f, Pack);
    }

    void SetModelId(int goodsId);

private:
    void Leave() override;
};

/// Says that no codes can be redeemed.
class CDKeyPop final : public NoticePage {
    void Leave() override { CloseSelf(); }
};

} // namespace AppLogic
