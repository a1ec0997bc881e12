/*
 * Fills one member's row of picture, name, levels and counts, and shortens counts that would grow
 * too long.
 */
#include "home/profile/UserProfileMemberHistoryUnit.h"

#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"

COMPONENT(UserProfileMemberHistoryUnit)

namespace
{

// The limit itself is still written out: with 999, a value of 999 gives "999" and 1000 gives
// "999+".
std::string GetLimitedText(int value, int limit)
{
    return value <= limit ? std::to_string(value) : fmt::format("{}+", limit);
}

} // namespace

Task<> UserProfileMemberHistoryUnit::Initialize(InitParam param)
{
    // The picture is awaited first, so the texts are not set until it has loaded.
    co_await SpriteLoader::member.LoadMemberImage(_memberImage, MemberSizeType::S, param.memberId);
    _memberName->SetText(Master<MemberMasterAccessor>().GetMemberName(param.memberId));
    _level->SetText(param.level);
    _rank->SetText(param.rank);
    _liveCenterCount->SetText(GetLimitedText(param.liveCenterCount, _liveCenterCountLimit));
    _exceedCount->SetText(GetLimitedText(param.exceedCount, _exceedCountLimit));
    _cardCount->SetText(GetLimitedText(param.cardCount, _cardCountLimit));
}
