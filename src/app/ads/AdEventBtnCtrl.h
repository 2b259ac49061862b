#pragma once

#include "app/Prelude.h"
#include "config/enums/AdEventId.h"
#include "platform/scene/Component.h"

namespace AppLogic {

/// How a placement's reward would be paid for at the moment.
NAMED_ENUM(AdEventState, int, Ready, SDKLoading, AdTicket, NoAds);

/// Base of every button that offers a rewarded video. While it is on display its look follows its placement.
class AdEventBtnCtrl : public Component {
public:
    /// Until it is given a placement, a button has no look to follow and reports nothing.
    static constexpr AdEventId NoPlacement{-1};

    AdEventId ID = NoPlacement;

    template <class F> void Fields(F& f) { FIELDS(f, ID); }

    void Init(AdEventId id);
    void UpdateState();
    AdEventState CurrentAdEventState() const { return _currentAdEventState; }

protected:
    virtual void OnStateChange(AdEventState) { }

    /// The tickets needed and those owned: "Use 1 of 3".
    std::string TicketsText() const;

    void Enabled() override;
    void Disabled() override;

private:
    AdEventState _currentAdEventState = AdEventState::Ready;
    int64_t _shownTickets = 0;
};

} // namespace AppLogic
