/*
 * Defines the bodies that event battles post when they start, end or are skipped, in one set
 * without a member and one with. They hold no paths or answers; those belong to the requests that
 * use them. eventId comes first in each, since a battle is named by event and battle together.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/endpoints/AnalyticsBattleParams.h"
#include "api/userdata/ConsumeItemModel.h"

// What the battles of all events send.

struct EventBattleStartPostData : BaseYarboPostBody
{
    int eventId = 0;
    int battleId = 0;
    int deckNo = 0;
    std::string supportUserId; // whose card is borrowed
    int supportCardId = 0;
    FIELDS(BaseYarboPostBody, eventId, battleId, deckNo, supportUserId, supportCardId)
};

// Reports the outcome; deck and borrowed card were sent with the start and are not repeated.
struct EventBattleEndPostData : BaseYarboPostBody
{
    int eventId = 0;
    int battleId = 0;
    int isBattleClear = 0; // 1: cleared
    int turn = 0;
    int survivedNumber = 0;
    std::vector<AnalyticsBattleParams> analyticsBattleParams;
    FIELDS(BaseYarboPostBody, eventId, battleId, isBattleClear, turn, survivedNumber, analyticsBattleParams)
};

// There is no skip count as in the love and material skips; the tickets to use are given in
// consumeItem.
struct EventBattleSkipPostData : BaseYarboPostBody
{
    int eventId = 0;
    int battleId = 0;
    int deckNo = 0;
    ConsumeItemModel consumeItem; // the skip tickets
    std::vector<AnalyticsBattleParams> analyticsBattleParams;
    FIELDS(BaseYarboPostBody, eventId, battleId, deckNo, consumeItem, analyticsBattleParams)
};

// The same for battles with a member.

struct EventMemberBattleStartPostData : BaseYarboPostBody
{
    int eventId = 0;
    int memberId = 0;
    int battleId = 0;
    int deckNo = 0;
    std::string supportUserId;
    int supportCardId = 0;
    FIELDS(BaseYarboPostBody, eventId, memberId, battleId, deckNo, supportUserId, supportCardId)
};

// Matches EventBattleEndPostData apart from memberId, so a change to one outcome field usually
// concerns both.
struct EventMemberBattleEndPostData : BaseYarboPostBody
{
    int eventId = 0;
    int memberId = 0;
    int battleId = 0;
    int isBattleClear = 0;
    int turn = 0;
    int survivedNumber = 0;
    std::vector<AnalyticsBattleParams> analyticsBattleParams;
    FIELDS(BaseYarboPostBody, eventId, memberId, battleId, isBattleClear, turn, survivedNumber, analyticsBattleParams)
};

// Names no borrowed card, unlike the start, though the deck is still sent.
struct EventMemberBattleSkipPostData : BaseYarboPostBody
{
    int eventId = 0;
    int memberId = 0;
    int battleId = 0;
    int deckNo = 0;
    ConsumeItemModel consumeItem;
    std::vector<AnalyticsBattleParams> analyticsBattleParams;
    FIELDS(BaseYarboPostBody, eventId, memberId, battleId, deckNo, consumeItem, analyticsBattleParams)
};
