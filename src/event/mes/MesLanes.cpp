/*
 * Gathers what the pages of a lane event need from the master tables and the player's stores, and
 * fills the controls that they hand in. The helpers keep no state of their own. Those that read
 * the player's data rely on its having been loaded, which LoadUserInfoIfUnknown can do for a page.
 */
#include "event/mes/MesLanes.h"

#include "api/endpoints/EventHistoryRequests.h"
#include "api/endpoints/EventMesRequests.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/portrait/MemberSUnit.h"
#include "event/common/EventInfo.h"
#include "event/mes/MesStoryEnding.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventMesLane.h"
#include "masterdata/tables/EventMesMovieMember.h"
#include "masterdata/tables/Member.h"
#include "rules/EventMesStoryUtil.h"
#include "shell/contexts/EventContexts.h"
#include "shell/page/OpenPage.h"

using namespace EventMesStoryUtil;

bool MesLanes::IsLaneEvent(int eventId)
{
    return Master<EventMesLaneMasterAccessor>().IsExists(eventId);
}

Task<> MesLanes::LoadUserInfoIfUnknown(int eventId)
{
    return LoadEventInfoIfUnknown<EventMesUserPoint, EventHistoryInfoRequest, EventMesUserInfoRequest>(eventId);
}

Task<> MesLanes::ShowMembers(MemberSUnit& unit, int eventId, const DTOEventMesLane& lane)
{
    if (const std::vector<int> members = GetMemberIds(lane); members.size() == 1)
        return unit.SetData({.memberId = members[0]});
    unit.SetPairIcon(eventId, lane.memberIcon);
    return {};
}

std::string MesLanes::MemberNames(const DTOEventMesLane& lane)
{
    std::string names;
    for (const int memberId : GetMemberIds(lane))
        names += (names.empty() ? "" : "&") + Master<MemberMasterAccessor>().Require(memberId).name;
    return names;
}

std::string MesLanes::MovieName(int eventId, int laneId)
{
    return Master<EventMesMovieMemberMasterAccessor>().Find(eventId, laneId)->expression;
}

Task<> MesLanes::OpenStoryPage(int eventId)
{
    // With a lane already followed (id not 0) the dialog is not opened. The id is read again for
    // the page, because it was 0 before the choice in the dialog.
    if (GetStrategyLaneId() != 0 || co_await Ask<MesStoryLaneSelectDialog>(eventId, GetShownLane(eventId).id))
        OpenPage(EventMesStorySceneContext{.eventId = eventId, .laneId = GetStrategyLaneId()});
}

void MesLanes::KeepChallengeBadge(BadgeUnit& badge, int eventId)
{
    const auto show = [&badge, eventId]
    { badge.SetNumber(Store<EventMesUserChallenge>().GetRecievableRewardsNum(eventId)); };
    // The callback holds the badge by reference, so the badge itself keeps the subscription. The
    // call below gives the first number without waiting for an update.
    badge.Keep(ServerObverver::EventChallengeBadge::UpdateSubject.Subscribe([show](const auto&) { show(); }));
    show();
}
