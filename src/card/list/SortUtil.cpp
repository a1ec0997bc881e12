/*
 * Sorts cards by turning each into a key of four numbers, ordering the keys, and reading the ids
 * back through the cards' places in the input. One template serves both the player's own cards and
 * lent ones; the overloads of CardOf, SecondsOf and StatusOf cover the differences between the two
 * models. A sort type without a key drops every card, so the result is then empty.
 */
#include "card/list/SortUtil.h"

#include "api/userdata/UserCard.h"
#include "api/userdata/UserSupporter.h"
#include "core/corelib/DateTime.h"
#include "core/util/YarboEnum.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"

namespace
{
/// Lower ones come first, so what descends is negated.
using Key = std::array<std::int64_t, 4>;

// A date that cannot be parsed counts as the default DateTime and gives 0.
std::int64_t SecondsOf(const UserCardModel& card)
{
    return (DateTime::Parse(card.createdAt).value_or(DateTime()) - DateTime()) / std::chrono::seconds(1);
}

// Lent cards all tie here, so GET orders them by rarity, level and card id.
std::int64_t SecondsOf(const SupportersModel&)
{
    return 0;
}

const UserCardModel& CardOf(const UserCardModel& card)
{
    return card;
}

const SupportUserCardModel& CardOf(const SupportersModel& supporter)
{
    return supporter.support_user_card;
}

template<class Model>
std::optional<Key> KeyOf(const Model& model, CardSortType type)
{
    const auto& card = CardOf(model);
    const DTOCard& row = Master<CardMasterAccessor>().Require(card.cardId);
    // Compares the value first, then rarity, level and card id, the last one ascending. Value 5,
    // rarity 3, level 40 and card 12 give {-5, -3, -40, 12}, which comes before the same card with
    // value 4.
    const auto highestFirst = [&](std::int64_t value) { return Key{-value, -row.rarity, -card.level, card.cardId}; };
    switch (type)
    {
    case CardSortType::GET:
        return highestFirst(SecondsOf(model));
    case CardSortType::RARITY:
        return highestFirst(row.rarity);
    case CardSortType::LEVEL:
        return highestFirst(card.level);
    case CardSortType::RANK:
        return highestFirst(card.evolve);
    case CardSortType::HP:
    case CardSortType::ATTACK:
    case CardSortType::DEFENSE:
        // ShownStatus must return a member for each of the three cases above; a case added here
        // needs one there too, as null cannot be applied.
        return highestFirst(SortUtil::StatusOf(model).*SortUtil::ShownStatus(type));
    case CardSortType::TOTAL:
        // The other three numbers are zero, so cards with equal totals are ordered by their place
        // in the input alone.
        return Key{-SortUtil::StatusOf(model).total};
    case CardSortType::MEMBER:
        // Not negated: the lowest id comes first when `descending` is true.
        return Key{row.memberId};
    case CardSortType::ATTRIBUTE:
        return Key{row.attribute};
    case CardSortType::SKILL: // cards do not differ in these two
    case CardSortType::NUM:
        return Key{};
    default:
        return std::nullopt;
    }
}

template<class Model, class Id>
auto Sort(const std::vector<const Model*>& models, CardSortType type, bool descending, Id idOf)
{
    std::vector<std::pair<Key, std::size_t>> entries; // the place decides last
    entries.reserve(models.size());
    for (std::size_t place = 0; place < models.size(); place++)
        if (const std::optional<Key> key = KeyOf(*models[place], type))
            entries.emplace_back(*key, place);
    // Pairs compare by key and then by place. No two places are equal, so the result is fixed
    // although this sort is not stable.
    std::ranges::sort(entries);
    // Ties turn round as well: equal cards from places 0 and 1 come out as 1, 0.
    // SupportCardListComponent relies on this exact mirror when it flips its order.
    if (!descending)
        std::ranges::reverse(entries);

    // The element type follows from idOf: int for card ids, std::string for lent ones. models[0]
    // stands inside decltype and is never evaluated, so an empty list is fine.
    std::vector<std::decay_t<std::invoke_result_t<Id, decltype(CardOf(*models[0]))>>> ids;
    ids.reserve(entries.size());
    for (const auto& [key, place] : entries)
        ids.push_back(std::invoke(idOf, CardOf(*models[place])));
    return ids;
}
} // namespace

std::vector<int> SortUtil::Card(const std::vector<const UserCardModel*>& cards, CardSortType type, bool descending)
{
    return Sort(cards, type, descending, &UserCardModel::cardId);
}

std::vector<std::string> SortUtil::UserCardId(const std::vector<const SupportersModel*>& supporters, CardSortType type,
                                              bool descending)
{
    return Sort(supporters, type, descending, &SupportUserCardModel::userCardId);
}

StatusGrowth::Status SortUtil::StatusOf(const UserCardModel& card)
{
    StatusGrowth::Status status = CardUtil::GetStatus(card);
    // Only the first two accessories count; further entries are ignored.
    for (const std::string& worn : card.userAccessoryIds | std::views::take(2))
        status = status + Store<UserCard>().GetAccessoryStatus(worn);
    // The total is worked out last, so that it includes the accessories.
    return status.WithTotal();
}

StatusGrowth::Status SortUtil::StatusOf(const SupportersModel& supporter)
{
    StatusGrowth::Status status = CardUtil::GetStatus(supporter);
    for (const SupportUserAccessoryModel& worn : supporter.support_user_accessory | std::views::take(2))
        status = status + AccessoryUtil::GetStatus(worn.accessoryId, worn.level);
    return status.WithTotal();
}

int StatusGrowth::Status::* SortUtil::ShownStatus(CardSortType type)
{
    switch (type)
    {
    case CardSortType::HP:
        return &StatusGrowth::Status::hp;
    case CardSortType::ATTACK:
        return &StatusGrowth::Status::attack;
    case CardSortType::DEFENSE:
        return &StatusGrowth::Status::defense;
    default:
        return nullptr;
    }
}
