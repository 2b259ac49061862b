#pragma once

#include "framework/states/StateMachine.h"
#include "platform/core/Enums.h"
#include "platform/core/Log.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace Vornet {

namespace StateMachineDetail {

std::string ClassName(const std::type_info& type);

template <class TStateId> std::string NameOf(const State<TStateId>* state)
{
    return state ? Platform::ToString(state->StateId()) : "无状态";
}

template <class T> std::string ClassOf(const T& object)
{
    return ClassName(typeid(object));
}

inline StateParamBase* FindParam(const std::vector<StateParamBase*>& params, const std::type_info* type)
{
    const auto found = std::ranges::find_if(params, [&](auto* param) { return type && typeid(*param) == *type; });
    return found == params.end() ? nullptr : *found;
}

template <class TStateId>
[[noreturn]] void FailSwitch(const State<TStateId>* from, TStateId target, const State<TStateId>& concerned,
    std::string_view reason, std::string_view more = {})
{
    throw std::logic_error(fmt::format("状态切换异常[{}->{}]：{}StateId：{} StateParamType：{}{}", NameOf(from),
        Platform::ToString(target), reason, NameOf(&concerned), ClassName(*concerned.StateParamType()), more));
}

} // namespace StateMachineDetail

// State

template <class TStateId> bool State<TStateId>::IsParentOf(const State* state) const
{
    return state && (state->_parentState == this || IsParentOf(state->_parentState));
}

template <class TStateId> void State<TStateId>::GoToSelf(bool pushToStack)
{
    _stateMachine->GoTo(_stateId, pushToStack);
}

template <class TStateId> void State<TStateId>::GoToSelf(bool pushToStack, StateParamBase& stateParam)
{
    _stateMachine->GoTo(_stateId, pushToStack, stateParam);
}

template <class TStateId>
State<TStateId>& State<TStateId>::ReferredState(TStateId stateId, const std::type_info& memberType) const
{
    State* target = _stateMachine->FindState(stateId);
    if (!target)
        throw std::logic_error("StateRefAttribute标记的目标状态不存在！StateId：" + Platform::ToString(stateId));
    if (typeid(*target) != memberType) {
        throw std::logic_error(
            fmt::format("StateRefAttribute标记的字段类型不匹配！目标StateId：{} 字段类型：{} 实际目标类型：{}",
                Platform::ToString(stateId), StateMachineDetail::ClassName(memberType),
                StateMachineDetail::ClassOf(*target)));
    }
    return *target;
}

// Building

template <class TStateId>
auto StateMachine<TStateId>::Builder::Add(std::unique_ptr<AnyState> state, TStateId stateId) -> Builder&
{
    if (_stateMachine->FindState(stateId))
        throw std::logic_error("状态Id重复添加！StateId：" + Platform::ToString(stateId));

    state->_stateId = stateId;
    state->_stateMachine = _stateMachine.get();
    state->_parentState = _currentTarget;
    if (_currentTarget)
        _currentTarget->_subStates.push_back(state.get());
    _stateMachine->_states.push_back(std::move(state));
    return *this;
}

template <class TStateId> auto StateMachine<TStateId>::Builder::BeginSubStates() -> Builder&
{
    if (_stateMachine->_states.empty())
        throw std::logic_error("当前没添加任何状态，无法添加子状态！");
    _currentTarget = _stateMachine->_states.back().get();
    return *this;
}

template <class TStateId> auto StateMachine<TStateId>::Builder::EndSubStates() -> Builder&
{
    if (!_currentTarget)
        throw std::logic_error("当前没有进入子状态添加模式！");
    _currentTarget = _currentTarget->_parentState;
    return *this;
}

template <class TStateId>
auto StateMachine<TStateId>::Builder::EndBuild(TStateId fallbackStateId) -> std::unique_ptr<StateMachine>
{
    _stateMachine->SetFallback(fallbackStateId);
    for (const auto& state : _stateMachine->_states)
        state->BindStateRefs();
    for (const auto& state : _stateMachine->_states)
        state->OnStateMachineEndBuild();
    return std::move(_stateMachine);
}

template <class TStateId> void StateMachine<TStateId>::SetFallback(TStateId stateId)
{
    _fallbackStateId = stateId;
    if (StateOf(stateId).StateParamType())
        throw std::logic_error("保底状态不能有参数！");
}

