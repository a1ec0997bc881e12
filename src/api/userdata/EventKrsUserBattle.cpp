/*
 * Files each battle row under its member, once as text and once as a number.
 */
#include "api/userdata/EventKrsUserBattle.h"

void EventKrsUserBattle::CreateMapData(const Rows<EventKrsUserBattleModel>& list)
{
    for (const auto& battles : list)
    {
        AddDataMap(std::to_string(battles->memberId), battles);
        AddMasterIdMap(battles->memberId, battles);
    }
}
