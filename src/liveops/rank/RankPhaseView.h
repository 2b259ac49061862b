#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/pictures/Picture.h"
#include "platform/ui/text/Label.h"
#include "ui/rewards/RewardCell.h"

namespace AppLogic {

/// The bar towards the season's next milestone, with its reward.
class RankPhaseView final : public Component {
public:
    Link<Label> ProcessText;
    Link<Picture> ProcessSliced;
    Link<RewardCell> HaveReward;
    Link<SceneObject> RewardDone;

    template <class F> void Fields(F& f) { FIELDS(f, ProcessText, ProcessSliced, HaveReward, RewardDone); }

    void Refresh();
};

} // namespace AppLogic
