#pragma once

#include "core/corelib/SingletonComponent.h"

struct NotificationOption;

/// Has the device tell a player who is away that the stamina is full, in the words of the favourite member, and takes
/// that back when the player returns.
class NotificationManager : public SingletonComponent<NotificationManager>
{
public:
    /// Once the tables are there. Until then leaving and returning change nothing.
    void Initialize();

private:
    static void RegisterNotification();
    static void RegisterSchedule(const NotificationOption& option);

    Subscription _focus;
};
