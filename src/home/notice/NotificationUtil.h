#pragma once

#include "api/userdata/MypageNotification.h"
#include "engine/base/Task.h"

/// The server's notices, each of which a device shows once: on my page, or on an event's top page.
struct NotificationUtil
{
    using Notices = std::vector<MypageNotificationModel>;

    /// Those whose period holds now: "popup" for my page, "event_top_popup" with an event's id.
    static Notices GetAllNotification(std::string_view forcedNotificationType, int typeRelationId = 0);
    /// Those of them that were not shown yet, in their order.
    static Notices GetAvailableNotification(std::string_view forcedNotificationType, int typeRelationId = 0);
    /// The same for movies, whatever they belong to.
    static Notices GetAvailableMovies();
    /// And for stories, which no page plays.
    static Notices GetAvailableStories();

    /// One popup after the other. When one leads to another page, the rest is left for the next visit: the token is
    /// that of the calling page.
    static Task<> ShowNotificationPopupQueue(Notices queue, CancelToken ct);
};
