/*
 * Works out in how many seconds a reminder is due, or that there is none. After makes the options
 * and holds the checks; At first turns a point in time into seconds. CreateNotificationOption adds
 * the rule for the night, so its caller must expect an empty option as well as one whose
 * _firstTime is 0.
 */
#include "shell/notice/NotificationSettings.h"

#include "api/localsave/LocalSaveSetting.h"
#include "api/userdata/StaminaUtil.h"
#include "api/userdata/UserInfo.h"
#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"
#include "masterdata/Master.h"
#include "masterdata/tables/NotificationPush.h"

namespace NotificationSettings
{

namespace
{

constexpr int _NOTIFICATION_START_HOUR_TIME = 5;
constexpr int _NOTIFICATION_END_HOUR_TIME = 22;
constexpr int comebackHour = 18;

std::optional<NotificationOption> After(int pushId, std::int64_t seconds)
{
    // A time that is now or already past gives no option.
    if (!Store<UserInfo>().user || seconds <= 0)
        return std::nullopt;
    return NotificationOption{pushId, static_cast<int>(seconds)};
}

std::optional<NotificationOption> At(int pushId, DateTime time)
{
    return After(pushId, DateTimeUtil::TimeDiffForSecond(GameClock::Now(), time));
}

} // namespace

bool IsOn(NotificationType type)
{
    // The saved number is a set of bits, and the value of the type is the mask for its own.
    return LocalSaveSetting::Instance().notificationType & static_cast<int>(type);
}

std::optional<NotificationOption> CreateNotificationOption(NotificationType type)
{
    auto option = type == NotificationType::STAMINA_RECOVER ? CreateOptionStaminaRecover() : std::nullopt;
    if (option)
        option->_firstTime = AdjustmentTime(option->_firstTime);
    return option;
}

std::optional<NotificationOption> CreateOptionStaminaRecover()
{
    const auto* push = Master<NotificationPushMasterAccessor>().GetByType(NotificationType::STAMINA_RECOVER);
    // Without a row in the push table the id is 1.
    return After(push ? push->id : 1, StaminaUtil::GetStaminaAllRecoveryRemainingTime());
}

int AdjustmentTime(int seconds)
{
    // What counts is the hour at which the reminder would come, not the present one. At 21:30,
    // 1200 seconds lead to hour 21, which is day, and 3600 seconds to hour 22, which is night.
    const int hour = GameClock::Now().AddSeconds(seconds).Hour();
    const bool isDay = hour >= _NOTIFICATION_START_HOUR_TIME && hour < _NOTIFICATION_END_HOUR_TIME;
    return isDay || !IsOn(NotificationType::NOT_RECEIVED_NIGHT) ? seconds : 0;
}

std::optional<NotificationOption> CreateOptionSpecifyTime(const DTONotificationPush& push)
{
    return At(push.id, DateTimeUtil::StringToDateTime(push.timestamp));
}

std::optional<NotificationOption> CreateOptionComeback(const DTONotificationPush& push, int days)
{
    // Date drops the time of day, so with 3 days any hour on the 10th leads to 18:00 on the 13th.
    return At(push.id, GameClock::Now().AddDays(days).Date().AddHours(comebackHour));
}

} // namespace NotificationSettings
