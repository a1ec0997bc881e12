/*
 * Fills a row with the current members and keeps one of them in focus. UpdateData makes one item
 * for each id in _memberIds, in the same order, so an index in the scroll view and in that list
 * means the same member. The selection callback turns the index into an id, passes it on and
 * redraws the arrows. A tap on a cell out of focus only selects it; a tap on the one in focus goes
 * to OnClickFocusedMember, which opens his love page or, if the favourite is gone, asks for a new
 * one.
 */
#include "member/MemberSelectScroller.h"

#include "api/userdata/Store.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserLoveRoute.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/button/BaseButton.h"
#include "controls/list/FocusOnScrollView.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Fade.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "popup/member/FavoriteMember.h"
#include "rules/LoveUtil.h"
#include "rules/MemberUtil.h"
#include "shell/contexts/MemberContexts.h"
#include "shell/page/OpenPage.h"

COMPONENT(MemberSelectScroller, OnClickArrowBtn)

/// A member on a stamp; larger, and smiling, while he is in focus.
class MemberListTopCell final : public FocusOnCell
{
public:
    struct Data : FocusOnCellItemData // its id is the member's
    {
        std::string storyNumber;
        bool hasBadge = false;
        bool isFavorite = false;
        std::function<void(int memberId)> callBackSeleteMemberAction;
    };

    void UpdateContent(const FocusOnCellItemData& itemData) override
    {
        // Kept before the data is replaced: portraits are loaded only for another member, so a
        // mere refresh doesn't make them fade in again.
        const int memberBefore = _data.id;
        // The cast holds only while the list is filled with this Data type, as UpdateData does.
        _data = static_cast<const Data&>(itemData);
        _favoriteMark->SetActive(_data.isFavorite);
        _badge->SetActive(_data.hasBadge);
        _storyIcon->SetActive(!_data.storyNumber.empty());
        _storyNum->SetText(_data.storyNumber);
        _nameText->SetText(Master<MemberMasterAccessor>().GetMemberName(_data.id));
        if (_data.id != memberBefore)
            LoadPortraits(_data.id).Forget();
        if (IsSelected())
            UpdateSelectCell();
        else
            ResetCell();
    }

    void UpdatePosition(float position) override
    {
        // The middle is 0.5. Between 0.4 and 0.6 the cell moves in front, so that the enlarged one
        // covers its neighbours.
        if (std::abs(position - 0.5f) <= 0.1f)
            GetNode().ToFront();
        // Maps 0 to -_offsetX, 0.5 to 0 and 1 to _offsetX; positions beyond stay at the ends.
        GetNode().SetX((std::clamp(position, 0.0f, 1.0f) * 2 - 1) * _offsetX);
    }

    void OnClicked()
    {
        if (IsSelected())
            _data.callBackSeleteMemberAction(_data.id);
        else
            OnClickCell();
    }

    FIELDS(FocusOnCell, _ground, _memberImage1, _memberImage2, _portraitGroup, _storyIcon, _storyNum, _nameText, _badge,
           _info, _favoriteMark, _button, _canvasGroup, _offsetX)

private:
    Task<> LoadPortraits(int memberId)
    {
        // A fade still running would bring the group back into view while the new pictures load.
        _portraitFade.Kill();
        _portraitGroup->SetAlpha(0);
        // All three are awaited together, so the ground and the portraits appear at the same time.
        co_await WhenAll(
            SpriteLoader::LoadImageFromAssetBundlePath(fmt::format("misc/textures/102_member/ground/{}_jpg", memberId),
                                                       _ground),
            SpriteLoader::member.LoadMemberImage(_memberImage1, MemberSizeType::L, memberId, MemberLType::ADULT),
            SpriteLoader::member.LoadMemberImage(_memberImage2, MemberSizeType::L, memberId, MemberLType::STUDENT));
        // The cell may be gone by now or may have been given another member while loading; then
        // the later load does the fading in.
        if (Exists() && memberId == _data.id)
            _portraitFade = Fade(*_portraitGroup, 1, 0.2);
    }

    void UpdateSelectCell()
    {
        // Pose comes first, since it stops the last fade and sets the alpha to 1; the other way
        // round, the fade in would be lost.
        Pose(true, -150, 1.5f);
        _canvasGroup->SetAlpha(0);
        _fade = Fade(*_canvasGroup, 1, 1).SetEase(Ease::OutCubic);
    }

    void ResetCell() { Pose(false, 0, 1); }

