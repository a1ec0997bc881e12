/*
 * Makes check boxes from one layout and keeps them in the order they were added. The selection
 * lives in the boxes themselves, so selecting all and reading the ids both walk that list. Adding
 * only appends: filling a group twice would double its boxes.
 */
#include "card/list/OptionGroup.h"

#include "api/localsave/Entries.h"
#include "masterdata/tables/Member.h"
#include "rules/MemberUtil.h"

COMPONENT(OptionGroup)

void OptionGroup::Add(SelectUnitData::Type type, int masterId, std::string label, const std::vector<int>& selected)
{
    SelectUnitComponent* unit = _option->Instantiate(GetNode()).Get<SelectUnitComponent>();
    unit->SetData({.id = masterId,
                   .masterId = masterId,
                   .label = std::move(label),
                   .type = type,
                   .isSelect = Entries::Contains(selected, masterId)});
    _units.push_back(unit);
}

void OptionGroup::AddCardMembers(const std::vector<int>& selected)
{
    // Fetched once for the whole loop. A member left out gets no box, so its id cannot turn up in
    // SelectedIds even if `selected` holds it.
    const std::vector<int> leftOut = MemberUtil::GetHasntCarTransferdMemberIds();
    for (const DTOMember* member : MemberUtil::GetReleaseMembers())
        if (!Entries::Contains(leftOut, member->id))
            Add(SelectUnitData::Type::MEMBER, member->id, member->name, selected);
}

void OptionGroup::SelectAll(bool isSelect)
{
    for (const auto& unit : _units)
        unit->SetSelect(isSelect);
}

std::vector<int> OptionGroup::SelectedIds() const
{
    std::vector<int> ids;
    for (const auto& unit : _units)
        if (unit->GetData().isSelect)
            ids.push_back(unit->GetData().masterId);
    return ids;
}
