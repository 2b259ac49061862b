#pragma once

#include "app/Prelude.h"
#include "platform/scene/Component.h"

#include <functional>

namespace Platform {
class Sprite;
}

namespace AppLogic {

/// One pooled flight of a reward's icons to their counter.
class CurrencyGainEffectBase : public Component {
public:
    virtual void Init(
        const SceneObject& target, std::function<void()> onDataChange, std::function<void()> onEffectFinish);
    virtual void Play(Sprite* icon) = 0;

protected:
    void ChangeData(); // the first icon has landed
    void FinishEffect(); // the last has: the effect goes back to its pool

private:
    std::function<void()> _onDataChange, _onEffectFinish;
};

} // namespace AppLogic