// Questions

template <class TStateId> auto StateMachine<TStateId>::FindState(TStateId stateId) const -> AnyState*
{
    const auto found = std::ranges::find_if(_states, [&](const auto& state) { return state->_stateId == stateId; });
    return found == _states.end() ? nullptr : found->get();
}

template <class TStateId> auto StateMachine<TStateId>::StateOf(TStateId stateId) const -> AnyState&
{
    AnyState* state = FindState(stateId);
    if (!state)
        throw std::logic_error("状态Id不存在！StateId：" + Platform::ToString(stateId));
    return *state;
}

template <class TStateId>
auto StateMachine<TStateId>::StateOfClass(TStateId stateId, const std::type_info& type) const -> AnyState&
{
    AnyState& state = StateOf(stateId);
    if (typeid(state) != type) {
        throw std::logic_error(fmt::format("状态类型不匹配！StateId：{} 期望类型：{} 实际类型：{}",
            Platform::ToString(stateId), StateMachineDetail::ClassName(type), StateMachineDetail::ClassOf(state)));
    }
    return state;
}

template <class TStateId> bool StateMachine<TStateId>::IsActive(TStateId stateId) const
{
    return StateOf(stateId)._isActive;
}

template <class TStateId> bool StateMachine<TStateId>::IsInStateStack(TStateId stateId) const
{
    return std::ranges::any_of(_stateStack, [&](const StackEntry& entry) { return entry.State->_stateId == stateId; });
}

// Commands

template <class TStateId> void StateMachine<TStateId>::GoTo(TStateId stateId, bool pushToStack)
{
    SwitchState({.Target = stateId, .PushToStack = pushToStack});
}

template <class TStateId>
void StateMachine<TStateId>::GoTo(TStateId stateId, bool pushToStack, StateParamBase& stateParam)
{
    ParamMap params = TakeMap();
    params.push_back(&stateParam);
    SwitchState({.Target = stateId, .Params = std::move(params), .PushToStack = pushToStack});
}

template <class TStateId> void StateMachine<TStateId>::RevertToPreviousState()
{
    Request request{.Target = _fallbackStateId, .FromRevert = true};
    if (!_stateStack.empty()) {
        request.Target = _stateStack.back().State->_stateId;
        request.Params = std::move(_stateStack.back().Params);
        _stateStack.pop_back();
    }
    SwitchState(std::move(request));
}

template <class TStateId> void StateMachine<TStateId>::ClearStateStack(TStateId fallbackStateId)
{
    while (!_stateStack.empty()) {
        StackEntry entry = std::move(_stateStack.front());
        _stateStack.erase(_stateStack.begin());
        entry.State->OnRemoveFromStack(StateMachineDetail::FindParam(entry.Params, entry.State->StateParamType()));
        Recycle(entry.Params, /*withParams=*/true);
    }
    SetFallback(fallbackStateId);
}

template <class TStateId> void StateMachine<TStateId>::Update()
{
    _updateStates = _activeStates;
    for (AnyState* state : _updateStates) {
        if (state->_isActive)
            state->OnUpdate();
    }
}

// Switching

template <class TStateId> void StateMachine<TStateId>::SwitchState(Request request)
{
    _stateSwitchQueue.push_back(std::move(request));
    if (_isSwitching)
        return;

    AnyState* const before = LastActiveState();
    _isSwitching = true;
    try {
        while (!_stateSwitchQueue.empty()) {
            request = std::move(_stateSwitchQueue.front());
            _stateSwitchQueue.erase(_stateSwitchQueue.begin());
            Process(request);
            Recycle(request.Params, request.FromRevert);
        }
    } catch (...) {
        // What was queued counted on the switch that failed. The machine stays where it got to, and usable.
        Recycle(request.Params, request.FromRevert);
        for (Request& dropped : _stateSwitchQueue)
            Recycle(dropped.Params, dropped.FromRevert);
        _stateSwitchQueue.clear();
        _isSwitching = false;
        throw;
    }
    _isSwitching = false;

    if (LastActiveState() == before)
        return;
    if (before)
        before->OnNotLastActiveState();
    if (AnyState* deepest = LastActiveState())
        deepest->OnBecomeLastActiveState();
}

