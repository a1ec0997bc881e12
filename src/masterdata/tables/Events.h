#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// An event of any kind. Its id is the key of all its tables.
struct DTOEvents : BaseDto
{
    int descsort = 0; // banners on my page: higher first
    std::string type; // "krs", "mes" or "smr"
    std::string name;
    int prologueStoryId = 0;
    int epilougeStoryId = 0;
    std::string startAt;
    std::string firstHalfBattleGraceAt; // the end of the first half
    std::string secondHalfStartAt;
    std::string endAt; // the end of play; counting begins
    std::string battleGraceAt;
    std::string resultStartAt; // the results are out
    std::string completedAt;   // the pages close
    std::string rankingRewardReceiveStartAt;
    std::string rankingRewardReceiveEndAt;
    std::string collectionNumber; // "10|10|5": photos on each page
    std::string bgm;              // empty: the music goes on
    int shopId = 0;               // an exchange shop; 0: none
    int campaignId = 0;           // 0: none
    FIELDS(BaseDto, descsort, type, name, prologueStoryId, epilougeStoryId, startAt, firstHalfBattleGraceAt,
           secondHalfStartAt, endAt, battleGraceAt, resultStartAt, completedAt, rankingRewardReceiveStartAt,
           rankingRewardReceiveEndAt, collectionNumber, bgm, shopId, campaignId)
};

class EventsMasterAccessor : public BaseMasterDataAccessor<DTOEvents, "/events">
{
public:
    /// Throws a std::runtime_error for an event that is not in the table.
    bool IsFirstHalfPeriod(int eventId);
};
