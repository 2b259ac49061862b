#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"
#include "platform/ui/text/Label.h"

#include <functional>

namespace AppLogic {

/// The time that is left of something, rounded up to seconds. It writes only when that has changed.
class CountDown final : public Component {
public:
    Link<Label> Value;

    template <class F> void Fields(F& f) { FIELDS(f, Value); }

    /// Asks for the time now and in every frame in which it is shown.
    void Follow(std::function<double()> secondsLeft);
    /// For an owner that has its own tick; ends the following.
    void Show(double secondsLeft);

private:
    void Enabled() override;
    void Update() override;
    void Write(double secondsLeft);

    std::function<double()> _secondsLeft;
    std::optional<int64_t> _shownSeconds;
};

} // namespace AppLogic
