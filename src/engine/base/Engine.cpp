/*
 * Runs one frame as a fixed chain of calls and, at the end, cancels the remaining work before it
 * clears the tree.
 */
#include "engine/base/Engine.h"

#include "engine/base/Animator.h"
#include "engine/base/Guarded.h"
#include "engine/base/Http.h"
#include "engine/base/Node.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"
#include "engine/base/Worker.h"

namespace engine
{

void Engine::Step(float seconds)
{
    Clock::Advance(seconds);
    // An unset hook is skipped, so a step also runs without input or without drawing.
    if (input)
        Guarded("input", input);
    RunPosted();
    FrameWait::ResumeReady();
    Tree::Update();
    Tween::StepAll();
    Animator::StepAll();
    Tree::ArrangeAll();
    Tree::DestroyDoomed();
    if (draw)
        draw();
}

void Engine::ShutDown()
{
    FinishWorkers();
    Http::CancelAll();
    FrameWait::CancelAll();
    Tween::CancelAll();
    FrameWait::CancelAll(); // of the tasks that went on when their tween was cancelled
    Tree::Clear();
}

} // namespace engine
