/*
 * Works out what an event adds for the player: a status bonus for cards of the courted member, and
 * a point rate. For the rate, GetBestCards looks up each held card among the event's special
 * cards, sorts them and keeps the best up to a limit; GetTotalSpecialRate sums their rates and
 * adds that of items or badges. The overloads without holdings or numberHeld read these from the
 * stores and pass them on to the others.
 */
#include "rules/EventCardUtil.h"

#include "api/userdata/EventKrsUserStatus.h"
#include "api/userdata/EventSmrUserStatus.h"
#include "api/userdata/EventUserItem.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserCardStorage.h"
#include "masterdata/Cells.h"
#include "masterdata/Constant.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/EventItem.h"
#include "masterdata/tables/EventKrsConstant.h"
#include "masterdata/tables/EventKrsSpecialCard.h"
#include "masterdata/tables/EventKrsSpecialCardparameter.h"
#include "masterdata/tables/EventMesSpecialCard.h"
#include "masterdata/tables/EventSmrSpecialCard.h"
#include "masterdata/tables/Events.h"
#include "rules/EventUtil.h"

using EventUtil::Kind;

namespace
{

const BaseDTOEventSpecialCard* FindSpecialCard(Kind kind, int eventId, int cardId)
{
    // Each kind has its own table, but the rows share a base. Null means that the card isn't
    // special in this event or that the kind has no table. A caller may cast a row down only to
    // the type that belongs to the kind.
    switch (kind)
    {
    case Kind::Krs:
        return Master<EventKrsSpecialCardMasterAccessor>().Find(eventId).Find(cardId);
    case Kind::Mes:
        return Master<EventMesSpecialCardMasterAccessor>().Find(eventId).Find(cardId);
    case Kind::Smr:
        return Master<EventSmrSpecialCardMasterAccessor>().Find(eventId).Find(cardId);
    case Kind::None:
        break;
    }
    return nullptr;
}

} // namespace

StatusGrowth::Status EventCardUtil::GetCourtedCardBonus(int eventId, int cardId)
{
    // An eventId of 0 means no event and is not looked up.
    const DTOEvents* event = eventId == 0 ? nullptr : Master<EventsMasterAccessor>().Find(eventId);
    if (!event || event->type != "krs")
        return {};
    const DTOCard& card = Master<CardMasterAccessor>().Require(cardId);
    // The card must belong to the favourite member, and a row must match both member and rarity;
    // the first such row counts. Otherwise the bonus is empty.
    if (card.memberId == Store<EventKrsUserStatus>().GetData().favoriteMemberId)
        for (const auto& row : Master<EventKrsSpecialCardparameterMasterAccessor>().All(eventId))
            if (row.memberId == card.memberId && row.rarity == card.rarity)
                return StatusGrowth::Status{row.hpUp, row.attackUp, row.guardUp}.WithTotal();
    return {};
}

std::vector<EventCardUtil::EventPointBonusData> EventCardUtil::ConvertEventPointBonus(std::string_view pointBonus)
{
    std::vector<EventPointBonusData> steps;
    // The test gives no steps for an empty text, which otherwise could reach
    // ConvertEventPointBonusUnit as an entry without numbers.
    if (!pointBonus.empty())
        for (const std::string_view entry : Cells::Split(pointBonus, '|'))
            steps.push_back(ConvertEventPointBonusUnit(entry));
    return steps;
}

EventCardUtil::EventPointBonusData EventCardUtil::ConvertEventPointBonusUnit(std::string_view pointBonus)
{
    // "3-20" is a rate of 20 at evolve 3. Both places are read unchecked, so this relies on
    // getting the two numbers it asks for.
    const std::vector<int> numbers = Cells::Ints(pointBonus, '-', 2);
    return {.evolve = numbers[0], .rate = numbers[1]};
}

int EventCardUtil::ConvertEventPointBonusRate(int evolve, std::string_view pointBonus)
{
    const auto steps = ConvertEventPointBonus(pointBonus);
    // The step must match exactly: with "1-10|3-30" an evolve of 2 gives 0, not the 10 of the step
    // below.
    const EventPointBonusData* step = FirstWith(steps, &EventPointBonusData::evolve, evolve);
    return step ? step->rate : 0;
}

