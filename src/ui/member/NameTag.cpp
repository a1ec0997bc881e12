/*
 * Picks the plate by comparing the given name, before its placeholders are replaced, with the
 * master name of each listed member.
 */
#include "ui/member/NameTag.h"

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "rules/StoryText.h"

COMPONENT(NameTag)

void NameTag::SetName(const std::string& name)
{
    const auto isHis = [&](int memberId)
    {
        const DTOMember* member = Master<MemberMasterAccessor>().Find(memberId);
        return member && member->name == name;
    };
    const auto speaker = std::ranges::find_if(_memberIds, isHis);
    // Frame 0 is for a name that matches no member; the third id gives frame 3.
    _plate->SetFrame(speaker == _memberIds.end() ? 0 : static_cast<int>(speaker - _memberIds.begin()) + 1);
    _name->SetText(StoryUtil::ReplaceUserName(name));
    GetNode().SetActive(!name.empty());
}
