/*
 * Shows which group or member is picked for a gacha and lets the player change it.
 * SetSelectionInfo sets the gacha and the callback, and Reload draws from the choice kept in
 * LocalSaveGacha. A click opens the list popup, where each tapped entry must pass a confirm popup;
 * the confirmed group id comes back through Ask to OnClickSelectionGroup. That method writes the
 * save before it calls Reload, because Reload takes the choice from the save and not from a
 * parameter.
 */
#include "gacha/top/GachaSelectionArea.h"

#include "api/localsave/LocalSaveGacha.h"
#include "controls/list/GridView.h"
#include "controls/list/ScrollRectView.h"
#include "controls/portrait/MemberSUnit.h"
#include "controls/text/BaseText.h"
#include "gacha/rules/GachaRules.h"
#include "masterdata/Master.h"
#include "masterdata/tables/GachaSelectiongroup.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "shell/popup/BasePopup.h"

namespace
{
bool IsGroup(int gachaId)
{
    return Master<GachaSelectiongroupMasterAccessor>().IsGroup(gachaId);
}

// One entry of the list. The gacha id travels along because a cell needs both ids to find its
// members and to compare itself with the saved choice.
struct Choice
{
    int gachaId = 0;
    int groupId = 0;
};
} // namespace

COMPONENT(GachaMemberRow)

void GachaMemberRow::Show(const std::vector<int>& memberIds)
{
    // Show is called again on the same row at each Reload, so without this the new portraits would
    // be added behind the old ones. An empty list leaves the row empty.
    GetNode().DestroyChildren();
    for (const int memberId : memberIds)
    {
        Node& member = _member->Instantiate(GetNode());
        member.GetInChildren<MemberSUnit>()->SetData({.memberId = memberId}).Forget();
        member.Find("Name")->Get<BaseText>()->SetText(Master<MemberMasterAccessor>().Require(memberId).name);
    }
}

/// A group to choose, or a single member.
class GachaSelectionGroupUnit final : public ListCell<Choice>
{
public:
    OptionalPtr<BaseText> _name;
    Ptr<GachaMemberRow> _members;
    Ptr<Node> _selected;
    FIELDS(ListCell, _name, _members, _selected)

private:
    void UpdateContent(const Choice& choice) override
    {
        // The mark follows the saved choice, not the entry that is being confirmed, so it stays
        // where it was while the popups are open.
        _selected->SetActive(choice.groupId == LocalSaveGacha::Instance().GetSelectGroupId(choice.gachaId));
        _members->Show(GachaRules::MembersOfGroup(choice.gachaId, choice.groupId));
        if (_name)
            _name->SetText(Message(Msg::GACHA_SELECTION_GROUP_NUMBER, choice.groupId));
    }
};
COMPONENT(GachaSelectionGroupUnit)

class SelectionGachaConfirmPopup final : public BasePopup
{
public:
    static inline const LayoutOf<SelectionGachaConfirmPopup> LAYOUT{LayoutPopupName::SELECTION_GACHA_CONRIM_POPOP};

    Ptr<BaseText> _title;
    Ptr<GachaMemberRow> _members;
    FIELDS(BasePopup, _title, _members)

    void SetData(const Choice& choice)
    {
        const bool isGroup = IsGroup(choice.gachaId);
        SetTitle(Message(isGroup ? Msg::GACHA_GROUP_SELECTION_CONFIRM : Msg::GACHA_MEMBER_SELECTION_CONFIRM));
        _title->SetText(Message(isGroup ? Msg::GACHA_CONFIRM_PICKUP_GROUP : Msg::GACHA_CONFIRM_PICKUP_MEMBER));
        _members->Show(GachaRules::MembersOfGroup(choice.gachaId, choice.groupId));
    }
};
COMPONENT(SelectionGachaConfirmPopup)

/// Answers with the group that was chosen and confirmed.
class SelectionGachaPopup final : public BasePopup
{
public:
    static inline const LayoutOf<SelectionGachaPopup> LAYOUT{LayoutPopupName::SELECTION_GACHA_POPOP};

