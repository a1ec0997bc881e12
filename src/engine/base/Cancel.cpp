/*
 * Carries a cancellation from a source to its callbacks through one state that the source and its
 * tokens share. Registrations and the links between sources hold that state weakly, so neither
 * keeps it alive.
 */
#include "engine/base/Cancel.h"

#include "engine/base/Guarded.h"

namespace engine
{

CancelToken::Registration CancelToken::OnCancel(std::function<void()> callback) const
{
    if (!_state)
        return {};
    if (_state->cancelled)
    {
        callback();
        return {};
    }
    const int id = ++_state->nextId;
    _state->callbacks.emplace_back(id, std::move(callback));
    return Registration(_state, id);
}

CancelToken::Registration::~Registration()
{
    if (const auto state = _state.lock())
        std::erase_if(state->callbacks, [this](const auto& entry) { return entry.first == _id; });
}

CancelSource::CancelSource(std::initializer_list<CancelToken> tokens) : CancelSource()
{
    // A token that is already cancelled calls back at once, so the new source then starts out
    // cancelled.
    for (const CancelToken& token : tokens)
        _links.push_back(token.OnCancel(
            [state = std::weak_ptr(_state)]
            {
                if (const auto living = state.lock())
                {
                    CancelSource source;
                    source._state = living;
                    source.Cancel();
                }
            }));
}

CancelToken CancelSource::Token() const
{
    CancelToken token;
    token._state = _state;
    return token;
}

void CancelSource::Cancel()
{
    // The flag is set before the callbacks run, so a nested Cancel returns here and a callback
    // added meanwhile runs at once.
    if (std::exchange(_state->cancelled, true))
        return;
    // A callback may end other registrations or this source.
    const auto state = _state;
    while (!state->callbacks.empty())
    {
        // Moved out and erased before the call, because the callback may change the list.
        const auto callback = std::move(state->callbacks.front().second);
        state->callbacks.erase(state->callbacks.begin());
        Guarded("a reaction to a cancellation", callback);
    }
}

} // namespace engine
