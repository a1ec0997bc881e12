#include "api/userdata/UserBirthday.h"

#include "core/util/DateUtil.h"

int UserBirthday::GetAge() const
{
    return DateUtil::GetAge(_userBirthdayModel.birthday);
}
