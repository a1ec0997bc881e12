/*
 * Ties a component's repeated work to its life through a token that is made when first asked for.
 */
#include "engine/base/Component.h"

#include "engine/base/Guarded.h"
#include "engine/base/Node.h"
#include "engine/base/Wait.h"

namespace engine
{

Component::~Component()
{
    if (_node)
        _node->Release();
}

CancelToken Component::DestroyToken()
{
    if (!_destroyed)
    {
        _destroyed.emplace();
        if (!Exists())
            _destroyed->Cancel();
    }
    return _destroyed->Token();
}

void Component::Every(double seconds, std::function<void()> call)
{
    // The lambda captures nothing: the coroutine keeps its parameters, while captures would die
    // with this temporary at its first wait.
    [](Ptr<Component> self, double seconds, std::function<void()> call, CancelToken token) -> Task<>
    {
        for (;;)
        {
            co_await Delay(seconds, TimeKind::Real, token);
            // While inactive, a round is skipped but the waiting goes on.
            if (self->IsActiveAndEnabled())
                GuardedIn(*self, call);
        }
    }(this, seconds, std::move(call), DestroyToken())
                                                                                                  .Forget();
}

} // namespace engine
