#pragma once

#include "app/Prelude.h"
#include "framework/states/StateParamPool.h"

namespace AppLogic {

/// A parameter of one field, for `GoTo`: it lasts to the end of this frame's state step.
template <class Param, class Value> Param& TemporaryParam(Value Param::* field, Value value)
{
    Param& param = StateParamPool::GetTempStateParam<Param>();
    param.*field = value;
    return param;
}

/// A parameter for `OnPushToStack`, which lasts while the stack holds it.
template <class Param, class Value> Param& PersistentParam(Value Param::* field, Value value)
{
    Param& param = StateParamPool::GetPersistentStateParam<Param>();
    param.*field = value;
    return param;
}

} // namespace AppLogic
