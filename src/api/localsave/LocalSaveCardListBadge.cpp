/*
 * Decides which cards are new: those created today that are not in readCardIds. SetCard clears out
 * the ids of cards from other days, UpdateReadCard adds one.
 */
#include "api/localsave/LocalSaveCardListBadge.h"

#include "api/localsave/Entries.h"
#include "api/userdata/UserCard.h"
#include "masterdata/DateUtil.h"

void LocalSaveCardListBadge::SetCard(const Rows<UserCardModel>& models)
{
    std::size_t old = 0;
    for (const auto& card : models)
        if (!DateUtil::IsSameDay(card->createdAt))
            old += std::erase(readCardIds, card->cardId);
    if (old > 0)
        Save();
}

void LocalSaveCardListBadge::UpdateReadCard(int cardId)
{
    Entries::AddOnce(readCardIds, cardId);
    Save();
}

bool LocalSaveCardListBadge::isNewCard(int cardId) const
{
    const auto card = Store<UserCard>().GetCardByCardId(cardId);
    // A card that the store does not have is not new.
    return card && DateUtil::IsSameDay(card->createdAt) && !Entries::Contains(readCardIds, cardId);
}
