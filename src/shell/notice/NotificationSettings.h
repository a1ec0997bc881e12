#pragma once

#include "core/util/YarboEnum.h"

struct DTONotificationPush;

/// What the device is to say, and when.
struct NotificationOption
{
    int _id = 0;        // of a row of the push table
    int _firstTime = 0; // seconds from now
};

/// When the device reminds a player who is away. Without a player it does not.
namespace NotificationSettings
{
/// Whether the player has chosen it in the settings.
bool IsOn(NotificationType type);

std::optional<NotificationOption> CreateNotificationOption(NotificationType type);
std::optional<NotificationOption> CreateOptionStaminaRecover();
/// 0 for a time at night, unless the player does not mind.
int AdjustmentTime(int seconds);

// For further kinds of the push table: at the row's time, and at six in the evening after so many days.
std::optional<NotificationOption> CreateOptionSpecifyTime(const DTONotificationPush& push);
std::optional<NotificationOption> CreateOptionComeback(const DTONotificationPush& push, int days);
} // namespace NotificationSettings
