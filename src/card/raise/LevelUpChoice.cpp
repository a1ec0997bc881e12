/*
 * Keeps the chosen count of each experience item and works out what the choice is worth. ForCard
 * and ForAccessory load the present progress, the experience still needed up to the limit and the
 * items on offer. SetCount, Reset and Recommend then change the counts, while Gain, After and
 * ExpToNextLevel are computed from them on every call, so nothing needs to be kept in step. Sums
 * run in 64 bits and are capped at the need before they become int.
 */
#include "card/raise/LevelUpChoice.h"

#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserItem.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Item.h"
#include "rules/RaiseCosts.h"

#include <numeric>

LevelUpChoice LevelUpChoice::ForCard(int cardId)
{
    const UserCardModel card = *Store<UserCard>().GetCardByCardId(cardId);
    LevelUpChoice choice;
    choice._isCard = true;
    choice._before = CardUtil::GetExpData(card);
    choice._experience = card.experience;
    choice._maxNeedExp = std::max(CardUtil::GetMaxNeedExp(card), 0);

    choice.Offer(RaiseCosts::Experience(card));
    // Descending by the pair: held items come before those with none, then the larger attribute
    // value comes first, and ties keep their order. Items as (held, attribute) of (0, 3), (5, 0)
    // and (2, 3) end up as (2, 3), (5, 0), (0, 3).
    std::ranges::stable_sort(choice._items, std::greater{},
                             [](const Item& item) { return std::pair(item.held > 0, item.row->attribute); });
    return choice;
}

LevelUpChoice LevelUpChoice::ForAccessory(const std::string& userAccessoryId)
{
    const UserAccessoryModel accessory = *Store<UserAccessory>().GetByUserAccessoryId(userAccessoryId);
    LevelUpChoice choice;
    choice._before = AccessoryUtil::GetExpData(accessory);
    choice._experience = accessory.experience;
    choice._maxNeedExp = std::max(AccessoryUtil::GetMaxNeedExp(accessory), 0);
    choice.Offer(Master<ItemMasterAccessor>().GetByItemType("AccessoryLevelUp"));
    return choice;
}

void LevelUpChoice::Offer(const std::vector<const DTOItem*>& rows)
{
    for (const DTOItem* row : rows)
        if (row->effect > 0)
            _items.push_back({row, Store<UserItem>().GetNumberByItemId(row->id)});
}

std::vector<int> LevelUpChoice::GetRecommendedLevelUpItemCount(int needExp, const std::vector<Item>& itemList)
{
    std::vector<int> largestFirst(itemList.size());
    std::iota(largestFirst.begin(), largestFirst.end(), 0);
    std::ranges::stable_sort(largestFirst, std::greater{}, [&](int index) { return itemList[index].row->effect; });

    // As many of each as fit. What is missing then is covered by one more of some item, in place of all smaller ones.
    std::vector<int> counts(itemList.size());
    std::optional<std::size_t> oneMore;
    int leastWaste = 0;
    for (std::size_t place = 0; place < largestFirst.size(); place++)
    {
        const Item& item = itemList[largestFirst[place]];
        const int taken = counts[largestFirst[place]] = std::min(item.held, needExp / item.row->effect);
        needExp -= taken * item.row->effect;
        // With some of the item left over, the rest is smaller than one effect, so the waste is
        // above 0. On a tie the larger item stays, since it came first.
        if (const int waste = item.row->effect - needExp; taken < item.held && (!oneMore || waste < leastWaste))
        {
            oneMore = place;
            leastWaste = waste;
        }
    }
    if (needExp == 0 || !oneMore)
        return counts;
    // With effects 100, 50 and 10, of which 2, 1 and 3 are held, a need of 190 first gives 1, 1, 3
    // with 10 missing. One more of the 100 wastes least, so the result is 2, 0, 0.
    counts[largestFirst[*oneMore]]++;
    for (const int smaller : std::span(largestFirst).subspan(*oneMore + 1))
        counts[smaller] = 0;
    return counts;
}

int LevelUpChoice::Limit(int index) const
{
    const Item& item = _items.at(index);
    // The missing experience divided by the effect, rounded up. With 30 missing and an effect of
    // 20 this is (30 + 19) / 20 = 2 more; with nothing missing it is 0.
    const std::int64_t more = (std::int64_t{_maxNeedExp} - Gain() + item.row->effect - 1) / item.row->effect;
    return static_cast<int>(std::min<std::int64_t>(item.held, item.count + more));
}

void LevelUpChoice::SetCount(int index, int count)
{
    _items.at(index).count = std::max(std::min(count, Limit(index)), 0);
    // For a card the changed kind itself gives way; for an accessory the kinds before it do, the
    // nearest first. With a need of 100, two items of 10 and then one of 90 make 110, so an
    // accessory drops one of the 10s.
    if (_isCard)
        Trim(index);
    else
        for (int earlier = index - 1; earlier >= 0; earlier--)
            Trim(earlier);
}

/// Takes back those of one kind that would be wholly wasted.
void LevelUpChoice::Trim(int index)
{
    Item& item = _items[index];
    // Division drops the remainder, so an item that is partly used stays: a surplus of 25 takes
    // back two items of 10. The clamp covers a sum below the need, where the difference is
    // negative.
    item.count -= static_cast<int>(std::clamp<std::int64_t>((Sum() - _maxNeedExp) / item.row->effect, 0, item.count));
}

void LevelUpChoice::Reset()
{
    for (Item& item : _items)
        item.count = 0;
}

void LevelUpChoice::Recommend()
{
    // Starts from the whole need, so earlier picks are replaced and not added to.
    const std::vector<int> counts = GetRecommendedLevelUpItemCount(_maxNeedExp, _items);
    for (std::size_t i = 0; i < _items.size(); i++)
        _items[i].count = counts[i];
}

std::vector<ConsumeItemModel> LevelUpChoice::ToConsume() const
{
    std::vector<ConsumeItemModel> chosen;
    for (const Item& item : _items)
        if (item.count > 0)
            chosen.push_back({.itemId = item.row->id, .quantity = item.count});
    return chosen;
}

std::int64_t LevelUpChoice::Sum() const
{
    std::int64_t sum = 0;
    for (const Item& item : _items)
        sum += std::int64_t{item.row->effect} * item.count;
    return sum;
}

int LevelUpChoice::Gain() const
{
    return static_cast<int>(std::min<std::int64_t>(Sum(), _maxNeedExp));
}

LevelProgress LevelUpChoice::After() const
{
    return _isCard ? CardUtil::GetExpData(_experience + Gain()) : AccessoryUtil::GetExpData(_experience + Gain());
}

int LevelUpChoice::ExpToNextLevel() const
{
    const LevelProgress after = After();
    return ReachesLimit() ? 0 : after.needExp - after.exp;
}
