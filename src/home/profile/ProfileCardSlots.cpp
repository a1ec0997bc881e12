/*
 * Keeps a fixed row of picture ids, where 0 is an empty slot, together with the slot that is
 * selected. Selecting and changing work as two steps: the first call marks a slot, the second
 * completes the exchange and clears the mark.
 */
#include "home/profile/ProfileCardSlots.h"

#include "api/userdata/UserCard.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"

ProfileCardSlots::ProfileCardSlots(const std::vector<int>& imageIds)
{
    // Surplus ids are ignored, and missing ones leave their slots at 0.
    std::copy_n(imageIds.begin(), std::min(imageIds.size(), _imageIds.size()), _imageIds.begin());
}

void ProfileCardSlots::SelectProfileCard(int index)
{
    if (!_selected || ImageAt(*_selected) == 0 || ImageAt(index) == 0)
    {
        _selected = index;
        return;
    }
    // Choosing the selected filled slot again swaps it with itself, which simply clears the
    // selection.
    std::swap(_imageIds[*_selected], _imageIds[index]);
    _selected.reset();
}

void ProfileCardSlots::ChangeProfileCard(int imageId)
{
    if (!_selected || imageId == 0 || ImageAt(*_selected) == imageId)
        return;
    int& slot = _imageIds[*std::exchange(_selected, std::nullopt)];
    // Searched before the slot is written, or the picture would be found in its own new place.
    // With 11 and 12 in the first two slots and the first selected, picking 12 gives 12, 11. For
    // an empty slot, a picture that already stands elsewhere stays there.
    const auto other = std::ranges::find(_imageIds, imageId);
    if (other == _imageIds.end())
        slot = imageId;
    else if (slot != 0)
        std::swap(slot, *other);
}

std::vector<int> ProfileCardSlots::Arranged() const
{
    std::vector<int> arranged;
    std::ranges::remove_copy(_imageIds, std::back_inserter(arranged), 0);
    return arranged;
}

std::vector<int> ProfileCardSlots::Candidates(const std::vector<int>& filterMemberIdList, OrderBy orderBy) const
{
    std::vector<int> imageIds;
    for (const auto& card : Store<UserCard>().All())
    {
        const int memberId = Master<CardMasterAccessor>().Require(card->cardId).memberId;
        const bool passes = filterMemberIdList.empty() || std::ranges::count(filterMemberIdList, memberId) > 0;
        for (const int imageId : Store<UserCard>().GetReleasedImage(card->cardId))
            if (passes || IsComposition(imageId))
                imageIds.push_back(imageId);
    }
    std::ranges::stable_sort(imageIds, {},
                             [&](int imageId)
                             {
                                 const bool isInSlot = IsComposition(imageId);
                                 // False sorts before true, so pictures in slots lead, by
                                 // ascending id in either order. With 30 in a slot and 10 and 20
                                 // outside, the descending order gives 30, 20, 10.
                                 return std::pair(!isInSlot, isInSlot || orderBy == OrderBy::ASC ? imageId : -imageId);
                             });
    return imageIds;
}