    Ptr<BaseText> _message;
    Ptr<ScrollRectView> _scrollRectView; // of groups
    Ptr<GridView> _gridView;             // of members
    FIELDS(BasePopup, _message, _scrollRectView, _gridView)

    void SetData(int gachaId)
    {
        const bool isGroup = IsGroup(gachaId);
        SetTitle(Message(isGroup ? Msg::GACHA_POPUP_SELECTION_TITLE_GROUP : Msg::GACHA_POPUP_SELECTION_TITLE_MEMBER));
        _message->SetText(
            Message(isGroup ? Msg::GACHA_POPUP_SELECTION_SELECT_GROUP : Msg::GACHA_POPUP_SELECTION_SELECT_MEMBER));

        std::vector<Choice> choices;
        for (const DTOGachaSelectiongroup& group : Master<GachaSelectiongroupMasterAccessor>().All(gachaId))
            choices.push_back({gachaId, group.id});
        // The layout has both lists, and just the fitting one is switched on and filled. The cast
        // gives both branches the common type ListView, so the lines below serve either list.
        ListView& list = isGroup ? static_cast<ListView&>(*_scrollRectView) : *_gridView;
        list.GetNode().SetActive(true);
        list.OnItemClicked<Choice>([this](Choice choice) { Confirm(choice).Forget(); });
        list.SetItems(std::move(choices));
    }

    int GetAnswer() const { return _groupId; }

private:
    // A no in the confirm popup leaves this popup open and the answer untouched, so the player can
    // tap another entry.
    Task<> Confirm(Choice choice)
    {
        if (!co_await Ask<SelectionGachaConfirmPopup>(choice))
            co_return;
        // Stored before Close, so that GetAnswer already has the id once the popup is closed.
        _groupId = choice.groupId;
        Close(true);
    }

    int _groupId = 0;
};
COMPONENT(SelectionGachaPopup)

COMPONENT(GachaSelectionArea, OnClickSelectionGroup)

void GachaSelectionArea::SetSelectionInfo(int gachaId, std::function<void()> selectCallBack)
{
    _gachaId = gachaId;
    _selectCallBack = std::move(selectCallBack);
    Reload();
}

void GachaSelectionArea::Reload()
{
    // Whether something is chosen is judged by the members found, not by the id: a group without
    // members shows the "not selected" texts.
    const int groupId = LocalSaveGacha::Instance().GetSelectGroupId(_gachaId);
    const std::vector<int> memberIds = GachaRules::MembersOfGroup(_gachaId, groupId);
    _members->Show(memberIds);
    _notSelected->SetActive(memberIds.empty());
    if (IsGroup(_gachaId))
        _selectText->SetText(memberIds.empty() ? Message(Msg::GACHA_SELECTION_GROUP_NOT_SELECTED)
                                               : Message(Msg::GACHA_SELECTION_GROUP_NUMBER, groupId));
    else
        _selectText->SetText(
            Message(memberIds.empty() ? Msg::GACHA_SELECTION_MEMBER_NOT_SELECTED : Msg::GACHA_SELECTION_PICKUP_MEMBER));
}

Task<> GachaSelectionArea::OnClickSelectionGroup()
{
    // A copy, because SetSelectionInfo may put another gacha into _gachaId while the popup is
    // awaited.
    const int gachaId = _gachaId;
    const auto groupId = co_await Ask<SelectionGachaPopup>(gachaId);
    if (!groupId)
        co_return;
    // Saved under the copied id even when the area has moved on, since the choice belongs to the
    // gacha the popup was opened for. Only the redraw and the callback are skipped then.
    LocalSaveGacha::Instance().UpdateSelectGroup(gachaId, *groupId);
    if (gachaId != _gachaId) // the focus has moved meanwhile, as when a gacha ends
        co_return;
    Reload();
    _selectCallBack();
}