std::vector<EventCardUtil::EventCardViewData> EventCardUtil::GetBestCards(int eventId, int courtedMemberId,
                                                                          const std::vector<Holding>& holdings)
{
    const Kind kind = EventUtil::GetKind(eventId);
    std::vector<EventCardViewData> best;
    for (const Holding& held : holdings)
    {
        const BaseDTOEventSpecialCard* special = FindSpecialCard(kind, eventId, held.cardId);
        if (!special)
            continue;
        const DTOCard& card = Master<CardMasterAccessor>().Require(held.cardId);
        EventCardViewData view = {.cardId = held.cardId,
                                  .imageId = held.imageId != 0 ? held.imageId : CardUtil::GetFirstImageId(held.cardId),
                                  .rate = ConvertEventPointBonusRate(held.evolve, special->pointBonus),
                                  .isFavorite = kind == Kind::Krs && card.memberId == courtedMemberId};
        // The cast is valid because isFavorite is true only for Kind::Krs, where FindSpecialCard
        // takes its row from the Krs table.
        if (view.isFavorite)
            view.rate += static_cast<const DTOEventKrsSpecialCard*>(special)->choiceMemberBonus;
        // Adds one entry for each copy. More copies of a card than the limit could not all stay in
        // the result, so the clamp stops there, and it turns a negative number into 0, which
        // insert needs.
        best.insert(best.end(), std::clamp<int>(held.number, 0, SPECIAL_CARD_VIEW_LIMIT), view);
    }
    // The negated rate puts the highest first, and equal rates go by ascending card id. Entries
    // that tie in both keep the order of the holdings.
    std::ranges::stable_sort(best, {},
                             [](const EventCardViewData& card) { return std::pair(-card.rate, card.cardId); });
    // The min makes this only ever cut; a shorter list is not filled up with empty cards.
    best.resize(std::min(best.size(), SPECIAL_CARD_VIEW_LIMIT));
    return best;
}

std::vector<EventCardUtil::EventCardViewData> EventCardUtil::GetBestCards(int eventId)
{
    std::vector<Holding> holdings;
    for (const auto& card : Store<UserCard>().All())
        holdings.push_back({.cardId = card->cardId, .evolve = card->evolve, .imageId = card->imageId});
    // Stored copies name no evolve and no image, so they take the defaults of Holding, whatever
    // the owned card of the same id has reached.
    for (const auto& copies : Store<UserCardStorage>().All())
        holdings.push_back({.cardId = copies->cardId, .number = copies->number});
    return GetBestCards(eventId, Store<EventKrsUserStatus>().GetData().favoriteMemberId, holdings);
}

int EventCardUtil::GetEventUserCardSpecialCardRate(int eventId)
{
    int sum = 0;
    for (const EventCardViewData& card : GetBestCards(eventId))
        sum += card.rate;
    return sum;
}

int EventCardUtil::GetEventSpecialItemRate(int /*eventId*/)
{
    return Store<EventSmrUserStatus>().GetData().bonusPointRate;
}

int EventCardUtil::GetBonusBadgeRate(int eventId, int memberId)
{
    return GetBonusBadgeRate(eventId, memberId, [eventId](int itemId)
                             { return Store<EventUserItem>().GetNumberByItemId(eventId, itemId); });
}

int EventCardUtil::GetBonusBadgeRate(int eventId, int memberId, const std::function<int(int itemId)>& numberHeld)
{
    // The first bonus badge of this event that belongs to the member is the one that counts.
    const DTOEventItem* badge = FirstWhere(Master<EventItemMasterAccessor>().All(eventId), [&](const DTOEventItem& item)
                                           { return item.type == "BonusBadge" && item.memberId == memberId; });
    if (!badge)
        return 0;
    const int most = Master<EventKrsConstantMasterAccessor>().GetIntValue(eventId, Constant::EVENT_BONUS_MAX_RATE());
    // Each badge held is worth one point of rate up to the event's maximum: 12 badges with a
    // maximum of 10 give 10.
    return std::min(numberHeld(badge->id), most);
}

int EventCardUtil::GetTotalSpecialRate(int eventId, int memberId)
{
    const Kind kind = EventUtil::GetKind(eventId);
    // Without a courted member a Krs event gives no rate at all, not even for special cards. For
    // other kinds memberId plays no part.
    if (kind == Kind::Krs && memberId == 0)
        return 0;
    const int ofItems = kind == Kind::Smr   ? GetEventSpecialItemRate(eventId)
                        : kind == Kind::Krs ? GetBonusBadgeRate(eventId, memberId)
                                            : 0;
    // In a Krs event, cards with rates 20 and 15 and a badge rate of 10 make 45.
    return GetEventUserCardSpecialCardRate(eventId) + ofItems;
}
