#pragma once

#include "engine/base/Task.h"

/// One step of a page's preparation: a request to the server, a download.
///
/// Enter runs once and says how it went in `processStep`: DONE, or ERROR, or ProcessUpdate() to have Update called each
/// frame until it sets DONE itself. An Enter that throws counts as ERROR.
class BaseTaskObject
{
public:
    enum class ProcessStep : int
    {
        PROCESS_STEP_NONE = 0,
        PROCESS_STEP_ENTER = 1,
        PROCESS_STEP_PROCESS_UPDATE = 2,
        PROCESS_STEP_ERROR = 3,
        PROCESS_STEP_DONE = 4,
    };
    using enum ProcessStep;

    virtual ~BaseTaskObject() = default;
    virtual Task<> Enter() = 0;
    virtual void Update() {}

    void ProcessUpdate() { processStep = PROCESS_STEP_PROCESS_UPDATE; }

    ProcessStep processStep = PROCESS_STEP_NONE;
};

class EmptyTaskObject final : public BaseTaskObject
{
public:
    Task<> Enter() override
    {
        processStep = PROCESS_STEP_DONE;
        return {};
    }
};
