#pragma once

#include "app/Prelude.h"
#include "framework/messages/Listening.h"
#include "liveops/rank/RankBadge.h"
#include "platform/scene/Component.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

/// The player's place on the main page's button.
class RankEntryUi final : public Listening<Component> {
public:
    template <class F> void Fields(F& f) { FIELDS(f, Badge, scoreText); }

private:
    void Enabled() override;
    void UpdateRankUI();

    Link<RankBadge> Badge;
    Link<Label> scoreText;
};

} // namespace AppLogic
