#include "event/common/EventPhotoBook.h"

#include "masterdata/Cells.h"

std::vector<int> EventPhotoBook::UserPhotoData::GetSlots() const
{
    if (photoNumber == 4)
        return {0, 1, 4, 5};
    if (photoNumber == 5)
        return {0, 1, 3, 4, 5};
    return {0, 1, 2, 3, 4, 5};
}

EventPhotoBook::EventPhotoBook(std::string_view collectionNumber, const std::vector<int>& ownIds,
                               const std::vector<int>& newIds)
{
    if (collectionNumber.empty())
        return;
    auto id = ownIds.begin();
    for (const int slots : Cells::Ints(collectionNumber, '|'))
    {
        UserPhotoData& page = pages.emplace_back(UserPhotoData{slots});
        for (int slot = 0; slot < slots && id != ownIds.end(); slot++, ++id)
            (std::ranges::count(newIds, *id) > 0 ? page.newPhoto : page.prePhoto).push_back(*id);
    }
}

int EventPhotoBook::GetSlotCount() const
{
    int count = 0;
    for (const UserPhotoData& page : pages)
        count += page.photoNumber;
    return count;
}

bool EventPhotoBook::HasNew() const
{
    return std::ranges::any_of(pages, [](const UserPhotoData& page) { return !page.newPhoto.empty(); });
}

int EventPhotoBook::GetStartPage() const
{
    for (int index = 0; index < std::ssize(pages); index++)
        if (!pages[index].newPhoto.empty())
            return index > 0 && pages[index].prePhoto.empty() ? index - 1 : index;
    return 0;
}
