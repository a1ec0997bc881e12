/*
 * Covers the list of gachas, the plain draw and the draw that can be repeated. A plain draw is
 * finished with one request. A retry draw brings a transactionId, which the commit must send back
 * to settle that draw. Every answer carries user_gacha_count, so the counts are renewed at each
 * step.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/UserGacha.h"
#include "api/userdata/UserGachaCount.h"

struct GachaInfoResponseData : BaseYarboResponse
{
    Rows<UserGachaCountModel> user_gacha_count;
    Rows<UserGachaModel> gacha;
    FIELDS(BaseYarboResponse, user_gacha_count, gacha)
};

/// The gachas that the player can draw.
class GachaInfoRequest : public BaseYarboStandardRequest<"api/gacha/info", BaseYarboPostBody, GachaInfoResponseData>
{
    void OnYarboReceiveData() override;
};

// gachaId, consumeRewardTypeId and timesForLog are also read back from the posted body for the
// draw notice, so a wrong value there shows up in the notice too.
struct GachaDrawPostData : BaseYarboPostBody
{
    int gachaId = 0;
    int gachaDetailId = 0;
    int consumeRewardTypeId = 0; // what pays: a Constants::RewardType
    int groupId = 0;
    // Becomes the number of times in the notice; left unset, it reports 0.
    int timesForLog = 0;
    int gachaOddsRewardId = 0;
    FIELDS(BaseYarboPostBody, gachaId, gachaDetailId, consumeRewardTypeId, groupId, timesForLog, gachaOddsRewardId)
};

struct GachaDrawResponseData : BaseYarboResponse
{
    Rows<UserGachaCountModel> user_gacha_count;
    FIELDS(BaseYarboResponse, user_gacha_count)
};

/// `reward` in the answer is what was drawn.
class GachaDrawRequest : public BaseYarboStandardRequest<"api/gacha/draw", GachaDrawPostData, GachaDrawResponseData>
{
    void OnYarboReceiveData() override;
};

// Has no groupId, timesForLog or gachaOddsRewardId, which only the plain draw sends.
struct GachaRetryDrawPostData : BaseYarboPostBody
{
    int gachaId = 0;
    int gachaDetailId = 0;
    int consumeRewardTypeId = 0; // what pays: a Constants::RewardType
    FIELDS(BaseYarboPostBody, gachaId, gachaDetailId, consumeRewardTypeId)
};

struct GachaRetryDrawResponseData : BaseYarboResponse
{
    // Kept in no store by the handler: the caller has to hold on to it until the commit.
    std::string transactionId;
    Rows<UserGachaCountModel> user_gacha_count;
    FIELDS(BaseYarboResponse, transactionId, user_gacha_count)
};

/// A draw that may be done again until it is committed.
class GachaRetryDrawRequest
    : public BaseYarboStandardRequest<"api/gacha/retry/draw", GachaRetryDrawPostData, GachaRetryDrawResponseData>
{
    void OnYarboReceiveData() override;
};

// The id says all: the gacha and the payment were named by the retry draw and are not sent again.
struct GachaRetryCommitPostData : BaseYarboPostBody
{
    std::string transactionId;
    FIELDS(BaseYarboPostBody, transactionId)
};

class GachaRetryCommitRequest
    : public BaseYarboStandardRequest<"api/gacha/retry/commit", GachaRetryCommitPostData, GachaDrawResponseData>
{
    void OnYarboReceiveData() override;
};
