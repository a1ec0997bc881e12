/*
 * Stores the seen tips as the server returns them.
 */
#include "api/endpoints/TipsRequests.h"

void UserTipsRequest::OnYarboReceiveData()
{
    Store<UserTips>().Update(GetResultBody().user_tips);
}
