#pragma once

#include "engine/base/Event.h"

#include <string>
#include <vector>

struct DTOShopProduct;

/// What single answers have to say to the screen and to services outside, beside what any answer says
/// (api/client/Notices.h).

/// The server told which versions of the downloaded data it wants.
struct ResourceGetEndEvent
{
};

/// The products that are sold for money now. Good until the tables are read anew.
struct ServerProductNotice
{
    std::vector<const DTOShopProduct*> products;
};

/// For the analytics service.
struct GachaDrawNotice
{
    std::string gachaType;
    int gachaId = 0;
    bool isPaid = false;
    int times = 0;
};

/// For the analytics service.
struct MissionClearNotice
{
    std::string missionType; // a ChallengeType's name
};
