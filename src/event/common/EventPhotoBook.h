#pragma once

#include <string_view>
#include <vector>

/// The photos that the player has collected in an event, page by page in the order in which he got them.
struct EventPhotoBook
{
    struct UserPhotoData
    {
        int photoNumber = 0;       // slots on the page
        std::vector<int> prePhoto; // seen before
        std::vector<int> newPhoto; // yet to be revealed

        /// Which of a page's six places are used, in their order.
        std::vector<int> GetSlots() const;
    };

    /// "6|5|4" are the slots of three pages. Photos beyond the last one have no place.
    EventPhotoBook(std::string_view collectionNumber, const std::vector<int>& ownIds, const std::vector<int>& newIds);

    int GetSlotCount() const;
    bool HasNew() const;
    /// That of the first new photo; the one before it when that photo begins its page.
    int GetStartPage() const;

    std::vector<UserPhotoData> pages;
};
