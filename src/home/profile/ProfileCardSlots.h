#pragma once

#include "core/util/YarboEnum.h"

/// The pictures on a profile while the player arranges them: he selects a slot, and then another one or a picture.
class ProfileCardSlots
{
public:
    static constexpr int PROFILE_CARD_COUNT = 5;

    explicit ProfileCardSlots(const std::vector<int>& imageIds = {});

    /// 0 for an empty slot.
    int ImageAt(int index) const { return _imageIds.at(index); }
    bool IsComposition(int imageId) const { return std::ranges::count(_imageIds, imageId) > 0; }
    std::optional<int> Selected() const { return _selected; }

    /// Two filled slots change places. Otherwise this one is the selected one.
    void SelectProfileCard(int index);
    /// Into the selected slot. A picture that stands in another one changes places with that of a filled slot.
    void ChangeProfileCard(int imageId);

    /// Without the gaps.
    std::vector<int> Arranged() const;

    /// The released pictures of the player's cards of those members, or of all when there are none. Those in a slot
    /// come first, whoever they show.
    std::vector<int> Candidates(const std::vector<int>& filterMemberIdList, OrderBy orderBy) const;

private:
    std::array<int, PROFILE_CARD_COUNT> _imageIds{};
    std::optional<int> _selected;
};
