/*
 * Runs a start step unawaited; cancellation passes silently, while a standard exception leaves its
 * text and quits the game.
 */
#include "shell/start/StartFailure.h"

#include "engine/view/ui/Stage.h"

namespace
{
Task<> QuitIfItFails(Task<> step)
{
    try
    {
        co_await step;
    }
    catch (const Cancelled&)
    {
    }
    catch (const std::exception& error)
    {
        StartFailure::text = error.what();
        Stage::Quit();
    }
}
} // namespace

void StartFailure::Watch(Task<> step)
{
    QuitIfItFails(std::move(step)).Forget();
}
