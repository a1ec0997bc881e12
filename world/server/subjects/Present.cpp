#include "api/endpoints/PresentRequests.h"
#include "world/server/Handler.h"
#include "world/server/shared/Holdings.h"

namespace server::present
{

namespace
{

void List(Call& call, const UserPresentListPostData& post, UserPresentListResponseData& answer)
{
    constexpr int oldestFirst = 2;
    for (const UserPresentModel& present : call.State<Presents>().all)
        if (IsWaiting(call, present))
            answer.user_present.push_back(MakeRow(present));
    if (post.sort != oldestFirst)
        std::ranges::reverse(answer.user_present);
}

RewardModel ContentOf(const Presents& box, const UserPresentModel& present)
{
    RewardModel good = Good(RewardType(present.rewardTypeId), present.masterId, present.rewardNumber);
    good.eventId = present.eventId;
    good.campaignId = present.campaignId;
    good.relationId = present.relationId;
    good.isPaid = Contains(box.paid, present.userPresentId);
    return good;
}

/// The game asks by a list that may be old. So one that has expired or arrived since holds up the others no more than
/// one that does not fit under its upper limit.
void Receive(Call& call, const UserPresentReceivePostData& post, UserPresentReceiveResponseData& answer)
{
    Presents& box = call.State<Presents>();
    std::unordered_map<std::string, std::size_t> places;
    for (std::size_t place = 0; place < box.all.size(); ++place)
        places[box.all[place].userPresentId] = place;

    for (const std::string& id : post.ids)
    {
        Require(places.contains(id), "このプレゼントは受け取れません");
        const UserPresentModel present = box.all[places[id]]; // granting may add to the box
        if (IsWaiting(call, present) && GrantIfItFits(call, ContentOf(box, present), Reason(present.reasonId)))
            box.all[places[id]].receivedAt = call.now.Format();
        else
            answer.extra.not_received_ids.push_back(id);
    }
}

void History(Call& call, UserPresentListResponseData& answer)
{
    constexpr std::size_t most = 100;
    for (const UserPresentModel& present : call.State<Presents>().all)
        if (!present.receivedAt.empty())
            answer.user_present.push_back(MakeRow(present));
    std::ranges::stable_sort(answer.user_present, std::greater(), [](const auto& row) { return row->receivedAt; });
    if (answer.user_present.size() > most)
        answer.user_present.resize(most);
}

const Subject subject({.endpoints = {
                           Handles<UserPresentListRequest>(List),
                           Handles<UserPresentReceiveRequest>(Receive),
                           Handles<UserPresentHistoryRequest>(History),
                       }});

} // namespace

} // namespace server::present