template <class TStateId> void StateMachine<TStateId>::Process(const Request& request)
{
    AnyState* const from = LastActiveState();
    AnyState& target = StateOf(request.Target);
    CalculateStateChangePath(from, target);

    if (request.PushToStack && !_exitPath.empty())
        PushEntry(*from, target);
    for (AnyState* state : _exitPath) {
        if (request.PushToStack && state->StateParamType())
            SaveParam(*state, from, request.Target);
        state->OnDeactivate(target);
        state->_isActive = false;
        _activeStates.pop_back();
    }
    Enter(request, from, target);

    Platform::Log::Info("状态切换：" + StateMachineDetail::NameOf(from) + "->" + StateMachineDetail::NameOf(&target));
}

template <class TStateId> void StateMachine<TStateId>::CalculateStateChangePath(AnyState* current, AnyState& target)
{
    _exitPath.clear();
    _enterPath.clear();

    AnyState* common = current;
    for (; common && common != &target && !common->IsParentOf(&target); common = common->_parentState)
        _exitPath.push_back(common);
    for (AnyState* state = &target; state != common; state = state->_parentState)
        _enterPath.push_back(state);
    std::ranges::reverse(_enterPath);
}

template <class TStateId> void StateMachine<TStateId>::PushEntry(AnyState& from, AnyState& target)
{
    const auto isOfTarget = [&](const StackEntry& entry) { return entry.State == &target; };
    const auto old = std::find_if(_stateStack.rbegin(), _stateStack.rend(), isOfTarget);
    if (old != _stateStack.rend()) {
        ParamMap params = std::move(old->Params);
        _stateStack.erase(std::next(old).base());
        target.OnMoveToStackTop(StateMachineDetail::FindParam(params, target.StateParamType()));
        Recycle(params, /*withParams=*/true);
    }
    _stateStack.push_back({&from, TakeMap()});
}

template <class TStateId> void StateMachine<TStateId>::SaveParam(AnyState& state, const AnyState* from, TStateId target)
{
    using namespace StateMachineDetail;

    StateParamBase* param = state.OnPushToStack();
    if (!param)
        FailSwitch(from, target, state, "NewCurrentStateParam没有返回参数！");
    if (typeid(*param) != *state.StateParamType())
        FailSwitch(from, target, state, "NewCurrentStateParam返回的参数类型不匹配！", " 实际类型：" + ClassOf(*param));
    if (!StateParamPool::IsPersistent(*param))
        FailSwitch(from, target, state, "入栈的参数必须来自GetPersistentStateParam！");

    // A state left before this one may have taken the new entry off the stack again.
    if (_stateStack.empty() || _stateStack.back().State != from)
        return StateParamPool::RecyclePersistentStateParam(*param);

    ParamMap& saved = _stateStack.back().Params;
    if (FindParam(saved, state.StateParamType()))
        FailSwitch(from, target, state, "状态参数字典中已经存在相同类型的参数！");
    saved.push_back(param);
}

template <class TStateId> void StateMachine<TStateId>::Enter(const Request& request, AnyState* from, AnyState& target)
{
    for (AnyState* state : _enterPath) {
        StateParamBase* param = StateMachineDetail::FindParam(request.Params, state->StateParamType());
        if (state->StateParamType() && !param)
            StateMachineDetail::FailSwitch(from, request.Target, *state, "状态需要参数，但是没有传入！");

        typename AnyState::Activation activation{param, request.FromRevert, target, from};
        state->OnActive(activation);
        state->_isActive = true;
        _activeStates.push_back(state);
        if (request.FromRevert && activation.InterruptRecovery)
            return;
    }
}

template <class TStateId> auto StateMachine<TStateId>::TakeMap() -> ParamMap
{
    if (_spareMaps.empty())
        return {};
    ParamMap map = std::move(_spareMaps.back());
    _spareMaps.pop_back();
    return map;
}

template <class TStateId> void StateMachine<TStateId>::Recycle(ParamMap& map, bool withParams)
{
    if (withParams) {
        for (const StateParamBase* param : map)
            StateParamPool::RecyclePersistentStateParam(*param);
    }
    map.clear();
    if (map.capacity() > 0)
        _spareMaps.push_back(std::move(map));
}

} // namespace Vornet
