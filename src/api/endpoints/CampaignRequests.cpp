/*
 * Copies the campaign answers into the user data stores. The exchange answers already hold rows,
 * while the winner answers hold single models that MakeRow turns into rows for Update.
 */
#include "api/endpoints/CampaignRequests.h"

void CampaignHonoExchangeInfoRequest::OnYarboReceiveData()
{
    Store<CampaignHonoUserExchangeCounter>().Update(GetResultBody().campaign_hono_user_exchange_counters);
}

void CampaignHonoExchangeExecuteRequest::OnYarboReceiveData()
{
    Store<CampaignHonoUserExchangeCounter>().Update(GetResultBody().campaign_hono_user_exchange_counters);
}

void CampaignLotyWinnerCheckRequest::OnYarboReceiveData()
{
    const CampaignLotyWinnerCheckResponse& body = GetResultBody();
    Store<CampaignLotyUserStatus>().Update(MakeRow(body.campaign_loty_user_status));
    Store<MiscWinner>().Update(MakeRow(body.misc_winner));
}

// Stores the same two models as the winner check; deliveryUrl is not stored and stays in the
// answer for the caller.
void CampaignLotyWinnerInfoRequest::OnYarboReceiveData()
{
    const CampaignLotyWinnerInfoResponse& body = GetResultBody();
    Store<CampaignLotyUserStatus>().Update(MakeRow(body.campaign_loty_user_status));
    Store<MiscWinner>().Update(MakeRow(body.misc_winner));
}
