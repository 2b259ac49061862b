#include "app/pages/CurrencyGainEffectBase.h"

#include "platform/host/Host.h"
#include "platform/scene/Pools.h"

namespace AppLogic {

void CurrencyGainEffectBase::Init(
    const SceneObject&, std::function<void()> onDataChange, std::function<void()> onEffectFinish)
{
    _onDataChange = std::move(onDataChange);
    _onEffectFinish = std::move(onEffectFinish);
}

void CurrencyGainEffectBase::ChangeData()
{
    if (_onDataChange)
        _onDataChange();
}

void CurrencyGainEffectBase::FinishEffect()
{
    // In this order: a flight that the callback starts must not take this very effect from the pool.
    if (_onEffectFinish)
        _onEffectFinish();
    Host::Current().Pools().GiveBack(Object());
}

} // namespace AppLogic
