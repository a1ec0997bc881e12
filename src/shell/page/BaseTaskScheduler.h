#pragma once

#include "shell/page/BaseTaskObject.h"

/// Runs a list of tasks one after the other. Its owner calls Update once a frame.
class BaseTaskScheduler
{
public:
    enum class Status : int
    {
        STATUS_NONE = 0,
        STATUS_PROCESSING = 1,
        STATUS_ERROR = 2,
        STATUS_DONE = 3,
    };
    using enum Status;
    using TaskPtr = std::shared_ptr<BaseTaskObject>;
    using ErrorCallback = std::function<void(const TaskPtr& failed)>;

    virtual ~BaseTaskScheduler() = default;

    /// Starts anew with the tasks that Init lists. Only for a new or cleared scheduler.
    void Process(ErrorCallback errorCallback = {});
    void Update();
    void Clear();

    Status GetStatus() const { return _status; }
    bool IsFinished() const { return _status == STATUS_DONE; }
    bool IsError() const { return _status == STATUS_ERROR; }
    bool IsAllTaskFinish() const;
    /// The current task if it failed, else null.
    TaskPtr HasTaskError() const;
    const TaskPtr& GetCurrentTask() const { return _currentTask; }
    const std::vector<TaskPtr>& GetTaskList() const { return taskList; }

protected:
    /// Fills the task list, in running order.
    virtual void Init() = 0;
    virtual void Finish() { _status = STATUS_DONE; }
    virtual void CallBackTaskDone(const TaskPtr& /*task*/) {}

    template<class T, class... Args>
    void Add(Args&&... args)
    {
        taskList.push_back(std::make_shared<T>(std::forward<Args>(args)...));
    }

    std::vector<TaskPtr> taskList;

private:
    void Error(const TaskPtr& task);

    TaskPtr _currentTask;
    int _currentTaskIndex = -1;
    ErrorCallback _callback;
    Status _status = STATUS_NONE;
};
