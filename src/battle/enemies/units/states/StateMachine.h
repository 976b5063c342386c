#pragma once

#include <memory>
#include <vector>

namespace battle {

/// One state of a machine that drives a `ContextType`.
template <class ContextType, class StateType>
class IState {
public:
    virtual ~IState() = default;
    virtual ContextType& Context() const = 0;
    virtual StateType Type() const = 0;
    virtual void OnInit() {}
    virtual void OnEnterState() {}
    virtual void OnStateUpdate() {}
    virtual void OnStateFixedUpdate() {}
    virtual void OnExitState() {}
};

template <class ContextType, class StateType>
class IStateMachine {
public:
    using State = IState<ContextType, StateType>;
    using StateList = std::vector<std::unique_ptr<State>>;

    virtual void Init(StateList list) = 0;
    /// Changing to the current state leaves and re-enters it.
    virtual void ChangeState(StateType type) = 0;

protected:
    ~IStateMachine() = default;
};

} // namespace battle
