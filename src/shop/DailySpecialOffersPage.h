#pragma once

#include "app/Prelude.h"
#include "framework/messages/MessageSystem.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/CellList.h"

#include <vector>

namespace AppLogic {

/// The day's packs of wrenches, opened from the boxes.
class DailySpecialOffersPage final : public NoticePage {
public:
    std::vector<int> GoodsIds;

    template <class F> void Fields(F& f)
    {
        NoticePage::Fields(f);
        FIELDS(f, GoodsIds, _packs);
    }

private:
    void Enabled() override;
    void Disabled() override;
    void Refresh();

    Link<CellList> _packs;
    Subscription _goodsChanges;
};

} // namespace AppLogic
