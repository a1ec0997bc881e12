/*
 * Changes the picture of a player's card to one that is open for it, and sells spare copies for
 * what the card's rarity brings.
 */
#include "masterdata/tables/Card.h"

#include "api/endpoints/CardRequests.h"
#include "masterdata/tables/CardRarity.h"
#include "world/server/Handler.h"
#include "world/server/shared/Holdings.h"

namespace server::card
{

namespace
{

void SetImage(Call& call, const UserCardImagePostData& post)
{
    UserCardModel& card = OwnCard(call, post.userCardId);
    Require(Contains(ImagesOf(card), post.imageId), "この絵はまだ開放されていません");
    card.imageId = post.imageId;
}

/// Copies from the storage; the player's own card stays.
void Sell(Call& call, const UserCardSellPostData& post)
{
    Require(!post.consumeCards.empty(), "売却するカードがありません");
    for (const UserCardSellData& sold : post.consumeCards)
    {
        const DTOCard& card = Known<CardMasterAccessor>(sold.cardId);
        const int copies = Count(sold.quantity);
        Take(call, Good(RewardType::CARD, card.id, copies), Reason::Sale);
        // The rarity's price is for one copy, so selling 3 copies brings it three times. It is
        // granted after Take has had its chance to refuse.
        Grant(call, Goods(Known<CardRarityMasterAccessor>(card.rarity).exchange) * copies, Reason::Sale);
    }
}

const Subject subject({.endpoints = {Handles<UserCardImageRequest>(SetImage), Handles<UserCardSellRequest>(Sell)}});

} // namespace

} // namespace server::card