    void Pose(bool isInFocus, float height, float scale)
    {
        _fade.Kill();
        _canvasGroup->SetAlpha(1);
        GetNode().SetY(height);
        GetNode().SetScale(scale);
        _button->SetDefaultScale({scale, scale, scale});
        _info->SetActive(!isInFocus);
        // Both portraits are loaded beforehand, so a change of focus just swaps which one is
        // active.
        _memberImage1->GetNode().SetActive(isInFocus);
        _memberImage2->GetNode().SetActive(!isInFocus);
    }

    Ptr<Image> _ground;
    Ptr<Image> _memberImage1;
    Ptr<Image> _memberImage2;
    Ptr<CanvasGroup> _portraitGroup;
    Ptr<Node> _storyIcon;
    Ptr<BaseText> _storyNum;
    Ptr<BaseText> _nameText;
    Ptr<BadgeUnit> _badge;
    Ptr<Node> _info;
    Ptr<Node> _favoriteMark;
    Ptr<BaseButton> _button;
    Ptr<CanvasGroup> _canvasGroup;
    float _offsetX = 640; // from the middle to an end of the list
    Data _data;
    Tween _fade;
    Tween _portraitFade;
};
COMPONENT(MemberListTopCell, OnClicked)

namespace
{

void OnClickFocusedMember(int memberId)
{
    // In the tutorial the choice is made with the page's favourite button, so a tap on the member
    // does nothing.
    if (Store<UserInfo>().IsNotCompleteTutorial())
        return;
    // A player without a favourite may not leave the page yet, so the tap offers the change
    // instead of opening the love page.
    if (FavoriteMember::IsGone())
        FavoriteMember::ForceChangeFavoriteMember(memberId).Forget();
    else
        OpenPage(LoveMemberMainPageContext{.memberId = memberId});
}

} // namespace

std::string MemberSelectScroller::StoryNumberOf(int memberId)
{
    const auto reached = Store<UserLoveRoute>().GetByMemberId(memberId);
    // A member without a stored route is looked up with route 0; no episode gives the empty
    // string, by which callers hide the story display.
    const auto episode = LoveUtil::GetEpisode(memberId, reached ? reached->releasedLoveRouteId : 0);
    return episode ? std::to_string(*episode) : std::string();
}

void MemberSelectScroller::UpdateData(int memberId, std::function<void(int memberId)> onSelectChanged)
{
    if (memberId > 0)
        _currentMemberId = memberId;
    // Must be up to date before SelectCell below, as the callback looks up its index here.
    _memberIds = MemberUtil::GetCurrentMemberIds();

    std::vector<MemberListTopCell::Data> items;
    for (const int id : _memberIds)
    {
        MemberListTopCell::Data& item = items.emplace_back();
        item.id = id;
        item.storyNumber = StoryNumberOf(id);
        item.isFavorite = FavoriteMember::Is(id);
        item.callBackSeleteMemberAction = OnClickFocusedMember;
    }
    _scrollView->UpdateData(std::move(items));
    // Registered before SelectCell, so that the first focus is reported as well.
    _scrollView->OnSelectionChanged(
        [this, onSelectChanged = std::move(onSelectChanged)](int index)
        {
            _currentMemberId = _memberIds.at(static_cast<std::size_t>(index));
            onSelectChanged(_currentMemberId);
            ShowArrows(index);
        });
    // A member who is no longer among the current ones gives index 0, the first. The duration 0
    // sets the focus without scrolling.
    _scrollView->SelectCell(GetMemberIndex(_currentMemberId), 0);
}

void MemberSelectScroller::OnClickArrowBtn(int index)
{
    const int count = static_cast<int>(_memberIds.size());
    const int next = _scrollView->SelectedIndex() + index;
    // With five members, a step of 1 from index 4 gives 5 and jumps to 0; a step of -1 from 0
    // gives -1 and jumps to 4. The jump takes no time, while a step inside the row scrolls.
    if (next >= 0 && next < count)
        _scrollView->SelectCell(next);
    else
        _scrollView->SelectCell(next < 0 ? count - 1 : 0, 0);
}

int MemberSelectScroller::GetMemberIndex(int memberId) const
{
    const auto member = std::ranges::find(_memberIds, memberId);
    return member == _memberIds.end() ? 0 : static_cast<int>(member - _memberIds.begin());
}

/// At an end, the arrow turns round and doubles: it leads all the way back.
void MemberSelectScroller::ShowArrows(int index)
{
    const auto show = [](Node& arrow, Node& second, bool isAtEnd)
    {
        // A scale of -1 in x mirrors the arrow.
        arrow.SetScale({isAtEnd ? -1.0f : 1.0f, 1, 1});
        second.SetActive(isAtEnd);
    };
    show(*_leftArrow, *_leftArrowAddImg, index == 0);
    // A lone member stands at both ends, so both arrows turn.
    show(*_rightArrow, *_rightArrowAddImg, index == std::ssize(_memberIds) - 1);
}
