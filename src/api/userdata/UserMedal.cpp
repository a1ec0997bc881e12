/*
 * Files each medal under its id, as text and as a number; the count lookup uses the number and
 * gives 0 without a record.
 */
#include "api/userdata/UserMedal.h"

void UserMedal::CreateMapData(const Rows<UserMedalModel>& list)
{
    for (const auto& medal : list)
    {
        AddDataMap(std::to_string(medal->medalId), medal);
        AddMasterIdMap(medal->medalId, medal);
    }
}

int UserMedal::GetUserMedalCount(int medalId) const
{
    const auto medal = GetByMasterId(medalId);
    return medal ? medal->number : 0;
}
