#include "controls/extension/ReactiveCommand.h"

void ReactiveCommand::SetEnabled(bool isEnabled) const
{
    _state->isEnabled = isEnabled;
    _state->Refresh();
}

Subscription ReactiveCommand::Subscribe(Handler handler) const
{
    // The state owns this subscriber, so it does not hold the state in turn.
    return _state->executed.Subscribe([state = std::weak_ptr(_state), handler = std::move(handler)]
                                      { Run(state.lock(), handler).Forget(); });
}

void ReactiveCommand::Execute() const
{
    const auto state = _state; // a handler may end the command
    if (state->canExecute.Get())
        state->executed.Publish();
}

Task<> ReactiveCommand::Run(std::shared_ptr<State> state, Handler handler)
{
    struct Running
    {
        State& state;
        explicit Running(State& state) : state(state)
        {
            state.running++;
            state.Refresh();
        }
        ~Running()
        {
            state.running--;
            state.Refresh();
        }
    };
    const Running running(*state);
    co_await handler();
}
