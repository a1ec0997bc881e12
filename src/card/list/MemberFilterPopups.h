#pragma once

#include "shell/popup/BasePopup.h"

class OptionGroup;

/// Members to tick; the answer is their ids.
class MemberChoicePopup : public BasePopup
{
public:
    std::vector<int> GetAnswer() const;
    void ChangeAll(bool select);

    FIELDS(BasePopup, _members)

protected:
    Ptr<OptionGroup> _members;
};

/// Among the members whose cards the player can have: co_await Ask<MemberFilterPopup>(selectedMemberIds)
class MemberFilterPopup final : public MemberChoicePopup
{
public:
    static inline const LayoutOf<MemberFilterPopup> LAYOUT{LayoutPopupName::MEMBER_FILTER_POPUP};

    void SetData(const std::vector<int>& selectedMemberIdList);
};

/// Among all members of the table.
class MemberListRefinePopup final : public MemberChoicePopup
{
public:
    static inline const LayoutOf<MemberListRefinePopup> LAYOUT{LayoutPopupName::MEMBER_LIST_REFINE};

    void SetData(const std::vector<int>& selectMemberList, bool selectAll);
};
