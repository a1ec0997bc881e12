#pragma once

#include "api/userdata/Store.h"

class EventKrsData
{
public:
    std::string deliveryUrl; // a page outside the game; empty when there is none
};
