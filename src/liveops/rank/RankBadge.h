#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneObject.h"

namespace AppLogic {

/// A place: its medal for the first three, else whatever stands in `Rank4`.
class RankBadge final : public Component {
public:
    Link<SceneObject> Rank1, Rank2, Rank3, Rank4;

    template <class F> void Fields(F& f) { FIELDS(f, Rank1, Rank2, Rank3, Rank4); }

    void Show(int rank);
};

} // namespace AppLogic
