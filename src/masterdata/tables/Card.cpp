/*
 * Answers questions about cards by following the member id, series id and rarity of a card's row
 * into the tables for those. The lists by member leave out cards that are not yet released, and
 * the collection list narrows that result further by year and month.
 */
#include "masterdata/tables/Card.h"

#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/CardMaxlevel.h"
#include "masterdata/tables/CardSeries.h"
#include "masterdata/tables/Member.h"

std::string CardMasterAccessor::GetCardName(int cardId)
{
    const std::string member = Master<MemberMasterAccessor>().GetMemberName(Require(cardId).memberId);
    return fmt::format("【{}】{}", GetCardSeriesName(cardId), member);
}

std::string CardMasterAccessor::GetCardSeriesName(int cardId)
{
    return Master<CardSeriesMasterAccessor>().Require(Require(cardId).seriesId).name;
}

int CardMasterAccessor::GetCardMaxLevel(int cardId)
{
    // The overload without a step gives the level with all limits open, whatever a player has
    // opened so far.
    return Master<CardMaxlevelMasterAccessor>().GetCardMaxLevel(Require(cardId).rarity);
}

std::vector<const DTOCard*> CardMasterAccessor::GetCardListByMemberId(int memberId)
{
    // Read once, so that all cards are compared with the same moment.
    const DateTime now = GameClock::Now();
    return AllWhere(All(), [&](const DTOCard& card)
                    { return card.memberId == memberId && DateTimeUtil::CompareDatetime(card.releaseAt, now, 0); });
}

std::vector<const DTOCard*> CardMasterAccessor::GetCardByMemberIdAndCollectionData(int memberId, int year, int month)
{
    auto cards = GetCardListByMemberId(memberId);
    std::erase_if(cards,
                  [&](const DTOCard* card) { return card->collectionYear != year || card->collectionMonth != month; });
    return cards;
}
