/*
 * Runs a list of tasks as a small state machine. Process fills the list, and each Update looks at
 * the current task's processStep: it moves on after DONE, stops at ERROR, and otherwise starts the
 * task or lets it go on. The free function Enter translates the way a task's coroutine ends into
 * that processStep.
 */
#include "shell/page/BaseTaskScheduler.h"

#include "engine/base/Log.h"

namespace
{

/// Holds the task while it waits: the scheduler may have dropped it by then.
Task<> Enter(std::shared_ptr<BaseTaskObject> task)
{
    using enum BaseTaskObject::ProcessStep;
    // Update calls this in each frame for the current task, and only the first call may start it.
    if (task->processStep != PROCESS_STEP_NONE)
        co_return;
    task->processStep = PROCESS_STEP_ENTER;
    try
    {
        co_await task->Enter();
        // A task that has called ProcessUpdate is in another step by now and stays unfinished
        // until it sets DONE itself.
        if (task->processStep == PROCESS_STEP_ENTER)
            task->processStep = PROCESS_STEP_DONE;
    }
    catch (const Cancelled&)
    {
        // The task was given up on purpose, so nothing is logged as an error, but the scheduler
        // must stop all the same.
        task->processStep = PROCESS_STEP_ERROR;
    }
    catch (const std::exception& error)
    {
        LogError("a page's preparation failed: {}", error.what());
        task->processStep = PROCESS_STEP_ERROR;
    }
}

} // namespace

void BaseTaskScheduler::Process(ErrorCallback errorCallback)
{
    _status = STATUS_PROCESSING;
    // Neither _currentTask nor its index is reset here, which is why a used scheduler needs Clear
    // first.
    taskList.clear();
    Init();
    _callback = std::move(errorCallback);
}

void BaseTaskScheduler::Update()
{
    if (_status != STATUS_PROCESSING)
        return;

    // The index starts at -1, so the first Update brings it to 0.
    if (!_currentTask)
        ++_currentTaskIndex;
    else if (_currentTask->processStep == BaseTaskObject::PROCESS_STEP_DONE)
    {
        CallBackTaskDone(_currentTask);
        ++_currentTaskIndex;
    }
    else if (const TaskPtr failed = HasTaskError())
    {
        Error(failed);
        return;
    }

    // Must come before the list is read. With two tasks the index goes from -1 to 0 and 1, and is
    // 2, past the end, once the second is done. An empty list counts as finished at once.
    if (IsAllTaskFinish())
    {
        Finish();
        return;
    }
    _currentTask = taskList[static_cast<std::size_t>(_currentTaskIndex)];
    Enter(_currentTask).Forget();
    // What Enter has run may have called Clear, which leaves _currentTask null.
    if (_currentTask && _currentTask->processStep == BaseTaskObject::PROCESS_STEP_PROCESS_UPDATE)
        _currentTask->Update();
}

void BaseTaskScheduler::Clear()
{
    _status = STATUS_NONE;
    _currentTask = nullptr;
    _currentTaskIndex = -1;
    taskList.clear();
}

bool BaseTaskScheduler::IsAllTaskFinish() const
{
    return std::ranges::all_of(taskList, [](const TaskPtr& task)
                               { return task->processStep == BaseTaskObject::PROCESS_STEP_DONE; });
}

BaseTaskScheduler::TaskPtr BaseTaskScheduler::HasTaskError() const
{
    return _currentTask && _currentTask->processStep == BaseTaskObject::PROCESS_STEP_ERROR ? _currentTask : nullptr;
}

void BaseTaskScheduler::Error(const TaskPtr& task)
{
    // Set before the callback, so that IsError already holds for whoever is called.
    _status = STATUS_ERROR;
    if (_callback)
        _callback(task);
}
