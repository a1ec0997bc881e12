/*
 * Schedules one local push for the time the stamina is full whenever the stage reports onFocus
 * with false, and withdraws it when the report is true. Initialize opens the channel and
 * subscribes; from then on RegisterNotification decides whether there is anything to say, and
 * RegisterSchedule finds the words for it.
 */
#include "shell/notice/NotificationManager.h"

#include "api/userdata/UserInfo.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Stage.h"
#include "masterdata/Master.h"
#include "masterdata/tables/NotificationMessage.h"
#include "shell/notice/NotificationSettings.h"
#include "shell/services/PhoneServices.h"

COMPONENT(NotificationManager)

namespace
{
constexpr const char* channelName = "ゆうぐれ便り"; // as the device's settings show it
}

void NotificationManager::Initialize()
{
    NotificationService::current->RegisterChannel(channelName, "local push");
    // A reminder left from an earlier run would otherwise stay until the next return.
    NotificationService::current->AllClear();
    _focus = Stage::onFocus.Subscribe(
        [](bool isBack)
        {
            if (isBack)
                NotificationService::current->AllClear();
            else
                RegisterNotification();
        });
}

void NotificationManager::RegisterNotification()
{
    // The user is tested here because RegisterSchedule reads favoriteMemberId without a test of
    // its own.
    if (!Store<UserInfo>().user || !NotificationSettings::IsOn(NotificationType::STAMINA_RECOVER))
        return;
    if (const auto option = NotificationSettings::CreateNotificationOption(NotificationType::STAMINA_RECOVER))
        RegisterSchedule(*option);
}

void NotificationManager::RegisterSchedule(const NotificationOption& option)
{
    // AdjustmentTime gives 0 for a time at night, which ends here without a push.
    if (option._firstTime <= 0)
        return;
    // Stops at the first row that fits both the push and the member; without one nothing is
    // registered.
    for (const DTONotificationMessage& row : Master<NotificationMessageMasterAccessor>().All())
        if (row.pushId == option._id && row.memberId == Store<UserInfo>().user->favoriteMemberId)
            return NotificationService::current->Register(row.title, row.message, 0, option._firstTime);
}
