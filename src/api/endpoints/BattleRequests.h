/*
 * Describes the requests that start, end, skip and retire love, branch and material battles. A
 * request class ties together an endpoint path, the body that is posted and the answer that comes
 * back, and its OnYarboReceiveData override handles that answer. A played battle takes two calls:
 * a start that names the deck and the borrowed card, then an end that reports the outcome. A skip
 * takes one call, which carries the analytics itself. Each struct repeats its members in FIELDS
 * after its base, so a new member belongs in both places.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/endpoints/AnalyticsBattleParams.h"
#include "api/userdata/SupportCardModel.h"
#include "api/userdata/UserBattleLove.h"
#include "api/userdata/UserBattleMaterial.h"
#include "api/userdata/UserBattleMaterialCounter.h"
#include "api/userdata/UserBattleStatus.h"
#include "api/userdata/UserLoveRoute.h"

// Also the body of BattleBranchStartRequest, so a field added here is posted to both start
// endpoints.
struct BattleLoveStartPost : BaseYarboPostBody
{
    int battleId = 0;
    int memberId = 0;
    int deckNo = 0;
    std::string supportUserId; // whose card is borrowed
    int supportCardId = 0;
    FIELDS(BaseYarboPostBody, battleId, memberId, deckNo, supportUserId, supportCardId)
};

// Shared by the love and branch end requests. The deck is not repeated here: of the two calls,
// only the start sends deckNo.
struct BattleLoveEndPost : BaseYarboPostBody
{
    int battleId = 0;
    int memberId = 0;
    // An int, not a bool; it stays 0 unless the caller sets it, so a cleared battle must be marked
    // explicitly.
    int isBattleClear = 0; // 1: cleared
    int turn = 0;
    int survivedNumber = 0;
    std::vector<AnalyticsBattleParams> analyticsBattleParams;
    FIELDS(BaseYarboPostBody, battleId, memberId, isBattleClear, turn, survivedNumber, analyticsBattleParams)
};

// Love battles come as rows, while the status and the borrowed card are single models.
struct BattleLoveStartResponse : BaseYarboResponse
{
    Rows<UserBattleLoveModel> user_battle_love;
    UserBattleStatusModel user_battle_status;
    SupportCardModel support_card;
    FIELDS(BaseYarboResponse, user_battle_love, user_battle_status, support_card)
};

// Holds what the start answers, plus the love route rows and the ids in clearMissions, which a
// handler has to treat as additional changes.
struct BattleLoveEndResponse : BaseYarboResponse
{
    Rows<UserLoveRouteModel> user_love_route;
    Rows<UserBattleLoveModel> user_battle_love;
    UserBattleStatusModel user_battle_status;
    SupportCardModel support_card;
    std::vector<int> clearMissions;
    FIELDS(BaseYarboResponse, user_love_route, user_battle_love, user_battle_status, support_card, clearMissions)
};

class BattleLoveStartRequest
    : public BaseYarboStandardRequest<"api/battle/love/start", BattleLoveStartPost, BattleLoveStartResponse>
{
    void OnYarboReceiveData() override;
};

class BattleLoveEndRequest
    : public BaseYarboStandardRequest<"api/battle/love/end", BattleLoveEndPost, BattleLoveEndResponse>
{
    void OnYarboReceiveData() override;
};

/// A battle of a branch of the love route.
class BattleBranchStartRequest
    : public BaseYarboStandardRequest<"api/battle/branch/start", BattleLoveStartPost, BattleLoveStartResponse>
{
    void OnYarboReceiveData() override;
};

// Differs from BattleLoveEndRequest only in its path and its own handler; body and answer are the
// same types.
class BattleBranchEndRequest
    : public BaseYarboStandardRequest<"api/battle/branch/end", BattleLoveEndPost, BattleLoveEndResponse>
{
    void OnYarboReceiveData() override;
};

// Sends skipNum in place of the outcome: there is no isBattleClear, turn or survivedNumber, as
// nothing was played.
struct BattleLoveSkipPost : BaseYarboPostBody
{
    int battleId = 0;
    int memberId = 0;
    int skipNum = 0;
    int deckNo = 0;
    std::vector<AnalyticsBattleParams> analyticsBattleParams;
    FIELDS(BaseYarboPostBody, battleId, memberId, skipNum, deckNo, analyticsBattleParams)
};

// Has no user_battle_status, unlike the start, end and retire answers, so a skip brings no new
// battle status.
struct BattleLoveSkipResponse : BaseYarboResponse
{
    Rows<UserBattleLoveModel> user_battle_love;
    FIELDS(BaseYarboResponse, user_battle_love)
};

class BattleLoveSkipRequest
    : public BaseYarboStandardRequest<"api/battle/love/skip", BattleLoveSkipPost, BattleLoveSkipResponse>
{
    void OnYarboReceiveData() override;
};

// One answer for all kinds of battle, which is why the love route rows are part of it. The request
// posts just the base body, with no battleId to choose a battle by.
struct BattleLoveRetireResponse : BaseYarboResponse
{
    UserBattleStatusModel user_battle_status;
    Rows<UserLoveRouteModel> user_love_route;
    FIELDS(BaseYarboResponse, user_battle_status, user_love_route)
};

/// Gives up the present battle, whichever kind it is.
class BattleLoveRetireRequest
    : public BaseYarboStandardRequest<"api/battle/retire", BaseYarboPostBody, BattleLoveRetireResponse>
{
    void OnYarboReceiveData() override;
};

// The same as BattleLoveStartPost without memberId: a material battle is named by battleId alone.
struct BattleMaterialStartPost : BaseYarboPostBody
{
    int battleId = 0;
    int deckNo = 0;
    std::string supportUserId;
    int supportCardId = 0;
    FIELDS(BaseYarboPostBody, battleId, deckNo, supportUserId, supportCardId)
};

struct BattleMaterialStartResponse : BaseYarboResponse
{
    // A single model here but Rows in the end and skip answers, so the handlers can't treat the
    // three alike.
    UserBattleMaterialModel user_battle_material;
    UserBattleStatusModel user_battle_status;
    SupportCardModel support_card;
    FIELDS(BaseYarboResponse, user_battle_material, user_battle_status, support_card)
};

class BattleMaterialStartRequest
    : public BaseYarboStandardRequest<"api/battle/material/start", BattleMaterialStartPost, BattleMaterialStartResponse>
{
    void OnYarboReceiveData() override;
};

struct BattleMaterialEndPost : BaseYarboPostBody
{
    int battleId = 0;
    int isBattleClear = 0; // 1: cleared
    int turn = 0;
    int survivedNumber = 0;
    std::vector<AnalyticsBattleParams> analyticsBattleParams;
    FIELDS(BaseYarboPostBody, battleId, isBattleClear, turn, survivedNumber, analyticsBattleParams)
};

// Brings the counter rows along with the battle rows, and no support_card, which the love battle's
// end does return.
struct BattleMaterialEndResponse : BaseYarboResponse
{
    Rows<UserBattleMaterialModel> user_battle_material;
    UserBattleStatusModel user_battle_status;
    Rows<UserBattleMaterialCounterModel> user_battle_material_counter;
    std::vector<int> clearMissions;
    std::vector<AnalyticsBattleParams> analyticsBattleParams;
    FIELDS(BaseYarboResponse, user_battle_material, user_battle_status, user_battle_material_counter, clearMissions,
           analyticsBattleParams)
};

class BattleMaterialEndRequest
    : public BaseYarboStandardRequest<"api/battle/material/end", BattleMaterialEndPost, BattleMaterialEndResponse>
{
    void OnYarboReceiveData() override;
};

// As with the love skip, skipNum and the analytics replace the outcome fields, but there is no
// memberId.
struct BattleMaterialSkipPost : BaseYarboPostBody
{
    int battleId = 0;
    int skipNum = 0;
    int deckNo = 0;
    std::vector<AnalyticsBattleParams> analyticsBattleParams;
    FIELDS(BaseYarboPostBody, battleId, skipNum, deckNo, analyticsBattleParams)
};

// The counters come back here as they do at the end of a played battle, so both ways of finishing
// keep them up to date.
struct BattleMaterialSkipResponse : BaseYarboResponse
{
    Rows<UserBattleMaterialModel> user_battle_material;
    Rows<UserBattleMaterialCounterModel> user_battle_material_counter;
    FIELDS(BaseYarboResponse, user_battle_material, user_battle_material_counter)
};

class BattleMaterialSkipRequest
    : public BaseYarboStandardRequest<"api/battle/material/skip", BattleMaterialSkipPost, BattleMaterialSkipResponse>
{
    void OnYarboReceiveData() override;
};
