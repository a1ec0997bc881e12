/*
 * Puts the newly registered user into the store.
 */
#include "api/endpoints/UserAuthRequests.h"

void UserAuthRegisterRequest::OnReceiveData()
{
    Store<UserInfo>().Update(GetResultBody().user);
}
