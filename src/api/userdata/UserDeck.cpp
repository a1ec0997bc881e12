/*
 * Stores the player's decks by number and resolves a deck's card ids to the owned cards and their
 * master rows. Lookups go through GetByDeckNo, which gives a default deck for an unsaved number,
 * so callers need no null check.
 */
#include "api/userdata/UserDeck.h"

#include "api/userdata/UserCard.h"
#include "masterdata/Constant.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Member.h"

void UserDeck::Update(const Rows<UserDeckModel>& list, bool clear)
{
    BaseLocalData::Update(list, clear);
    ServerObverver::UserDeckQuest::UpdateSubject.Publish(list);
}

void UserDeck::CreateMapData(const Rows<UserDeckModel>& list)
{
    for (const auto& deck : list)
        AddDataMap(std::to_string(deck->deckNo), deck);
}

Row<UserDeckModel> UserDeck::GetByDeckNo(int deckNo) const
{
    if (const auto deck = GetById(deckNo))
        return deck;
    UserDeckModel deck;
    deck.deckNo = deckNo;
    deck.name = Constant::DECK_DEFAULT_NAME() + std::to_string(deckNo);
    return MakeRow(std::move(deck));
}

std::vector<UserDeck::CardData> UserDeck::GetCardDataList(int deckNo) const
{
    std::vector<CardData> cards;
    for (const std::string& id : GetCardIds(deckNo))
    {
        CardData& data = cards.emplace_back();
        data.userCard = Store<UserCard>().GetById(id);
        // The entry stays in the list with null pointers, so that positions still match the deck's
        // order.
        if (!data.userCard)
            continue;
        data.card = Master<CardMasterAccessor>().Find(data.userCard->cardId);
        if (data.card)
            data.member = Master<MemberMasterAccessor>().Find(data.card->memberId);
    }
    return cards;
}
