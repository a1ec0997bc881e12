/*
 * Picks the support points out of a list of rewards and shows them as a count before and after.
 */
#include "home/mypage/MypageSupportPointPopup.h"

#include "api/userdata/UserInfo.h"
#include "controls/item/IconBeforeAfterUnit.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/Message.h"

COMPONENT(MypageSupportPointPopup)

namespace
{
constexpr auto item = Constants::RewardType::ITEM;
}

int MypageSupportPointPopup::PointsAmong(const std::vector<RewardModel>& rewards)
{
    // Only the last match counts and nothing is added up: entries of 30 and then 50 give 50.
    const RewardModel* points =
        LastWhere(rewards, [](const RewardModel& reward)
                  { return reward.type == std::to_underlying(item) && reward.masterId == SUPPORT_ID; });
    return points ? points->number : 0;
}

Task<> MypageSupportPointPopup::SetData(int point)
{
    const int held = UserInfo::GetUserRewardNumber(std::to_underlying(item), SUPPORT_ID);
    _message->SetText(Message(Msg::COMMON_TXT_GET_SUPPORT_POINT, point));
    // The points are already in the held number, so the count before is worked out backwards: 120
    // held and 20 earned shows 100 to 120.
    return _beforeAfter->SetData(SpriteLoader::reward.GetRewardAssetBundleAssetPath(item, SUPPORT_ID), held - point,
                                 held);
}
