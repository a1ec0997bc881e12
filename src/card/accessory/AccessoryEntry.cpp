/*
 * Turns the player's accessories into list entries: each is joined with the card that wears it,
 * filtered, given the value it is sorted by, and put in order. It also decides whether an entry
 * still counts as new, from its creation day and the ids kept in the local save.
 */
#include "card/accessory/AccessoryEntry.h"

#include "api/localsave/Entries.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Accessory.h"

namespace
{

std::unordered_map<std::string_view, const Row<UserCardModel>*> WearersOf(const Rows<UserCardModel>& cards)
{
    // Keys and values point into `cards`, so the map must not outlive it. The size leaves room for
    // two ids a card. If two cards name the same id, the first one counts.
    std::unordered_map<std::string_view, const Row<UserCardModel>*> wearers(2 * cards.size());
    for (const auto& card : cards)
        for (const std::string& id : card->userAccessoryIds)
            wearers.try_emplace(id, &card);
    return wearers;
}

std::optional<int> SortedStatus(const UserAccessoryModel& accessory, AccessorySortType sortType)
{
    switch (sortType)
    {
    case AccessorySortType::Hp:
        return AccessoryUtil::GetStatus(&accessory).hp;
    case AccessorySortType::Attack:
        return AccessoryUtil::GetStatus(&accessory).attack;
    case AccessorySortType::Defense:
        return AccessoryUtil::GetStatus(&accessory).defense;
    default:
        return std::nullopt;
    }
}

} // namespace

std::vector<AccessoryEntry> AccessoryEntry::SortAndFilter(const View& view)
{
    // An empty choice in the filter sets no limit.
    const auto allows = [](const std::vector<int>& ids, int id) { return ids.empty() || Entries::Contains(ids, id); };
    const auto& cards = Store<UserCard>().All();
    const auto wearers = WearersOf(cards);
    std::vector<AccessoryEntry> entries;
    for (const auto& own : Store<UserAccessory>().All())
    {
        AccessoryEntry entry{own, Master<AccessoryMasterAccessor>().Require(own->accessoryId).rarity};
        if (const auto found = wearers.find(own->userAccessoryId); found != wearers.end())
            entry.wearer = *found->second;
        entry.isRemove = entry.wearer && entry.wearer->cardId == view.cardId;
        // Equipment id 1 stands for worn and 0 for not worn. What the dressed card wears skips
        // both tests, so that it can still be taken off.
        if (!entry.isRemove && !(allows(view.filter.SelectedRarityIds, entry.rarity) &&
                                 allows(view.filter.SlectedEquipmentIds, entry.wearer ? 1 : 0)))
            continue;
        entry.sortedStatus = SortedStatus(*own, view.sortType);
        entries.push_back(std::move(entry));
    }

    const auto key = [sortType = view.sortType](const AccessoryEntry& entry)
    {
        const UserAccessoryModel& own = *entry.accessory;
        // Parts that the sort type does not use are equal for all entries, so the comparison falls
        // through to rarity, level and id. The id is negated because larger keys come first: of
        // ids 7 and 9 with all else equal, 7 leads.
        return std::tuple(sortType == AccessorySortType::Get ? std::string_view(own.createdAt) : std::string_view(),
                          sortType == AccessorySortType::Level ? own.level : entry.sortedStatus.value_or(0),
                          entry.rarity, own.level, -own.accessoryId);
    };
    std::ranges::stable_sort(entries, std::greater{}, key);
    // Ascending is the exact mirror of descending, ties included.
    if (view.orderBy == OrderBy::ASC)
        std::ranges::reverse(entries);
    // Done after the reversal, so that what the card wears leads in both directions; the rest
    // keeps its order.
    std::ranges::stable_partition(entries, &AccessoryEntry::isRemove);
    return entries;
}

bool AccessoryEntry::IsNew() const
{
    return DateUtil::CheckDayDiff(DateUtil::StringToDateTime(accessory->createdAt)) < 1 &&
           !Entries::Contains(LocalSaveAccessory::Instance().NewBadge, Id());
}

void AccessoryEntry::MarkSeen() const
{
    // The id of an accessory that is old or already seen is not written to the save again.
    if (IsNew())
        LocalSaveAccessory::Instance().SaveNewBadge(Id());
}
