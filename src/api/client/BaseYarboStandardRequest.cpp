#include "api/client/BaseYarboStandardRequest.h"
bool ReceiveYarboResponse(BaseYarboResponse& response, const ResponseCommonData& common, const std::string& playerId)
{
    response.UpdateRewardData();
    return true;
}
void BaseYarboResponse::UpdateRewardData() const
{
    Store<UserItem>().Update(user_item, false);
}
