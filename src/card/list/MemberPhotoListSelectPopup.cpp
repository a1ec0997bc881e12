/*
 * Keeps a working list of one image id per slot and draws two grids from it: the slots, and the
 * released pictures of the player's cards. A tap on a slot moves the selection, and a tap on a
 * picture writes into the selected slot and redraws both grids. The member filter affects only the
 * pictures on offer. The working list goes to the server on closing.
 */
#include "card/list/MemberPhotoListSelectPopup.h"

#include "api/endpoints/ProfileRequests.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserInfo.h"
#include "card/list/CardRefine.h"
#include "card/list/MemberFilterPopups.h"
#include "controls/button/BaseTextButton.h"
#include "controls/icon/CardSUnit.h"
#include "controls/list/GridView.h"
#include "controls/list/ListCell.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Message.h"

COMPONENT(MemberPhotoListSelectPopup, OnClickRefinePopup)

constexpr std::size_t ProfileSlots = 5;

struct ProfilePhoto
{
    int profileCard = 0; // an image id; 0 is an empty slot
    bool selected = false;
};

class PhotoMListUnitComponent final : public ListCell<ProfilePhoto>
{
public:
    Ptr<CardSUnit> _card;
    Ptr<Node> _selected;
    FIELDS(ListCell, _card, _selected)

protected:
    void UpdateContent(const ProfilePhoto& photo) override
    {
        _selected->SetActive(photo.selected);
        // Set on every update, so that a cell which goes from empty to filled shows its card
        // again.
        _card->GetNode().SetActive(photo.profileCard != 0);
        if (photo.profileCard != 0)
            _card->SetData({.imageId = photo.profileCard}, DestroyToken()).Forget();
    }
};
COMPONENT(PhotoMListUnitComponent)

void MemberPhotoListSelectPopup::SetData()
{
    _selectedProfileCardList = Store<UserInfo>().user->profileCardImageIds;
    // Fills a short list up with 0, the empty slot, and cuts a longer one, so that every slot has
    // an entry for at().
    _selectedProfileCardList.resize(ProfileSlots);
    _slotView->OnCellClicked(
        [this](int index)
        {
            // The pictures need no redraw here: their marks depend on the list, not on which slot
            // is selected.
            _currentSelectedIndex = index;
            ShowSlots();
        });
    _gridView->OnItemClicked<ProfilePhoto>([this](ProfilePhoto photo) { SelectProfileCard(photo.profileCard); });
    ShowSlots();
    ShowCandidates(true);
}

void MemberPhotoListSelectPopup::SelectProfileCard(int imageId)
{
    // A picture stands in one slot only: it changes places with the one that was here.
    int& slot = _selectedProfileCardList.at(_currentSelectedIndex);
    // This has to come before the slot is overwritten, while its old id is still known. With 7, 0,
    // 9 and the first slot selected, picking 9 gives 9, 0, 7. A picture that is in no slot simply
    // takes the place of the old one.
    std::ranges::replace(_selectedProfileCardList, imageId, int(slot));
    slot = imageId;
    ShowSlots();
    ShowCandidates(false);
}

void MemberPhotoListSelectPopup::ShowSlots()
{
    std::vector<ProfilePhoto> slots;
    // The size before each push is the index of the slot being added.
    for (const int imageId : _selectedProfileCardList)
        slots.push_back({imageId, std::ssize(slots) == _currentSelectedIndex});
    _slotView->SetItems(std::move(slots));
}

void MemberPhotoListSelectPopup::ShowCandidates(bool toTop)
{
    const CardRefine refine{.memberList = _memberList};
    std::vector<ProfilePhoto> photos;
    for (const auto& card : Store<UserCard>().All())
        if (refine.Lets(Master<CardMasterAccessor>().Require(card->cardId)))
            for (const int imageId : Store<UserCard>().GetReleasedImage(card->cardId))
                photos.push_back({imageId, Entries::Contains(_selectedProfileCardList, imageId)});
    // True sorts before false, so pictures already in a slot lead; being stable, the sort keeps
    // the store's order within both groups.
    std::ranges::stable_sort(photos, std::greater(), &ProfilePhoto::selected);
    _gridView->SetItems(std::move(photos), toTop);

    using enum YarboConfig::FontColorType;
    _refineButton->SetText(_memberList.empty() ? Message(Msg::COMMON_LABEL_OFF) : Message(Msg::COMMON_LABEL_ON));
    _refineButton->SetTextColor(_memberList.empty() ? black1 : red1);
}

Task<> MemberPhotoListSelectPopup::OnClickRefinePopup()
{
    // The flag is used up when the popup opens, so even a cancelled first visit ends the ticking
    // of all members.
    if (const auto members = co_await Ask<MemberListRefinePopup>(_memberList, std::exchange(_selectAll, false)))
    {
        _memberList = *members;
        ShowCandidates(true);
    }
}

Task<> MemberPhotoListSelectPopup::OnClickClose()
{
    // Empty slots are sent too, as in 12,0,7,0,0, which keeps the position of each picture.
    const std::string slots = fmt::format("{}", fmt::join(_selectedProfileCardList, ","));
    if ((co_await UserProfileEditCardRequest().Post({.profileCards = slots})).ok)
        (void)co_await ProfileInfoRequest().Post({});
}
