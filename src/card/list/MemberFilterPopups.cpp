/*
 * Fills a group of member check boxes and reads the ticked ids back from it. The two popups share
 * the answer and the select-all, and differ in the members they offer.
 */
#include "card/list/MemberFilterPopups.h"

#include "card/list/OptionGroup.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"

COMPONENT(MemberFilterPopup, ChangeAll)
COMPONENT(MemberListRefinePopup, ChangeAll)

std::vector<int> MemberChoicePopup::GetAnswer() const
{
    return _members->SelectedIds();
}

void MemberChoicePopup::ChangeAll(bool select)
{
    _members->SelectAll(select);
}

void MemberFilterPopup::SetData(const std::vector<int>& selectedMemberIdList)
{
    _members->AddCardMembers(selectedMemberIdList);
}

void MemberListRefinePopup::SetData(const std::vector<int>& selectMemberList, bool selectAll)
{
    for (const DTOMember& member : Master<MemberMasterAccessor>().All())
        _members->Add(SelectUnitData::Type::MEMBER, member.id, member.name, selectMemberList);
    // Must follow the loop, because it reaches only boxes that exist; it overrides
    // selectMemberList.
    if (selectAll)
        ChangeAll(true);
}
