/*
 * Describes the requests of two kinds of campaign: hono, where things are exchanged and counted,
 * and loty, which has winners. In both, one request asks for the state by campaignId alone and
 * another also names a member. The handlers put counters, user status and winner into their
 * stores, so screens can read them there after the call.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/CampaignHonoUserExchangeCounter.h"
#include "api/userdata/CampaignLotyUserStatus.h"
#include "api/userdata/MiscWinner.h"

// Shared by the hono exchange info and the loty winner info, which need no more than the campaign.
struct CampaignPost : BaseYarboPostBody
{
    int campaignId = 0;
    FIELDS(BaseYarboPostBody, campaignId)
};

// Info and execute answer alike, so an exchange refreshes the counters without a second info call.
struct CampaignHonoExchangeResponse : BaseYarboResponse
{
    Rows<CampaignHonoUserExchangeCounterModel> campaign_hono_user_exchange_counters;
    FIELDS(BaseYarboResponse, campaign_hono_user_exchange_counters)
};

class CampaignHonoExchangeInfoRequest
    : public BaseYarboStandardRequest<"api/campaign/hono/exchange/info", CampaignPost, CampaignHonoExchangeResponse>
{
    void OnYarboReceiveData() override;
};

struct CampaignHonoExchangeExecutePost : BaseYarboPostBody
{
    int campaignId = 0;
    int memberId = 0;
    int exchangeId = 0;
    FIELDS(BaseYarboPostBody, campaignId, memberId, exchangeId)
};

class CampaignHonoExchangeExecuteRequest
    : public BaseYarboStandardRequest<"api/campaign/hono/exchange/execute", CampaignHonoExchangeExecutePost,
                                      CampaignHonoExchangeResponse>
{
    void OnYarboReceiveData() override;
};

struct CampaignLotyWinnerCheckPost : BaseYarboPostBody
{
    int campaignId = 0;
    int memberId = 0;
    FIELDS(BaseYarboPostBody, campaignId, memberId)
};

// Both models are single, not rows, since the answer concerns one campaign and one player.
struct CampaignLotyWinnerCheckResponse : BaseYarboResponse
{
    CampaignLotyUserStatusModel campaign_loty_user_status;
    MiscWinnerModel misc_winner;
    FIELDS(BaseYarboResponse, campaign_loty_user_status, misc_winner)
};

class CampaignLotyWinnerCheckRequest
    : public BaseYarboStandardRequest<"api/campaign/loty/winner/check", CampaignLotyWinnerCheckPost,
                                      CampaignLotyWinnerCheckResponse>
{
    void OnYarboReceiveData() override;
};

// The check's answer plus deliveryUrl, which is therefore available only through this request.
struct CampaignLotyWinnerInfoResponse : BaseYarboResponse
{
    CampaignLotyUserStatusModel campaign_loty_user_status;
    MiscWinnerModel misc_winner;
    std::string deliveryUrl; // opened by the winner page
    FIELDS(BaseYarboResponse, campaign_loty_user_status, misc_winner, deliveryUrl)
};

class CampaignLotyWinnerInfoRequest
    : public BaseYarboStandardRequest<"api/campaign/loty/winner/info", CampaignPost, CampaignLotyWinnerInfoResponse>
{
    void OnYarboReceiveData() override;
};
