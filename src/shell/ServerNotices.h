#pragma once

#include "engine/base/Task.h"

class BasePopup;

/// The popups with which the server's state reaches the player. They belong to the title room, which fills these doors.
struct ServerNotices
{
    using Opener = std::function<Task<Ptr<BasePopup>>(int resultCode, std::string text)>;

    inline static Opener openMaintenance;
    inline static Opener openAppUpdate;
    inline static Opener openResourceUpdate;
};
