/*
 * Fills two tutorial views, one for choosing a favourite member and one for the first cards. In
 * the first, SetData loads a picture for each released member and hands the cells to the scroll,
 * which reports a selection as an index into _memberIds; that index leads to the name and colour
 * shown and to the id that is posted. The second fills its fixed slots from the stored cards and
 * ignores taps until the animation has reported its end.
 */
#include "title/tutorial/TutorialViews.h"

#include "api/endpoints/ProfileRequests.h"
#include "api/userdata/Store.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserInfo.h"
#include "controls/icon/CardSUnit.h"
#include "controls/list/FocusOnScrollView.h"
#include "controls/sprites/SpriteLoader.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/CanvasGroup.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "rules/MemberUtil.h"

COMPONENT(TutorialMemberSelectViewController, OnClickClose, OnClickArrowLeft, OnClickArrowRight, OnClickDecide)
COMPONENT(TutorialCardListViewController, OnAnimationEnd, OnClickTouchMask)

class TutorialMemberSelectUnit final : public FocusOnCell
{
public:
    struct Data : FocusOnCellItemData
    {
        Sprite sprite;
    };

    Ptr<Image> _image;
    Ptr<CanvasGroup> _group;
    float _offsetX = 850; // from the middle of the row to either end
    FIELDS(FocusOnCell, _image, _group, _offsetX)

    void UpdateContent(const FocusOnCellItemData& item) override
    {
        _image->SetSprite(static_cast<const Data&>(item).sprite);
    }

    void UpdatePosition(float position) override
    {
        // Maps 0..1 to -1..1, so 0.5 is the middle. At 0.75 side is 0.5, which gives x 425, scale
        // 0.75 and alpha 0.75; at 0 or 1 the cell has half its size and is fully transparent.
        const float side = 2 * position - 1;
        GetNode().SetX(side * _offsetX);
        GetNode().SetScale(1 - 0.5f * std::abs(side));
        _group->SetAlpha(1 - side * side);
    }
};
COMPONENT(TutorialMemberSelectUnit, OnClickCell)

Task<> TutorialMemberSelectViewController::SetData(int currentMemberId)
{
    const bool isFree = Store<UserInfo>().IsCompleteTutorial();
    _closeButton->SetActive(isFree);
    _cautionMessage->SetActive(!isFree);
    _isCloseByEsc = isFree;

    for (const DTOMember* member : MemberUtil::GetReleaseMembers())
        _memberIds.push_back(member->id);
    std::vector<TutorialMemberSelectUnit::Data> cells;
    int first = 0;
    for (const int memberId : _memberIds)
    {
        TutorialMemberSelectUnit::Data cell;
        // The id is the cell's place in the row and matches the index in _memberIds, since both
        // follow the same order.
        cell.id = static_cast<int>(cells.size());
        cell.sprite = co_await SpriteLoader::member.GetMemberImage(MemberSizeType::L, memberId);
        // Before the tutorial is complete, or when the current member is not in the row, the first
        // cell is selected.
        if (isFree && memberId == currentMemberId)
            first = cell.id;
        cells.push_back(std::move(cell));
    }
    // Subscribed before the cells go in, so that the first selection can already set the name and
    // colour.
    _focusOnScroll->OnSelectionChanged([this](int index) { OnSelectionChanged(index).Forget(); });
    _focusOnScroll->UpdateData(std::move(cells));
    _focusOnScroll->SelectCell(first, 0);
}

Task<> TutorialMemberSelectViewController::OnSelectionChanged(int index)
{
    const int memberId = _memberIds.at(static_cast<std::size_t>(index));
    Color color = Master<MemberMasterAccessor>().GetMemberColor(memberId);
    // The member's colour replaces the tint, but the plate keeps its own transparency.
    color.a = _nameBaseImage->GetAlpha();
    _nameBaseImage->SetColor(color);
    return SpriteLoader::member.LoadMemberNameImage(memberId, _nameImage);
}

void TutorialMemberSelectViewController::OnClickClose()
{
    if (Store<UserInfo>().IsCompleteTutorial())
        Close(ViewCallBackStatus::ERROR_CLOSE);
}

void TutorialMemberSelectViewController::OnClickArrowLeft()
{
    _focusOnScroll->SelectPrevCell();
}

void TutorialMemberSelectViewController::OnClickArrowRight()
{
    _focusOnScroll->SelectNextCell();
}

Task<> TutorialMemberSelectViewController::OnClickDecide()
{
    const int memberId = _memberIds.at(static_cast<std::size_t>(_focusOnScroll->SelectedIndex()));
    // The view may be gone when the reply comes, hence Exists(). A failed post leaves it open for
    // another try.
    if ((co_await ProfileEditMemberRequest().Post({.favoriteMemberId = memberId})).ok && Exists())
        Close();
}

Task<> TutorialCardListViewController::SetData()
{
    const Rows<UserCardModel> cards = Store<UserCard>().All();
    for (std::size_t i = 0; i < _cardUnitList.size(); ++i)
    {
        // With 5 slots and 3 cards, slots 3 and 4 are hidden; cards beyond the last slot are not
        // shown.
        _cardUnitList[i]->GetNode().SetActive(i < cards.size());
        if (i < cards.size())
            co_await _cardUnitList[i]->SetData({.cardId = cards[i]->cardId, .imageId = cards[i]->imageId});
    }
}

void TutorialCardListViewController::OnClickTouchMask()
{
    if (_isAnimationEnd)
        Close();
}
