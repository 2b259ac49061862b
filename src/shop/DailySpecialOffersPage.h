#pragma once

#include "app/Prelude.h"
#include "framework/messages/Listening.h"
#include "ui/pages/NoticePage.h"
#include "ui/pieces/CellList.h"

#include <vector>

namespace AppLogic {

/// The day's packs of wrenches, opened from the boxes.
class DailySpecialOffersPage final : public Listening<NoticePage> {
public:
    std::vector<int> GoodsIds;

    template <class F> void Fields(F& f)
    {
        NoticePage::Fields(f);
        FIELDS(f, GoodsIds, _packs);
    }

private:
    void Enabled() override;
    void Refresh();

    Link<CellList> _packs;
};

} // namespace AppLogic
