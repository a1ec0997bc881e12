/*
 * Removes sold accessories from the store by the ids that the answer lists.
 */
#include "api/endpoints/AccessoryRequests.h"

#include "api/userdata/UserAccessory.h"

void AccessorySellRequest::OnYarboReceiveData()
{
    Store<UserAccessory>().RemoveByUserIds(GetResultBody().delete_user_accessory_id);
}
