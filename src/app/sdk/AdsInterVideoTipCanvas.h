#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

#include <functional>

namespace AppLogic {

/// Announces an interstitial video on the whole screen, and stays until the video has had time to cover it.
class AdsInterVideoTipCanvas final : public Component {
public:
    /// The action starts the video; it runs once, after a second.
    void Show(std::function<void()> onFullScreenVideoTipShowed);

protected:
    void Created() override;
    void Update() override;

private:
    std::function<void()> _onFullScreenVideoTipShowed;
    double _openTime = 0; // real seconds
};

} // namespace AppLogic
