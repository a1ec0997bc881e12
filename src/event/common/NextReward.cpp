/*
 * Puts the next goal on screen: either the text that says how far away it is, or the mark and
 * message for all rewards obtained.
 */
#include "event/common/NextReward.h"

#include "controls/icon/IconUnitComponent.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/tables/Message.h"

COMPONENT(NextRewardUnit)

Task<> NextRewardUnit::Show(const std::string& rewards, std::string remaining, bool isAllObtained)
{
    // Text and mark are set before the icon's task is returned, so they do not wait for it.
    ShowRemaining(std::move(remaining), isAllObtained);
    return _icon->SetFirstReward(rewards);
}

void NextRewardUnit::ShowRemaining(std::string remaining, bool isAllObtained)
{
    _allGet->SetActive(isAllObtained);
    _remaining->SetText(isAllObtained ? Message(Msg::COMMON_TXT_ALL_OBTAINED) : std::move(remaining));
}

std::string NextRewardUnit::RemainingPoints(std::int64_t points)
{
    return Message(Msg::EVENT_REMAINING_POINT, points);
}
