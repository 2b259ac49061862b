#pragma once

#include "app/Prelude.h"
#include "platform/host/PhoneStandIn.h"
#include "platform/scene/Component.h"
#include "platform/ui/controls/Button.h"
#include "platform/ui/text/Label.h"

namespace AppLogic {

/// The panel that stands where a phone would show a video, a login or its store, and lets the player say how it ends.
class AdsDummyCanvas final : public Component {
public:
    /// Covers the game and silences it until the player has answered. A second question replaces the first.
    static void Ask(PhoneTopic topic, std::function<void(PhoneOutcome)> onAnswer);
    static void AskForStandIn(PhoneStandIn& standIn);

    Link<Label> TextTitle;
    Link<Label> TextQuestion;
    Link<Label> TextAccept;
    Link<Button> BtnPhoneAccept;
    Link<Button> BtnPhoneClose;
    Link<Button> BtnPhoneFail;

    template <class F> void Fields(F& f)
    {
        FIELDS(f, TextTitle, TextQuestion, TextAccept, BtnPhoneAccept, BtnPhoneClose, BtnPhoneFail);
    }

protected:
    void Created() override;

private:
    void Answer(PhoneOutcome outcome);

    std::function<void(PhoneOutcome)> _onAnswer;
};

} // namespace AppLogic
