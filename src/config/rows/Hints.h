#pragma once

#include "config/ConfigBean.h"
#include "platform/core/Fields.h"

#include <optional>
#include <string>

namespace cfg {

/// A hint that features switch or fire by its id.
struct GameUIHintBase : ConfigBean {
    using Members = Family<struct PermanentHint, struct OneTimeHint>;

    int Id = 0;

    template <class F> void Fields(F& f) { FIELDS(f, Id); }
};

/// A red dot, on until the game switches it off.
struct PermanentHint : MemberOf<GameUIHintBase, -1566678451> { };

/// A bubble that shows once for each trigger.
struct OneTimeHint : MemberOf<GameUIHintBase, 1477223282> {
    std::string HintIdt;
    std::optional<int> CoolDownSeconds;

    template <class F> void Fields(F& f)
    {
        GameUIHintBase::Fields(f);
        FIELDS(f, HintIdt, CoolDownSeconds);
    }
};

} // namespace cfg
