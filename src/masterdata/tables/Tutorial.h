#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// A task. Those of a step run one after another.
struct DTOTutorial : BaseDto
{
    int step = 0;
    int unitType = 0;   // 0: wait, 1: message, 2: tips, 3: focus with tap, 4: focus, 5: observe, 6: clear
    int actionFlag = 0; // 1: a message waits for a touch
    std::string text;
    std::string tips;
    int clear = 0;      // 1: everything is put away afterwards
    float waitTime = 0; // seconds
    int copyButton = 0; // 1: a copy of the target is shown above the mask
    int mask = 0;       // 0: dark
    std::string description;
    FIELDS(BaseDto, step, unitType, actionFlag, text, tips, clear, waitTime, copyButton, mask, description)
};

class TutorialMasterAccessor : public BaseMasterDataAccessor<DTOTutorial, "/tutorial">
{
};
