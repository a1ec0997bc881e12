/*
 * Merges the supporters into the store, keeping those the answer leaves out.
 */
#include "api/endpoints/SupportRequests.h"

void UserSupportRequest::OnYarboReceiveData()
{
    Store<UserSupporter>().Update(GetResultBody().supporters, false);
}
