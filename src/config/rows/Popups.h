#pragma once

#include "config/ConfigBean.h"
#include "platform/core/Fields.h"

namespace Vornet {
enum class UIPageId : int;
}

namespace cfg {

/// A limit on how often a pop-up shows.
struct FullScreenPopupCd : ConfigBean {
    using Members = Family<struct FullScreenPopupCd_DailyPopupCount, struct FullScreenPopupCd_Time>;
};

struct FullScreenPopupCd_DailyPopupCount : MemberOf<FullScreenPopupCd, 8789031> {
    int Value = 0; // showings in one UTC day

    template <class F> void Fields(F& f) { FIELDS(f, Value); }
};

struct FullScreenPopupCd_Time : MemberOf<FullScreenPopupCd, 1421809218> {
    float Value = 0; // seconds between two showings

    template <class F> void Fields(F& f) { FIELDS(f, Value); }
};

/// A moment that queues a pop-up.
struct FullScreenPopupTrigger : ConfigBean {
    using Members = Family<struct FullScreenPopupTrigger_ClosePage, struct FullScreenPopupTrigger_Login,
        struct FullScreenPopupTrigger_SwitchGameToForeground>;
};

struct FullScreenPopupTrigger_ClosePage : MemberOf<FullScreenPopupTrigger, 714381367> {
    Vornet::UIPageId TargetPage{};

    template <class F> void Fields(F& f) { FIELDS(f, TargetPage); }
};

struct FullScreenPopupTrigger_Login : MemberOf<FullScreenPopupTrigger, 425514745> { };

struct FullScreenPopupTrigger_SwitchGameToForeground : MemberOf<FullScreenPopupTrigger, 1561868532> { };

} // namespace cfg
