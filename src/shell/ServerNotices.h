#pragma once

#include "core/util/Door.h"

class BasePopup;

/// The popups with which the server's state reaches the player. They belong to the title room.
namespace ServerNotices
{
inline Door<Task<Ptr<BasePopup>>(int resultCode, std::string text)> openMaintenance("openMaintenance");
inline Door<Task<Ptr<BasePopup>>()> openAppUpdate("openAppUpdate");
inline Door<Task<Ptr<BasePopup>>()> openResourceUpdate("openResourceUpdate");
} // namespace ServerNotices
