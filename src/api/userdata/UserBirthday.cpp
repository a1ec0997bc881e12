/*
 * Derives the age from the stored birthday text on each call.
 */
#include "api/userdata/UserBirthday.h"

#include "masterdata/DateUtil.h"

int UserBirthday::GetAge() const
{
    return DateUtil::GetAge(_userBirthdayModel.birthday);
}
