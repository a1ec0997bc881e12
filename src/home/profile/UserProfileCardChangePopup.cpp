/*
 * Lets the player arrange pictures in profile slots, with a grid of candidates below them. The
 * slots object holds the arrangement and the selected place; taps on a slot or on a grid item
 * change it first, and then ShowSlots and UpdateGridView draw from it again. The filter and the
 * order affect only the grid, so changing them leaves the slots alone.
 */
#include "home/profile/UserProfileCardChangePopup.h"

#include "card/list/MemberFilterPopups.h"
#include "card/view/CardUnits.h"
#include "controls/button/BaseTextButton.h"
#include "controls/icon/CardSUnit.h"
#include "controls/list/GridView.h"
#include "controls/list/ListCell.h"
#include "masterdata/tables/Message.h"

COMPONENT(UserProfileCardSelectUnit, OnClick)

Task<> UserProfileCardSelectUnit::SetData(int imageId)
{
    _card->GetNode().SetActive(imageId != 0);
    _noImage->SetActive(imageId == 0);
    // The exchange stands first so that the new id is stored even when nothing is loaded. Going
    // from 0 to 12 loads, 12 again returns at once, and 0 is remembered, so that a later 12 loads
    // once more.
    if (std::exchange(_imageId, imageId) == imageId || imageId == 0)
        return {};
    return _card->SetData({.imageId = imageId}, DestroyToken());
}

void UserProfileCardSelectUnit::OnClick()
{
    if (onClick)
        onClick();
}

struct ProfileCandidate
{
    int cardImageId = 0;
    bool isComposition = false; // it stands in a slot
};

class UserProfileCardListUnit final : public WaitingListCell<ProfileCandidate>
{
public:
    Ptr<CardMUnit> _card;
    Ptr<Node> _composition;
    FIELDS(WaitingListCell, _card, _composition)

protected:
    Task<> Fill(ProfileCandidate item) override
    {
        _composition->SetActive(item.isComposition);
        return _card->SetData({.imageId = item.cardImageId, .isShowExceed = false, .isShowBottomLabel = false},
                              DestroyToken());
    }
};
COMPONENT(UserProfileCardListUnit)

COMPONENT(UserProfileCardChangePopup, OnClickFilterButton, OnClickOrder)

Task<> UserProfileCardChangePopup::SetData(std::vector<int> profileCardImageIds)
{
    _slots = ProfileCardSlots(profileCardImageIds);
    // Each handler captures its own copy of the number, so the first unit selects slot 0, the next
    // one slot 1.
    for (int index = 0; const auto& unit : _selectList)
        unit->onClick = [this, index = index++]
        {
            _slots.SelectProfileCard(index);
            ShowSlots().Forget();
        };
    _gridView->OnItemClicked<ProfileCandidate>(
        [this](ProfileCandidate item)
        {
            _slots.ChangeProfileCard(item.cardImageId);
            ShowSlots().Forget();
            // The marks of pictures in slots may have changed, but not the filter or the order, so
            // no reload is asked for.
            UpdateGridView(false);
        });
    UpdateGridView(true);
    return ShowSlots();
}

Task<> UserProfileCardChangePopup::OnClickFilterButton()
{
    // This tests whether there was an answer, not whether it has members: an empty list is a valid
    // answer and lifts the filter, while no answer keeps the old one.
    if (auto members = co_await Ask<MemberFilterPopup>(_filterMemberIdList))
    {
        _filterMemberIdList = std::move(*members);
        UpdateGridView(true);
    }
}

void UserProfileCardChangePopup::OnClickOrder()
{
    _orderBy = _orderBy == OrderBy::ASC ? OrderBy::DESC : OrderBy::ASC;
    UpdateGridView(true);
}

Task<> UserProfileCardChangePopup::ShowSlots()
{
    // The selection marks change within the loop; the returned task ends when all the pictures are
    // done.
    std::vector<Task<>> pictures;
    for (int index = 0; index < std::ssize(_selectList); ++index)
    {
        _selectList[index]->SetSelected(_slots.Selected() == index);
        pictures.push_back(_selectList[index]->SetData(_slots.ImageAt(index)));
    }
    return WhenAll(std::move(pictures));
}

void UserProfileCardChangePopup::UpdateGridView(bool reload)
{
    // Built anew from the slots each time, because the mark of each item is a copy that does not
    // follow later changes.
    std::vector<ProfileCandidate> items;
    for (const int imageId : _slots.Candidates(_filterMemberIdList, _orderBy))
        items.push_back({imageId, _slots.IsComposition(imageId)});
    _gridView->SetItems(std::move(items), reload);

    _filterButton->SetText(_filterMemberIdList.empty() ? Message(Msg::COMMON_LABEL_OFF)
                                                       : Message(Msg::COMMON_LABEL_ON));
    _btnOrder->SetText(_orderBy == OrderBy::ASC ? Message(Msg::COMMON_LABEL_ASCENDING)
                                                : Message(Msg::COMMON_LABEL_DESCENDING));
}
