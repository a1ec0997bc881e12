#pragma once

#include "engine/base/Task.h"

/// One step of a scheduler. It is done when Enter ends and has failed when Enter throws, unless Enter says
/// ProcessUpdate(): then Update is called in each frame until it sets DONE itself.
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
