/*
 * Answers questions about members: names come from the table, colour and height type are
 * constants.
 */
#include "masterdata/tables/Member.h"

#include "core/util/YarboEnum.h"

Color MemberMasterAccessor::GetMemberColor(int) const
{
    return {0, 0, 0, 0};
}

MemberHeightType MemberMasterAccessor::GetHeightType(int) const
{
    return MemberHeightType::M;
}

std::string MemberMasterAccessor::GetMemberName(int memberId)
{
    return Require(memberId).name;
}

std::string MemberMasterAccessor::GetMembersName(const std::vector<int>& memberIds)
{
    std::string names;
    // The first name gets no "&", so A and B give "A&B" and an empty list gives an empty text.
    for (const int memberId : memberIds)
        names += (names.empty() ? "" : "&") + GetMemberName(memberId);
    return names;
}
