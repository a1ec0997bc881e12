#pragma once

#include "engine/base/Event.h"
#include "engine/base/Task.h"

/// What a control does, and whether it can be done now: not while it is being done, and not while it is switched off.
/// Copies are the same command.
class ReactiveCommand
{
public:
    using Handler = std::function<Task<>()>;

    Observed<bool>& CanExecute() const { return _state->canExecute; }
    void SetEnabled(bool isEnabled) const;

    /// The handler runs at each execution. One that does not wait returns {}.
    Subscription Subscribe(Handler handler) const;
    void Execute() const;

private:
    struct State
    {
        Event<> executed;
        Observed<bool> canExecute{true};
        bool isEnabled = true;
        int running = 0;

        void Refresh() { canExecute.Set(isEnabled && running == 0); }
    };

    static Task<> Run(std::shared_ptr<State> state, Handler handler);

    std::shared_ptr<State> _state = std::make_shared<State>();
};
