#pragma once

#include "framework/states/StateParamPool.h"

#include <memory>
#include <typeinfo>
#include <vector>

// The bodies are in StateMachine.inl. The machine's owner includes it in one source file and writes there:
//     template class Vornet::State<AppStateId>;
//     template class Vornet::StateMachine<AppStateId>;
namespace Vornet {

template <class TStateId> class StateMachine;

/// One node of a state machine's tree. `TStateId` is a named enum.
template <class TStateId> class State {
public:
    /// What a state learns when it is entered.
    struct Activation {
        StateParamBase* StateParam; // pooled: copy what is needed
        bool FromRevert;
        State& TargetState;
        State* FromState; // the deepest active state before the switch, or none
        bool InterruptRecovery = false; // set it to end a revert at this state

        template <class T> T& Param() const { return dynamic_cast<T&>(*StateParam); }
    };

    virtual ~State() = default;

    Vornet::StateMachine<TStateId>& StateMachine() const { return *_stateMachine; }
    State* ParentState() const { return _parentState; }
    const std::vector<State*>& SubStates() const { return _subStates; }
    TStateId StateId() const { return _stateId; }
    bool IsActive() const { return _isActive; }
    bool IsParentOf(const State* state) const; // a proper ancestor

    void GoToSelf(bool pushToStack);
    void GoToSelf(bool pushToStack, StateParamBase& stateParam);

    /// The class of parameter that this state needs to be entered (`&typeid(StateParam)`), or none.
    virtual const std::type_info* StateParamType() const { return nullptr; }

protected:
    /// The place for `BindStateRef`; runs for every state before any `OnStateMachineEndBuild`.
    virtual void BindStateRefs() { }
    template <class T> void BindStateRef(T*& member, TStateId stateId)
    {
        member = &static_cast<T&>(ReferredState(stateId, typeid(T)));
    }

    virtual void OnStateMachineEndBuild() { }
    virtual void OnBecomeLastActiveState() { }
    virtual void OnNotLastActiveState() { }
    virtual void OnActive(Activation& activation) = 0; // the state isn't active yet
    virtual void OnDeactivate(State& targetState) = 0; // the state is still active
    virtual void OnUpdate() { }

    /// A state with a parameter returns a persistent one here, from which it can be entered again.
    virtual StateParamBase* OnPushToStack() { return nullptr; }
    virtual void OnMoveToStackTop(StateParamBase* /*previousStateParam*/) { }
    virtual void OnRemoveFromStack(StateParamBase* /*previousStateParam*/) { }

private:
    friend class Vornet::StateMachine<TStateId>;

    State& ReferredState(TStateId stateId, const std::type_info& memberType) const;

    Vornet::StateMachine<TStateId>* _stateMachine = nullptr;
    State* _parentState = nullptr;
    std::vector<State*> _subStates;
    TStateId _stateId{};
    bool _isActive = false;
};

/// A tree of states of which one chain is active, with a stack to go back along.
/// A switch that is asked for during a switch runs after it.
template <class TStateId> class StateMachine {
public:
    using AnyState = Vornet::State<TStateId>;

    /// Declares the tree: `BeginBuild().State<A>(id).BeginSubStates().State<B>(id).EndSubStates().EndBuild(id)`.
    class Builder {
    public:
        template <class TState> Builder& State(TStateId stateId) { return Add(std::make_unique<TState>(), stateId); }
        Builder& BeginSubStates(); // of the state declared last
        Builder& EndSubStates();
        std::unique_ptr<StateMachine> EndBuild(TStateId fallbackStateId);

    private:
        Builder& Add(std::unique_ptr<AnyState> state, TStateId stateId);

        std::unique_ptr<StateMachine> _stateMachine = std::make_unique<StateMachine>();
        AnyState* _currentTarget = nullptr;
    };

    static Builder BeginBuild() { return {}; }

    AnyState* LastActiveState() const { return _activeStates.empty() ? nullptr : _activeStates.back(); }
    AnyState* FindState(TStateId stateId) const;
    template <class T> T& GetState(TStateId stateId) const { return static_cast<T&>(StateOfClass(stateId, typeid(T))); }
    bool IsActive(TStateId stateId) const;
    bool IsInStateStack(TStateId stateId) const;

    void GoTo(TStateId stateId, bool pushToStack);
    void GoTo(TStateId stateId, bool pushToStack, StateParamBase& stateParam);
    void RevertToPreviousState(); // to the fallback state when the stack is empty
    void ClearStateStack(TStateId fallbackStateId);
    void Update();

private:
    using ParamMap = std::vector<StateParamBase*>; // at most one of each class

    struct Request {
        TStateId Target;
        ParamMap Params;
        bool PushToStack = false;
        bool FromRevert = false;
    };
    struct StackEntry {
        AnyState* State;
        ParamMap Params;
    };

    AnyState& StateOf(TStateId stateId) const;
    AnyState& StateOfClass(TStateId stateId, const std::type_info& type) const;
    void SetFallback(TStateId stateId);

    void SwitchState(Request request);
    void Process(const Request& request);
    void CalculateStateChangePath(AnyState* current, AnyState& target);
    void PushEntry(AnyState& from, AnyState& target);
    void SaveParam(AnyState& state, const AnyState* from, TStateId target);
    void Enter(const Request& request, AnyState* from, AnyState& target);

    ParamMap TakeMap();
    void Recycle(ParamMap& map, bool withParams);

    std::vector<std::unique_ptr<AnyState>> _states;
    std::vector<AnyState*> _activeStates; // root first
    std::vector<StackEntry> _stateStack; // bottom first
    std::vector<Request> _stateSwitchQueue;
    TStateId _fallbackStateId{};
    bool _isSwitching = false;

    // Kept between uses, so that a switch allocates nothing
    std::vector<AnyState*> _exitPath, _enterPath, _updateStates;
    std::vector<ParamMap> _spareMaps;
};

} // namespace Vornet
