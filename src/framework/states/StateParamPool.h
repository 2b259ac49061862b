#pragma once

#include <memory>
#include <typeinfo>

namespace Vornet {

/// Base of the classes that carry a state's arguments. States and parameters are matched by exact class.
struct StateParamBase {
    virtual ~StateParamBase() = default;
};

/// Lends parameter objects. One that is reused keeps its old values: set every field.
class StateParamPool {
public:
    /// For `GoTo`: valid until the next `RecycleTempStateParam`, which comes once a frame.
    template <class T> static T& GetTempStateParam() { return static_cast<T&>(Take(typeid(T), &Make<T>, false)); }

    /// For `OnPushToStack`: valid until the state machine gives it back.
    template <class T> static T& GetPersistentStateParam() { return static_cast<T&>(Take(typeid(T), &Make<T>, true)); }

    static void RecycleTempStateParam();
    static void RecyclePersistentStateParam(const StateParamBase& stateParam); // leaves any other object alone
    static bool IsPersistent(const StateParamBase& stateParam);

private:
    using Maker = std::unique_ptr<StateParamBase> (*)();

    template <class T> static std::unique_ptr<StateParamBase> Make() { return std::make_unique<T>(); }
    static StateParamBase& Take(const std::type_info& type, Maker make, bool isPersistent);
};

} // namespace Vornet
